import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { bountyFace } from '../bountyKinds';

export interface BountyRecord {
  readonly loader_1: BaseEntityDataLoader | undefined;
  readonly isShowLock: boolean;
  readonly isShowChooseFrame: boolean;
  readonly index: number;
  clickCb(record: BountyRecord): void;
}

const [HOP_HEIGHT, HOP_TIME] = [15, 0.5];

/** A kind of bounty to choose from. The selected one hops. */
export class ActView352ItemComp extends BaseItemRender<BountyRecord> {
  private readonly ui = this.parts({
    bountyCard: Node,
    name_1: Label,
    lockIcon: Node,
    chooseFrame: Node,
    bg: GameSprite,
    item_Icon: GameSprite,
  });
  private hopping: Tween<Node> | undefined;

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => this.data?.clickCb(this.data));
    this.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    this.rest();
  }

  override dataChanged(): void {
    const { ui } = this;
    const { loader_1, isShowLock, isShowChooseFrame } = this.data;
    const face = bountyFace(loader_1?.name);
    this.rest();
    ui.item_Icon.source = loader_1?.icon ?? '';
    ui.name_1.string = i18n(face.name);
    ui.bg.source = face.picture;
    UIUtils.setNodeRenderAble(ui.lockIcon, isShowLock);
    UIUtils.setNodeRenderAble(ui.chooseFrame, isShowChooseFrame);
    if (!isShowChooseFrame) return;
    this.hopping = tween(ui.bountyCard)
      .to(HOP_TIME, { y: HOP_HEIGHT })
      .to(HOP_TIME, { y: 0 })
      .repeatForever()
      .start();
  }

  private rest(): void {
    this.hopping?.stop();
    this.hopping = undefined;
    this.ui.bountyCard.y = 0;
  }
}
