import type { DyingFighter } from '../fighter';
import { BattleExpressionDying } from './BattleExpressionDying';

const FADE_TIME = 0.5;

/** For objects: they shake, burst and fade. Large ones burst in several places. */
export class BurstDying extends BattleExpressionDying {
  protected readonly seconds: number;
  private readonly bursts: readonly (readonly [time: number, x: number, y: number])[];
  private readonly end: number;

  constructor(
    bursts: readonly (readonly [time: number, x: number, y: number])[],
    private readonly motion = 'hit',
  ) {
    super();
    this.bursts = bursts;
    this.end = bursts[bursts.length - 1][0];
    this.seconds = this.end + FADE_TIME;
  }

  protected override begin(model: DyingFighter): void {
    model.tigger(this.motion);
  }

  protected override advance(model: DyingFighter, before: number, now: number): void {
    for (const [time, x, y] of this.bursts) {
      if (before < time && now >= time) this.showEffect('burst', model, x, y);
    }
    if (before < this.end && now >= this.end) this.fade(model);
  }
}
