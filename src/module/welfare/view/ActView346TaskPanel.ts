import type { Triple } from '#config/column/columns';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { JigsawClaim } from '#rules/activities/jigsaw';
import { i18n } from '#runtime/i18n';

export interface JigsawTaskRecord extends ActivityOpenData {
  readonly actCode: number;
  readonly code: number;
  /** The player's progress. */
  readonly key: number;
  /** The goal. */
  readonly max: number;
  readonly desc: string;
  readonly rewards: readonly Triple[];
  /** The feature in which the task is done; 0: none. */
  readonly jumpCode: number;
  readonly status: REWARD_STATUS;
}

const { AVAILABLE, UNAVAILABLE } = REWARD_STATUS;
const [OPEN_COLOR, DONE_COLOR] = ['#f05b27', '#31883d'];
/** Maximum width of the list of gifts, and width of each gift. */
const [MAX_LIST_WIDTH, GIFT_WIDTH] = [520, 128];

/** Task of a jigsaw piece with its gift. */
export class ActView346TaskPanel extends ActivityBasePanel<JigsawTaskRecord> {
  override skinName = 'activity/prefabs/views/346/ActView346TaskPanel';
  private readonly ui = this.parts({
    lb_title: Label,
    lb_desc: GameRichText,
    list_rewards: ScrollerListComponent,
    btn_ope: CommonButtonComponent,
  });
  private task: JigsawTaskRecord | undefined;

  override updateView(task: JigsawTaskRecord | undefined = this.task): void {
    if (!task) return;
    this.task = task;
    this.code = task.actCode;
    const { ui } = this;
    const { status, jumpCode } = task;
    const isOpen = status === UNAVAILABLE;
    const isReady = status === AVAILABLE;
    const mark = isOpen ? `(${task.key}/${task.max})` : i18n(isReady ? '(已完成)' : '(已领取)');
    ui.lb_title.string = i18n('任务${0}', task.code);
    ui.lb_desc.string = `${i18n(task.desc)} <color=${isOpen ? OPEN_COLOR : DONE_COLOR}><size=24>${mark}</size></color>`;
    // A few gifts take a narrower list, which keeps them centred.
    ui.list_rewards.node.width = Math.min(MAX_LIST_WIDTH, task.rewards.length * GIFT_WIDTH);
    ui.list_rewards.setData(task.rewards);
    ui.btn_ope.node.active = !isOpen || jumpCode > 0;
    ui.btn_ope.color = isOpen ? BTN_COLOR.YELLOW : isReady ? BTN_COLOR.GREEN : BTN_COLOR.GRAY;
    ui.btn_ope.string = i18n(isOpen ? '前 往' : isReady ? '领 取' : '已领取');
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_ope, this._onBtnOpeTap);
  }

  /** Does nothing: the page below shows the gains of a claim. */
  override commonOperationHandle(): void {}

  private _onBtnOpeTap(): void {
    const { task } = this;
    if (!task) return;
    const { status, code, jumpCode } = task;
    if (status === AVAILABLE) {
      this.act.claim({ type: JigsawClaim.Task, code });
      this.close();
    } else if (status !== UNAVAILABLE) PopMgr.Ins.show(i18n('已领取'));
    else if (jumpCode) {
      if (!UnlockMgr.Ins.checkPass(jumpCode, true).allow) return;
      this.close();
      JumpMgr.Ins.jumpTo(jumpCode);
    } else PopMgr.Ins.show(i18n('暂无途径'));
  }
}
