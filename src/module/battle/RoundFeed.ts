import { clock } from '#runtime/Clock';
import { Timers } from '#runtime/Timers';
import { BattleModule } from './BattleModule';
import type { BattleRoundVo } from './vos/BattleRoundVo';

/** Seconds between two looks for the next round. */
const POLL_INTERVAL = 0.5;
/** Seconds without a new round until the replay is broken off. */
const ROUND_TIMEOUT = 20;

interface FeedCallbacks {
  readonly uuid: string;
  onRound(round: BattleRoundVo): void;
  /** All rounds have been passed on. */
  onEnd(): void;
  /** The next round has timed out, or the record is gone. */
  onBreak(): void;
}

/** Passes on the rounds of a record one by one, each once it has arrived completely. */
export class RoundFeed {
  private readonly timers = new Timers(this);
  private nextRound = 1;
  private waited = 0;

  start(callbacks: FeedCallbacks): void {
    this.stop();
    const battle = BattleModule.Ins.getBattleByUUID(callbacks.uuid);
    if (battle && !battle.totalRound) {
      callbacks.onEnd();
      return;
    }
    this.nextRound = 1;
    this.waited = 0;
    // Real time, so that the replay goes on while no frames are drawn.
    this.timers.every(POLL_INTERVAL, () => this.poll(callbacks), clock);
  }

  stop(): void {
    this.timers.end();
  }

  private poll(callbacks: FeedCallbacks): void {
    const battle = BattleModule.Ins.getBattleByUUID(callbacks.uuid);
    const round = battle?.getRound(this.nextRound);
    this.waited = round ? 0 : this.waited + POLL_INTERVAL;
    if (!battle || this.waited >= ROUND_TIMEOUT) {
      this.stop();
      callbacks.onBreak();
    } else if (round) {
      callbacks.onRound(round);
      if (++this.nextRound <= battle.totalRound) return;
      this.stop();
      callbacks.onEnd();
    }
  }
}
