import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';

export interface MazeCount {
  readonly type: MazeGrid;
  readonly numDesc: string;
}

const icons: Partial<Record<MazeGrid, string>> = {
  [MazeGrid.TreasureChest]: 'thing/chest',
  [MazeGrid.Mine]: 'thing/mine',
  [MazeGrid.Boss]: 'icon/ogre',
};

/** Number of chests, mines or bosses on the layer. */
export class TipsUseComp extends BaseComponent {
  private readonly ui = this.parts({ kind: GameSprite, num_lb: Label });

  set data({ type, numDesc }: MazeCount) {
    this.ui.kind.source = icons[type] ?? '';
    this.ui.num_lb.string = numDesc;
  }
}
