import { Listener } from '#runtime/Listener';

export interface MotionPoint {
  x: number;
  y: number;
}

export enum MotionEventTypes {
  Update = 1,
  Complete = 2,
}

/** The motion reuses the points, so a listener must copy a point to keep it. */
export interface MotionEvents {
  [MotionEventTypes.Update]: [effectId: number, position: MotionPoint, direction: MotionPoint];
  [MotionEventTypes.Complete]: [effectId: number, point: MotionPoint];
}

/** Moves an effect from one point to another. Its owner must call `onUpdate` in each frame. */
export abstract class Motion extends Listener<MotionEvents> {
  protected effectId = 0;
  protected readonly start: MotionPoint = { x: 0, y: 0 };
  protected readonly end: MotionPoint = { x: 0, y: 0 };
  protected readonly position: MotionPoint = { x: 0, y: 0 };
  protected readonly direction: MotionPoint = { x: 0, y: 0 };
  private seconds = 0;
  private passed = 0;
  private isOver = false;

  onUpdate(dt: number): void {
    if (this.isOver) return;
    this.passed += dt;
    if (this.passed < this.seconds) {
      this.moveTo(this.passed / this.seconds);
      this.dispatchEvent(MotionEventTypes.Update, this.effectId, this.position, this.direction);
      return;
    }
    this.isOver = true;
    this.dispatchEvent(MotionEventTypes.Complete, this.effectId, this.end);
  }

  onDestory(): void {
    this.isOver = true;
    this.clearListeners();
  }

  /** Sets position and direction for a moment of the motion: 0 is its start, 1 its end. */
  protected abstract moveTo(progress: number): void;

  protected begin(effectId: number, start: Readonly<MotionPoint>, end: Readonly<MotionPoint>): void {
    this.effectId = effectId;
    this.start.x = start.x;
    this.start.y = start.y;
    this.end.x = end.x;
    this.end.y = end.y;
    this.passed = 0;
    this.isOver = false;
  }

  /** Without a speed the effect arrives at the first update. */
  protected setLength(length: number, speed: number): void {
    this.seconds = speed > 0 ? length / speed : 0;
  }
}
