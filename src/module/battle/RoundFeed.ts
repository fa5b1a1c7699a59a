import { clock } from '#runtime/Clock';
import { BattleModule } from './BattleModule';
import type { BattleRoundVo } from './vos/BattleRoundVo';

const BEAT = 500;
/** Milliseconds without a new round after which nobody waits any longer. */
const PATIENCE = 20000;

interface Course {
  readonly uuid: string;
  onRound(round: BattleRoundVo): void;
  /** All rounds have been told. */
  onEnd(): void;
  /** The next round doesn't come, or the record is gone. */
  onBreak(): void;
}

/** Tells the rounds of a record one by one, each when all of it has arrived. */
export class RoundFeed {
  private timer = 0;
  private next = 1;
  private waited = 0;

  start(course: Course): void {
    this.stop();
    const battle = BattleModule.Ins.getBattleByUUID(course.uuid);
    if (battle && !battle.totalRound) {
      course.onEnd();
      return;
    }
    this.next = 1;
    this.waited = 0;
    // By the wall's clock: it goes on while the frames rest.
    this.timer = clock.every(BEAT, () => this.beat(course));
  }

  stop(): void {
    clock.cancel(this.timer);
    this.timer = 0;
  }

  private beat(course: Course): void {
    const battle = BattleModule.Ins.getBattleByUUID(course.uuid);
    const round = battle?.getRound(this.next);
    this.waited = round ? 0 : this.waited + BEAT;
    if (!battle || this.waited >= PATIENCE) {
      this.stop();
      course.onBreak();
    } else if (round) {
      course.onRound(round);
      if (++this.next <= battle.totalRound) return;
      this.stop();
      course.onEnd();
    }
  }
}
