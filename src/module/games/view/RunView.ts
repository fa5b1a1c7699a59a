import { RewardTrack } from '#component/ui/board/RewardTrack';
import { ServerDate } from '#core/utils/time/ServerDate';
import { AppEvent, app } from '#engine/host/App';
import type { Label } from '#engine/text/Label';
import type { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import {
  type ActivityArgs,
  ActivityModuleEventType,
  type ActivityReply,
} from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { OpenReports } from '#module/common/OpenReports';
import { LostAnswers } from '#module/net/LostAnswers';
import type { ActivityRule } from '#rules/activities/activityRule';
import type { Read } from '#rules/activities/reading';
import { dailyRuns } from '#rules/activities/skillRuns';
import { readJson } from '#runtime/readJson';
import { ActView337EndView } from '../views';

/** Parts of the screen around the game. */
export interface RunFrame {
  readonly best: Label;
  readonly tips: ListView;
}

interface Run {
  readonly grade: number;
  /** End of the activity in which the run was made. */
  readonly endDt: number;
  /** Day of the month on which it was reported. */
  readonly day: number;
}

/** Seconds before the activity's end at which a run is reported. The server refuses later reports. */
const END_MARGIN = 3;

/**
 * Screen of a game of skill. A run lasts from the start button until its points have been reported, which happens once.
 * New data don't affect it. If the player leaves during a run, or the activity is about to end, the run ends there, and
 * its points are reported.
 */
export abstract class RunView extends ActivityBaseView {
  /** How the activity is read. All games have the marks, the tips and the best run in common. */
  protected readonly rule: ActivityRule<Read<typeof dailyRuns.config>, Read<typeof dailyRuns.data>> =
    dailyRuns;
  private readonly head = this.parts({ rewardTrack: RewardTrack });
  private stage: 'waiting' | 'running' | 'reported' = 'waiting';
  /** Configuration by which the game is laid out, so that new data change nothing on the field; empty after a run. */
  private layout = '';
  /** End of the activity's run in which the player's own run was made. */
  private endDt = 0;
  private readonly runs = new OpenReports<Run>({
    name: 'SkillRun',
    send: ({ grade }, end) => {
      this.stage = 'reported';
      this.act.operate({ grade }, (failure) => {
        end(failure);
        this.finishReport();
      });
    },
    again: (run) => (this.isCurrent(run) && run.grade > (this.part?.data.hGrade ?? 0) ? run : undefined),
  });

  override get isRunning(): boolean {
    return this.stage === 'running';
  }

  /** Unit of the points, for the result's screen. */
  protected get unit(): string | undefined {
    return undefined;
  }

  /** The activity's data; undefined until they have arrived. */
  protected get part() {
    return this.act.read(this.rule);
  }

  /** Shows the game before its start. */
  protected abstract layOut(): void;

  protected abstract readonly frame: RunFrame;

  /** Points of the current run. */
  protected abstract readonly grade: number;

  override updateView(params?: ActivityOpenData): void {
    if (params) this.leave();
    super.updateView(params);
    const { part } = this;
    if (!part) return;
    const { tiers, game } = part.config;
    const best = part.data.hGrade;
    this.frame.best.string = String(best);
    this.frame.tips.setData(game.tips);
    this.head.rewardTrack.data = {
      value: best,
      rewards: tiers.map(({ mark: at, gifts: [reward] }) => ({ at, reward, isTaken: at <= best })),
    };
    const layout = JSON.stringify(game);
    if (this.stage === 'waiting' && layout !== this.layout) {
      this.layout = layout;
      this.layOut();
    }
    if (params) this.reportAgain();
  }

  /** Also listens while the page is closed: the player may have left it before the connection was back. */
  override init(): void {
    ActivityModule.Ins.addListener(ActivityModuleEventType.DATA_UPDATE, this.onNewData, this);
  }

  override destroy(): void {
    ActivityModule.Ins.removeListener(ActivityModuleEventType.DATA_UPDATE, this.onNewData, this);
    super.destroy();
  }

  private onNewData(_: unknown, [code]: readonly unknown[]): void {
    if (code === this.code) this.reportAgain();
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(app, AppEvent.Hide, this.keepRun);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.leave();
    this.layout = '';
    this.layOut();
  }

  override commonOperationHandle([extra]: readonly ActivityArgs[], reply: ActivityReply): void {
    // During a new run the result's screen would disturb; the reward track shows the last run's rewards anyway.
    if (extra?.code !== this.code || this.stage === 'running') return;
    const { grade } = readJson<{ grade: number }>(extra.jsonArgs ?? '{}');
    UIMgr.Ins.open(ActView337EndView, UILayerType.View, {
      reward: reply.clientReward,
      num: grade,
      unit: this.unit,
    });
    this.finishReport();
  }

  protected begin(): void {
    this.stage = 'running';
    this.layout = '';
    this.endDt = ActivityModule.Ins.getActivityEndDt(this.code);
    this.act.countDown((left) => {
      if (left <= END_MARGIN && this.grade) this.report();
    }, this.endDt);
  }

  /** Ends the run and reports its points. */
  protected report(): void {
    if (this.stage === 'running') this.runs.send(this.newReport(), this.code);
  }

  /** While the player is in another app, the phone may throw the page away. The run is then reported at the next visit. */
  private keepRun(): void {
    if (this.stage === 'running' && this.grade) this.runs.keep(this.newReport(), this.code);
  }

  private newReport(): Run {
    // Two reports in a row could be refused, as the server compares points with the time since the last report.
    const grade = Math.max(this.grade, this.runs.due(this.code)?.grade ?? 0);
    return { grade, endDt: this.endDt, day: new ServerDate().day };
  }

  /**
   * Whether the best run still includes this one. On a new day, or when the activity returns, the server rewards runs
   * anew, and may have rewarded this one before.
   */
  private isCurrent({ endDt, day }: Run): boolean {
    return endDt === this.endDt && (this.rule !== dailyRuns || day === new ServerDate().day);
  }

  /** Repeats an unanswered report, unless the server already knows the run. */
  private reportAgain(): void {
    if (!this.part || ActivityModule.Ins.isLoading(this.code)) return;
    if (this.stage !== 'waiting' || !this.runs.isOpen(this.code)) return;
    if (LostAnswers.Ins.isInDoubt) {
      // Until then the request would be refused, and the player told so.
      LostAnswers.Ins.whenReloaded(() => this.isInit && this.reportAgain());
      return;
    }
    this.endDt = ActivityModule.Ins.getActivityEndDt(this.code);
    this.runs.repeat(this.code);
  }

  private leave(): void {
    if (this.grade) this.report();
    this.stage = 'waiting';
  }

  /** After the report, answered or not, allows the next run. */
  private finishReport(): void {
    if (this.stage !== 'reported') return;
    this.stage = 'waiting';
    this.updateView();
  }
}
