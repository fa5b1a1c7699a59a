import type { DyingFighter } from '../fighter';
import { BattleExpressionDying } from './BattleExpressionDying';

const FLIGHT = 0.62;
const WAY = 460;
const HEIGHT = 300;
const TURNS = 540;

/** Is knocked off the screen, turning, to the side on which he stood. */
export class FlyDying extends BattleExpressionDying {
  protected readonly seconds = FLIGHT;
  private x = 0;
  private y = 0;

  protected override begin(model: DyingFighter): void {
    this.x = model.node.x;
    this.y = model.node.y;
    model.tigger('hit');
    // They can't follow him.
    model.getUIInfo()?.playDieAnimation(0);
    this.showEffect('burst', model, 0, 50);
  }

  protected override advance(model: DyingFighter, _before: number, now: number): void {
    const part = Math.min(now / FLIGHT, 1);
    const side = this.x < 0 ? -1 : 1;
    model.node.setPosition(this.x + side * WAY * part, this.y + HEIGHT * Math.sin(part * Math.PI * 0.62));
    model.node.angle = -side * TURNS * part;
    if (part === 1) model.node.opacity = 0;
  }
}
