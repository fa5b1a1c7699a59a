import { Motion, type MotionPoint } from './Motion';

/** Moves an effect in a straight line at constant speed. */
export class UniformlinearMotion extends Motion {
  init(effectId: number, start: Readonly<MotionPoint>, end: Readonly<MotionPoint>, speed: number): void {
    this.begin(effectId, start, end);
    this.direction.x = end.x - start.x;
    this.direction.y = end.y - start.y;
    this.setLength(Math.hypot(this.direction.x, this.direction.y), speed);
  }

  protected override moveTo(progress: number): void {
    const { start, position, direction } = this;
    position.x = start.x + direction.x * progress;
    position.y = start.y + direction.y * progress;
  }
}
