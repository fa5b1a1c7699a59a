import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { AbyssMazeGridType_AbyssMaze_Enum as Kind } from '#proxy/proto/AbyssMazeProto';

export interface MazeCount {
  readonly type: Kind;
  readonly numDesc: string;
}

const icons: Partial<Record<Kind, string>> = {
  [Kind.TreasureChest]: 'thing/chest',
  [Kind.Mine]: 'thing/mine',
  [Kind.Boss]: 'icon/ogre',
};

/** How much of something the layer still holds. */
export class TipsUseComp extends BaseComponent {
  private readonly ui = this.parts({ kind: GameSprite, num_lb: Label });

  set data({ type, numDesc }: MazeCount) {
    this.ui.kind.source = icons[type] ?? '';
    this.ui.num_lb.string = numDesc;
  }
}
