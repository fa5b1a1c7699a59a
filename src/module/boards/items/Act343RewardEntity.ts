import { flash, puff } from '#component/effect/motions';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { type Tween, tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType, type EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardPreviewView } from '#module/common/views';
import { i18n } from '#runtime/i18n';

/** Reward at a place of the dice board. */
export interface Act343RewardEntityVo {
  /** Number of the place along the path. */
  readonly index: number;
  readonly x: number;
  readonly y: number;
  readonly zIndex: number;
  readonly rewardList: readonly EntityLike[];
  /** Picture of a building, which stands for several possible rewards; empty for a single reward. */
  readonly buildImgRes: string;
  readonly isFloat: boolean;
  readonly isShowNum: boolean;
  readonly buildScale: number;
}

/** Height of a bubble above its place, and the distance that it drifts up from there. */
const [BUBBLE_Y, DRIFT_HEIGHT] = [32, 15];
/** Seconds of the effect on a building. */
const BUILD_TIME = 0.6;
/** Height at which a won reward appears above its place, the distance that it rises, and half the seconds for that. */
const [RISE_START, RISE_HEIGHT, RISE_HALF_TIME] = [40, 100, 0.4];

export class Act343RewardEntity extends BaseItemRender<Act343RewardEntityVo> {
  private readonly ui = this.parts({
    build_img: GameSprite,
    special_txt_img: Node,
    build_eff: Node,
    reward_gp: Node,
    thingBubble: Node,
    item_icon: GameSprite,
    num_lb: Label,
    click_node: Node,
  });
  private drift: Tween<Node> | undefined;
  private buildEffect: Tween<Node> | undefined;
  private rising: Node | undefined;

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.click_node, TouchType.TOUCH_END, this.showRewards);
    if (this.data) this.playDriftTw();
  }

  override onDisable(): void {
    super.onDisable();
    this.drift?.stop();
    this.buildEffect?.stop();
    this.ui.build_img.node.scale = 1;
    this.rising?.destroy();
  }

  get isBuild(): boolean {
    return this.data.buildImgRes !== '';
  }

  override dataChanged(): void {
    const { ui, node, isBuild } = this;
    const { x, y, zIndex, rewardList, buildImgRes, isFloat, isShowNum, buildScale } = this.data;
    Object.assign(node, { x, y, zIndex, scale: isBuild ? buildScale : 1 });
    ui.build_img.node.active = isBuild;
    ui.special_txt_img.active = isBuild;
    ui.reward_gp.active = !isBuild;
    ui.thingBubble.opacity = isFloat ? 255 : 0;
    ui.num_lb.node.opacity = isShowNum ? 255 : 0;
    if (isBuild) ui.build_img.source = `activity/ui/343/ui/${buildImgRes}`;
    else {
      const [reward] = rewardList;
      const { icon = '', num = 0 } = (reward && EntityDataLoader.Ins.getDataLoader(reward)) ?? {};
      ui.item_icon.source = icon;
      ui.num_lb.string = NumberFormatUtils.formatNumStyle1(num, 'X');
    }
    this.playDriftTw();
  }

  /** Plays the effect of a visited building. `done` isn't called if the board closes meanwhile. */
  playBuildEff(done: () => void): void {
    const { build_img, build_eff } = this.ui;
    flash(build_eff, BUILD_TIME).start();
    puff(this.node, build_img.node.position);
    this.buildEffect = tween(build_img.node)
      .to(BUILD_TIME * 0.3, { scale: 1.2 }, { easing: 'OutQuad' })
      .to(BUILD_TIME * 0.7, { scale: 1 }, { easing: 'OutBounce' })
      .call(done)
      .start();
  }

  /** Lets a copy of the won reward rise into `layer`, while the figure walks on. */
  playIconFloat(layer: Node): void {
    this.rising?.destroy();
    const copy = copyNode(this.ui.reward_gp);
    this.rising = copy;
    layer.addChild(copy);
    const num = copy.find('num_lb');
    if (num) num.opacity = 255;
    const { x, y } = layer.toLocal(this.ui.reward_gp.toWorld());
    Object.assign(copy, { x, y: y + RISE_START, scale: 0 });
    tween(copy)
      .parallel(
        tween(copy).by(2 * RISE_HALF_TIME, { y: RISE_HEIGHT }, { easing: 'OutSine' }),
        tween(copy)
          .to(RISE_HALF_TIME, { scale: 1.15 }, { easing: 'OutBack' })
          .to(RISE_HALF_TIME, { scale: 1, opacity: 0 }),
      )
      .call(() => copy.destroy())
      .start();
  }

  /** Restarts the drift of the bubble, as it may run already when the reward is shown again. */
  private playDriftTw(): void {
    const { reward_gp } = this.ui;
    this.drift?.stop();
    reward_gp.y = this.data.isFloat ? BUBBLE_Y : 0;
    if (!this.data.isFloat || this.isBuild) return;
    const rest = reward_gp.y;
    this.drift = tween(reward_gp)
      .to(1, { y: rest + DRIFT_HEIGHT }, { easing: 'InOutSine' })
      .to(1, { y: rest }, { easing: 'InOutSine' })
      .repeatForever()
      .start();
  }

  private showRewards(): void {
    const { rewardList } = this.data;
    if (rewardList.length > 1) {
      const entityList = EntityDataLoader.Ins.getRewardList(rewardList);
      const tip = i18n('随机获得其中一种奖励');
      UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList, tip });
      return;
    }
    const loader = rewardList[0] && EntityDataLoader.Ins.getDataLoader(rewardList[0]);
    loader?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(this.ui.click_node));
  }
}
