import type { DyingFighter } from '../fighter';
import { BattleExpressionDying } from './BattleExpressionDying';

const FALL = 0.55;
const FADE = 0.5;

/** Falls over, raises dust and fades. */
export class FallDying extends BattleExpressionDying {
  protected readonly seconds = FALL + FADE;

  protected override begin(model: DyingFighter): void {
    model.tigger('die');
  }

  protected override advance(model: DyingFighter, before: number, now: number): void {
    if (before >= FALL || now < FALL) return;
    this.showEffect('puff', model, 20 * Math.sign(model.node.x || 1));
    this.fade(model);
  }
}
