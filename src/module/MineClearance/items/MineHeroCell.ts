import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { loaderOf } from '#module/hero/loaderOf';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { showFaceOnly } from './showFaceOnly';

export interface MazeCandidate {
  readonly hero: Hero_GameDef_S2C;
  readonly isChosen: boolean;
  /** Level that the hero has in the maze. */
  readonly level: number;
}

/** A hero whom the player can choose for the maze. */
export class MineHeroCell extends BaseItemRender<MazeCandidate> {
  private readonly ui = this.parts({ heroCell: BaseItem, levelText: Label, chosen: Node });

  override onLoad(): void {
    super.onLoad();
    showFaceOnly(this.ui.heroCell);
  }

  override dataChanged(): void {
    const { hero, isChosen, level } = this.data;
    this.ui.heroCell.loader = loaderOf(hero);
    this.ui.levelText.string = `Lv.${level}`;
    this.ui.chosen.active = isChosen;
  }
}
