import { RewardTrack } from '#component/ui/board/RewardTrack';
import type { Label } from '#engine/text/Label';
import type { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { showMissedGains } from '#module/activity/base/ScreenAct';
import { PlayerModule } from '#module/player/PlayerModule';
import type { RunTier, RunTip } from '#rules/activities/skillRuns';
import { readJson } from '#runtime/readJson';
import { ActView337EndView } from '../views';

/** What the activity tells. */
export interface RunNews {
  readonly tiers: readonly RunTier[];
  readonly tips: readonly RunTip[];
  /** The best run so far. */
  readonly best: number;
}

/** What of the page stands around the game. */
export interface RunFrame {
  readonly best: Label;
  readonly tips: ListView;
}

/**
 * The page of a game of skill. A run lasts from the start button until its points have been reported, once; new data
 * change nothing of it. Whoever leaves in the middle has ended his run, and keeps what it has earned.
 */
export abstract class RunView extends ActivityBaseView {
  private readonly head = this.parts({ rewardTrack: RewardTrack });
  private stage: 'waiting' | 'running' | 'reported' = 'waiting';
  /** A run whose report found no line, or got no answer, and whose it was. */
  private unheard: { readonly grade: number; readonly playerId: number | undefined } | undefined;

  /** After the number on the end's screen. */
  protected get unit(): string | undefined {
    return undefined;
  }

  /** Nothing while the records haven't come. */
  protected abstract readNews(): RunNews | undefined;

  /** Shows the game as it waits for its start. */
  protected abstract layOut(): void;

  protected abstract readonly frame: RunFrame;

  /** The points of the run so far. */
  protected abstract readonly grade: number;

  override updateView(params?: ActivityOpenData): void {
    if (params) this.leave();
    super.updateView(params);
    const news = this.readNews();
    if (!news) return;
    const { tiers, tips, best } = news;
    this.frame.best.string = String(best);
    this.frame.tips.dataProvider = tips;
    this.head.rewardTrack.data = {
      value: best,
      rewards: tiers.map(({ mark: at, gifts: [[type, code, num]] }) => ({
        at,
        reward: { type, code, num },
        isTaken: at <= best,
      })),
    };
    if (this.stage === 'waiting') this.layOut();
    if (params) this.reportAgain();
  }

  override onDataUpdate(code: number): void {
    super.onDataUpdate(code);
    if (code === this.code) this.reportAgain();
  }

  override removeEvents(): void {
    super.removeEvents();
    this.leave();
    this.layOut();
  }

  override commonOperationHandle([extra]: readonly ActivityArgs[], reply: ActivityReply): void {
    // Whoever plays again already sees on the track what the last run has brought.
    if (extra?.code !== this.code || this.stage === 'running') return;
    const { grade } = readJson<{ grade: number }>(extra.jsonArgs ?? '{}');
    UIMgr.Ins.open(ActView337EndView, UILayerType.View, {
      reward: reply.clientReward,
      num: grade,
      unit: this.unit,
    });
    this.wait();
  }

  protected begin(): void {
    this.stage = 'running';
  }

  /** The run is over. */
  protected report(): void {
    if (this.stage !== 'running') return;
    // Of two runs in a row the server takes the second only if it took as long as it says.
    this.send(Math.max(this.grade, this.takeUnheard()));
  }

  private send(grade: number): void {
    this.stage = 'reported';
    const playerId = PlayerModule.Ins.playerInfo?.playerId;
    this.act.operate({ grade }, (failure, reply) => {
      if (failure && failure.reason !== 'refused') this.keep({ grade, playerId });
      if (reply && !this.root.activeInHierarchy) showMissedGains(reply);
      this.wait();
    });
  }

  /** The server is there again: unless it knows of that run, it hears of it now. */
  private reportAgain(): void {
    if (!this.readNews() || this.stage !== 'waiting') return;
    const grade = this.takeUnheard();
    if (grade) this.send(grade);
  }

  /** The better one of the same player's. */
  private keep(run: NonNullable<RunView['unheard']>): void {
    const { unheard } = this;
    if (!unheard || unheard.playerId !== run.playerId || unheard.grade < run.grade) this.unheard = run;
  }

  /** Its points, if they are his and the server doesn't know of them. It is reported once. */
  private takeUnheard(): number {
    const { grade = 0, playerId } = this.unheard ?? {};
    this.unheard = undefined;
    const isNews = grade > (this.readNews()?.best ?? 0);
    return isNews && playerId === PlayerModule.Ins.playerInfo?.playerId ? grade : 0;
  }

  private leave(): void {
    if (this.grade) this.report();
    this.stage = 'waiting';
  }

  /** Answered or not, another run may begin. */
  private wait(): void {
    if (this.stage !== 'reported') return;
    this.stage = 'waiting';
    this.updateView();
  }
}
