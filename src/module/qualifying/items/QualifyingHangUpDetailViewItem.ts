import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** Hourly earnings of one kind of thing. */
export class QualifyingHangUpDetailViewItem extends BaseItemRender<{ icon: string; tips: string }> {
  private readonly ui = this.parts({ icon: GameSprite, tips: Label });

  override dataChanged(): void {
    this.ui.icon.source = this.data.icon;
    this.ui.tips.string = this.data.tips;
  }
}
