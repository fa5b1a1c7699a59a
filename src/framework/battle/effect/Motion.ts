import { Listener } from '#runtime/Listener';

export interface MotionPoint {
  x: number;
  y: number;
}

export enum MotionEventTypes {
  Update = 1,
  Complete = 2,
}

/** The points belong to the motion: whoever wants to keep one copies it. */
export interface MotionEvents {
  [MotionEventTypes.Update]: [effectId: number, position: MotionPoint, direction: MotionPoint];
  [MotionEventTypes.Complete]: [effectId: number, point: MotionPoint];
}

/** Carries an effect from one place to another. Whoever has started it tells it the time. */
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
      this.place(this.passed / this.seconds);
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

  /** Puts position and direction to where they are after a part of the time, 0 to 1. */
  protected abstract place(part: number): void;

  protected begin(effectId: number, start: Readonly<MotionPoint>, end: Readonly<MotionPoint>): void {
    this.effectId = effectId;
    this.start.x = start.x;
    this.start.y = start.y;
    this.end.x = end.x;
    this.end.y = end.y;
    this.passed = 0;
    this.isOver = false;
  }

  /** Without a speed there is no flight: it arrives with the first step. */
  protected setLength(length: number, speed: number): void {
    this.seconds = speed > 0 ? length / speed : 0;
  }
}
