import { LogMgr } from '#runtime/LogMgr';
import type { Point } from '../math/geometry';
import { frame } from '../scene/frame';
import { type Easing, easingFunction } from './easing';
import { type Goals, tracksTo } from './goals';
import { BezierTrack } from './steps/BezierTrack';
import { Call } from './steps/Call';
import { Change } from './steps/Change';
import { Parallel } from './steps/Parallel';
import { Repeat } from './steps/Repeat';
import { Sequence } from './steps/Sequence';
import type { Run, Step, StepMaker } from './steps/Step';
import { Timed } from './steps/Timed';
import type { Fields, Track } from './steps/Track';

export interface TweenOptions {
  easing?: Easing;
  /** Called after each step with the share of the time that has passed, 0 to 1. */
  onStep?: (progress: number) => void;
}

/** A time scale that several tweens share, such as a battle's speed. It may change at any time; 0 pauses them. */
export interface Pace {
  readonly timeScale: number;
}

/** A point, for targets that have a position. */
type Place<T> = T extends Point ? Readonly<Point> : never;

/** Steps that can be a part of another tween. */
export interface Chain {
  readonly makers: readonly StepMaker[];
}

/** The newest running tween of each target. It links to the older ones. */
const running = new Map<object, Tween>();

/**
 * Changes a target over time: `tween(node).to(0.2, { scale: 1 }).call(done).start()`. It does nothing until it is
 * started, and can be started any number of times. It ends with its target, and goes on while that is hidden.
 */
export class Tween<T extends object = object> implements Chain {
  readonly makers: StepMaker[] = [];
  private course: Step | undefined;
  private extended = false;
  private run: Run | undefined;
  private older: Tween | undefined;
  private startFrame = 0;

  constructor(
    readonly target: T,
    private readonly pace?: Pace,
  ) {}

  get isRunning(): boolean {
    return this.run !== undefined;
  }

  /** Changes properties to given values. */
  to(seconds: number, goals: Goals<T>, options?: TweenOptions): this {
    return this.change(seconds, goals, false, options);
  }

  /** Changes properties by given amounts. */
  by(seconds: number, ways: Goals<T>, options?: TweenOptions): this {
    return this.change(seconds, ways, true, options);
  }

  /** Moves a node along a cubic Bézier curve: two control points, then the end. */
  bezierTo(seconds: number, first: Place<T>, second: Place<T>, end: Place<T>): this {
    const [a, b, c] = [first, second, end].map(({ x, y }) => ({ x, y }));
    const target: object = this.target;
    return this.timed(seconds, () => [new BezierTrack(target as Point, a, b, c)]);
  }

  /** Sets properties at once. */
  set(values: Partial<T> | Goals<T>): this {
    return this.call(() => {
      if ((this.target as Fields).isValid !== false) Object.assign(this.target, values);
    });
  }

  delay(seconds: number): this {
    return this.add(() => new Timed(seconds));
  }

  call(handler: () => void): this {
    return this.add(() => new Call(handler));
  }

  /** Runs other tweens, one after another, as a part of this one. They may have targets of their own. */
  sequence(...chains: Chain[]): this {
    const makers = chains.flatMap((chain) => chain.makers);
    return this.add(() => build(makers));
  }

  /** Runs other tweens in parallel as a part of this one. */
  parallel(...chains: Chain[]): this {
    const lists = chains.map((chain) => [...chain.makers]);
    return this.add(() => new Parallel(lists.map(build)));
  }

  /** Repeats another tween, or without one all steps that were added before. */
  repeat(times: number, chain?: Chain): this {
    const makers = [...(chain ?? this).makers];
    if (!chain) this.makers.length = 0;
    return this.add(() => new Repeat(build(makers), times));
  }

  repeatForever(chain?: Chain): this {
    return this.repeat(Number.POSITIVE_INFINITY, chain);
  }

  /** Starts from the beginning, even while it is running. */
  start(): this {
    this.stop();
    const { target } = this;
    if ((target as Fields).isValid === false) return this;
    if (!this.course || this.extended) this.course = build(this.makers);
    this.extended = false;
    this.course.begin();
    this.run = { on: true };
    this.startFrame = frame.count;
    this.older = running.get(target);
    running.set(target, this);
    frame.tweens.add(this);
    return this;
  }

  /** Ends the tween: no further step or callback runs, not even in this frame. */
  stop(): this {
    if (!this.run) return this;
    this.run.on = false;
    this.run = undefined;
    frame.tweens.remove(this);
    this.unlink();
    return this;
  }

  /** Called by the engine in each frame. */
  update(dt: number): void {
    const { run, course } = this;
    // A tween that was started in this frame begins to move in the next one.
    if (!run || !course || this.startFrame === frame.count) return;
    if ((this.target as Fields).isValid === false) {
      this.stop();
      return;
    }
    const seconds = this.pace ? dt * this.pace.timeScale : dt;
    if (this.pace && !seconds) return;
    try {
      if (course.advance(seconds, run) >= 0 && run.on) this.stop();
    } catch (error) {
      LogMgr.logError('A tween failed and ends', error);
      if (run.on) this.stop();
    }
  }

  private change(seconds: number, goals: Goals<T>, relative: boolean, options?: TweenOptions): this {
    const target = this.target as Fields;
    const copy = { ...goals };
    return this.timed(seconds, () => tracksTo(target, copy, relative), options);
  }

  private timed(seconds: number, tracks: () => Track[], options?: TweenOptions): this {
    const ease = options?.easing && easingFunction(options.easing);
    const target = this.target as Fields;
    return this.add(() => new Change(target, tracks(), seconds, ease, options?.onStep));
  }

  private add(maker: StepMaker): this {
    this.makers.push(maker);
    this.extended = true;
    return this;
  }

  private unlink(): void {
    const newest = running.get(this.target);
    if (newest !== this) {
      let tween = newest;
      while (tween && tween.older !== this) tween = tween.older;
      if (tween) tween.older = this.older;
    } else if (this.older) running.set(this.target, this.older);
    else running.delete(this.target);
    this.older = undefined;
  }
}

/** Makes a tween of a node, a component or any other object with numbers. `pace` scales its time. */
export function tween<T extends object>(target: T, pace?: Pace): Tween<T> {
  return new Tween(target, pace);
}

/** Whether a tween changes this target now. */
export function isTweened(target: object): boolean {
  return running.has(target);
}

/** Stops every tween that was started on this target. */
export function stopTweens(target: object): void {
  for (let tween = running.get(target); tween; tween = running.get(target)) tween.stop();
}

function build(makers: readonly StepMaker[]): Step {
  const steps = makers.map((make) => make());
  return steps.length === 1 ? steps[0] : new Sequence(steps);
}
