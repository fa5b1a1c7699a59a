import { pop } from '#component/effect/motions';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

export interface RunEndData {
  readonly reward?: SClientReward_GameDef_S2C;
  readonly num: number;
  /** Unit of `num`, shown behind it. */
  readonly unit?: string;
}

/** Seconds until a tap closes the screen, as the first taps may still be meant for the game. */
const CLOSE_GUARD = 0.6;

/** Result of a run in a game of skill, with its rewards. */
export class ActView337EndView extends BaseView<RunEndData> {
  override skinName = 'activity/prefabs/views/ActView337EndView';
  override stays = 12;
  private readonly ui = this.parts({
    veil: Node,
    rays: Node,
    endNum: Label,
    endUnit: Label,
    rewardWords: Node,
    rewardList: ListView,
    closeTips: Node,
  });

  override initRunData({ reward, num, unit = '' }: RunEndData): void {
    const { ui } = this;
    const entites = EntityDataParser.Ins.getRewardFromSClientReward(reward)?.rewardList.entites;
    const rewards = [...(entites ?? [])].map(({ entity }) => entity);
    ui.endNum.string = String(num);
    ui.endUnit.string = unit;
    ui.rays.active = rewards.length > 0;
    ui.rewardWords.active = rewards.length > 0;
    ui.rewardList.setData(rewards);
    pop(ui.endNum.node).start();
  }

  override addEvents(): void {
    const { veil, closeTips } = this.ui;
    this.hear(veil, TouchType.TOUCH_END, () => closeTips.active && this.close());
    closeTips.active = false;
    this.timers.after(CLOSE_GUARD, () => {
      closeTips.active = true;
    });
  }
}
