import { pop } from '#component/effect/motions';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UIUtils } from '#framework/view/UIUtils';
import { Act365ItemType, type GardenCell } from '../gardenCells';

const FOLDER = 'activity/ui/356/auto/';
const BACKGROUNDS = { [Act365ItemType.Runner]: 'nsj_im_gezi3', [Act365ItemType.Reward]: 'nsj_im_gezi4' };
/** Distance from the cell's centre to the arrow at its edge. */
const ARROW_DISTANCE = 36;

/** A cell of the garden: a bed, an animal or a prize. */
export class ActView356Item extends BaseItemRender<GardenCell> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    itemIcon: GameSprite,
    itemRunner: GameSprite,
    itemArrow: Node,
    itemRewardNum: Label,
    itemRewardReceivedTips: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.showDetails);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { type, received, runner = '', angle = 0, reward } = this.data;
    const isReward = type === Act365ItemType.Reward;
    const isPrize = isReward && !received && reward !== undefined;
    ui.itemBg.source =
      FOLDER + (type === Act365ItemType.Normal ? `nsj_im_gezi${received ? 2 : 1}` : BACKGROUNDS[type]);
    UIUtils.setGrey(ui.itemBg.node, isReward && received);
    ui.itemIcon.node.active = isPrize;
    ui.itemRewardNum.node.active = isPrize;
    if (isPrize) {
      const { icon = '', num = 0 } = this.prize ?? {};
      ui.itemIcon.source = icon;
      ui.itemRewardNum.string = NumberFormatUtils.formatNumStyle1(num, 'x');
    }
    // The animal that has fetched a prize stays on its cell.
    const hasRunner = isReward ? received : type === Act365ItemType.Runner && !received;
    ui.itemRunner.node.active = hasRunner;
    if (hasRunner) ui.itemRunner.source = runner;
    ui.itemRewardReceivedTips.active = isReward && received;
    ui.itemArrow.active = hasRunner && !isReward;
    const turn = (angle * Math.PI) / 180;
    ui.itemArrow.setPosition(ARROW_DISTANCE * Math.cos(turn), ARROW_DISTANCE * Math.sin(turn));
    ui.itemArrow.angle = angle;
  }

  /** Plays the animation of a bed that begins to bloom. */
  pop(): void {
    pop(this.ui.itemBg.node).start();
  }

  private get prize(): BaseEntityDataLoader | undefined {
    const { reward } = this.data;
    return reward && EntityDataLoader.Ins.getDataLoader(reward);
  }

  private showDetails(): void {
    this.prize?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(this.node));
  }
}
