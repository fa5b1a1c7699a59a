import { GeneralConfig } from '#core/constant/GeneralConfig';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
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
  /** How far the player is, and the goal. */
  readonly key: number;
  readonly max: number;
  readonly desc: string;
  readonly rewards: readonly EntityTriple[];
  /** The feature where it is done; 0: none. */
  readonly jumpCode: number;
  readonly status: REWARD_STATUS;
}

const { AVAILABLE, UNAVAILABLE } = REWARD_STATUS;
const [UNDER_WAY, DONE] = ['#f05b27', '#31883d'];
/** Of the gifts' list: the most that it has, and what each takes. */
const [ROOM, THING] = [520, 128];

/** Task of a piece of the Jigsaw, and its gift. */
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
    ui.lb_desc.string = `${i18n(task.desc)} <color=${isOpen ? UNDER_WAY : DONE}><size=24>${mark}</size></color>`;
    // A few stand in the middle.
    ui.list_rewards.node.width = Math.min(ROOM, task.rewards.length * THING);
    ui.list_rewards.dataProvider = GeneralConfig.convertRewardList(task.rewards);
    ui.btn_ope.node.active = !isOpen || jumpCode > 0;
    ui.btn_ope.color = isOpen ? BTN_COLOR.YELLOW : isReady ? BTN_COLOR.GREEN : BTN_COLOR.GRAY;
    ui.btn_ope.string = i18n(isOpen ? '前 往' : isReady ? '领 取' : '已领取');
  }

  /** It listens to its button only: the jigsaw below shows what a claim has brought. */
  override addEvents(): void {
    this.hear(this.ui.btn_ope, BtnEventType.OnTouchTap, this._onBtnOpeTap);
  }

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
