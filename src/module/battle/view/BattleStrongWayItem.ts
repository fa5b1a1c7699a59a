import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { StrongWay } from './strongWays';

/** A button to one of the features that make the player stronger. */
export class BattleStrongWayItem extends BaseItemRender<StrongWay> {
  private readonly ui = this.parts({ wayPicture: GameSprite, wayButton: CommonButtonComponent });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.wayButton, () => this.data.clickFunc());
  }

  override dataChanged(): void {
    const { picture, buttonData } = this.data;
    this.ui.wayPicture.source = picture;
    this.ui.wayButton.setData(buttonData);
  }
}
