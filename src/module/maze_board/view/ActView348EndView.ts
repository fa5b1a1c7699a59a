import { TouchType } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

export interface ChapterEnd {
  readonly reward?: SClientReward_GameDef_S2C;
  /** Text that names the chapter. */
  readonly num: string;
}

/** Chest at the end of a chapter of the Skyway. Shows its rewards, which the stores have already. */
export class ActView348EndView extends BaseView<ChapterEnd> {
  override skinName = 'activity/prefabs/views/348/ActView348EndView';
  override stays = 12;
  private readonly ui = this.parts({
    veil: Node,
    endChest: Node,
    endWords: Label,
    rewardList: ListView,
  });

  override initRunData({ reward, num }: ChapterEnd): void {
    const { ui } = this;
    const entites = EntityDataParser.Ins.getRewardFromSClientReward(reward)?.rewardList.entites;
    ui.endWords.string = num;
    ui.rewardList.setData([...(entites ?? [])].map(({ entity }) => entity));
    tween(ui.endChest).set({ scale: 0.3 }).to(0.14, { scale: 1.18 }).to(0.12, { scale: 1 }).start();
  }

  override addEvents(): void {
    this.hear(this.ui.veil, TouchType.TOUCH_END, () => this.close());
  }
}
