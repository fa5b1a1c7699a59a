import type { DyingFighter } from '../fighter';
import { BattleExpressionDying } from './BattleExpressionDying';

const FLIGHT_TIME = 0.62;
const FLIGHT_DISTANCE = 460;
const FLIGHT_HEIGHT = 300;
const ROTATION_DEGREES = 540;

/** The fighter is thrown off the screen, spinning, on its own side. */
export class FlyDying extends BattleExpressionDying {
  protected readonly seconds = FLIGHT_TIME;
  private x = 0;
  private y = 0;

  protected override begin(model: DyingFighter): void {
    this.x = model.node.x;
    this.y = model.node.y;
    model.tigger('hit');
    // Life bar and name can't follow the flight, so they disappear at once.
    model.getUIInfo()?.playDieAnimation(0);
    this.showEffect('burst', model, 0, 50);
  }

  protected override advance(model: DyingFighter, _before: number, now: number): void {
    const progress = Math.min(now / FLIGHT_TIME, 1);
    const side = this.x < 0 ? -1 : 1;
    model.node.setPosition(
      this.x + side * FLIGHT_DISTANCE * progress,
      this.y + FLIGHT_HEIGHT * Math.sin(progress * Math.PI * 0.62),
    );
    model.node.angle = -side * ROTATION_DEGREES * progress;
    if (progress === 1) model.node.opacity = 0;
  }
}
