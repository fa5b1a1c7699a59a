import type { DyingFighter } from '../fighter';
import { BattleExpressionDying } from './BattleExpressionDying';

const FALL_TIME = 0.55;
const FADE_TIME = 0.5;

/** The fighter falls over, raises dust and fades. */
export class FallDying extends BattleExpressionDying {
  protected readonly seconds = FALL_TIME + FADE_TIME;

  protected override begin(model: DyingFighter): void {
    model.tigger('die');
  }

  protected override advance(model: DyingFighter, before: number, now: number): void {
    if (before >= FALL_TIME || now < FALL_TIME) return;
    this.showEffect('puff', model, 20 * Math.sign(model.node.x || 1));
    this.fade(model);
  }
}
