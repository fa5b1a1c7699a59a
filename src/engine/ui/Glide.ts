/** Share of the speed that content has left a second after a fling. */
const SPEED_LEFT = 0.08;
/** Seconds in which content springs back that was pulled beyond its end. */
const SPRING_TIME = 0.3;
/** Seconds of the finger's last movement that give a fling its speed. A finger that rests for longer flings nothing. */
const FLING_WINDOW = 0.1;
/** Speed in units per second below which a fling ends. */
const MIN_SPEED = 15;

/** The movement of scrolled content along one axis, after a finger has let go or when code moves it. */
export class Glide {
  running = false;
  private speed = 0;
  /** Recent steps of the finger, each with the distance from the one before. */
  private steps: { distance: number; time: number }[] = [];
  private from = 0;
  private to = 0;
  private time = 0;
  private length = 0;
  private max = 0;
  private bounce = true;

  /** Whether the content moves so fast that a touch is meant to stop it. */
  get fast(): boolean {
    return this.running && !this.length && Math.abs(this.speed) > 200;
  }

  /** Starts to follow a finger. */
  hold(time: number): void {
    this.steps = [{ distance: 0, time }];
  }

  /** Records a step of the finger. */
  track(distance: number, time: number): void {
    const { steps } = this;
    steps.push({ distance, time });
    while (steps.length > 2 && time - steps[0].time > FLING_WINDOW) steps.shift();
  }

  /** Moves to an offset in given seconds, slowing down at the end. */
  go(from: number, to: number, seconds: number): void {
    this.running = from !== to;
    this.from = from;
    this.to = to;
    this.time = 0;
    this.length = seconds;
  }

  /** The finger has let go: moves on with its speed between 0 and `max`, and springs back from beyond. */
  fling(at: number, max: number, bounce: boolean, time: number): void {
    this.speed = this.fingerSpeed(time);
    this.steps = [];
    this.length = 0;
    this.max = max;
    this.bounce = bounce;
    this.running = true;
    if (at < 0 || at > max) this.go(at, at < 0 ? 0 : max, SPRING_TIME);
    else if (Math.abs(this.speed) < MIN_SPEED) this.running = false;
  }

  /** Adds a distance to all offsets, when the content has grown before the visible part. */
  shift(distance: number): void {
    this.from += distance;
    this.to += distance;
    this.max += distance;
  }

  stop(): void {
    this.running = false;
    this.speed = 0;
    this.length = 0;
  }

  step(at: number, dt: number): number {
    if (!this.running) return at;
    if (this.length) {
      this.time += dt;
      const t = Math.min(1, this.time / this.length);
      if (t === 1) this.running = false;
      return this.from + (this.to - this.from) * (1 - (1 - t) ** 3);
    }
    const next = at + this.speed * dt;
    const beyond = next < 0 || next > this.max;
    this.speed *= (beyond ? 1e-6 : SPEED_LEFT) ** dt;
    if (beyond && (!this.bounce || Math.abs(this.speed) < 300)) {
      const end = next < 0 ? 0 : this.max;
      if (!this.bounce) {
        this.running = false;
        return end;
      }
      this.go(next, end, SPRING_TIME);
    } else if (!beyond && Math.abs(this.speed) < MIN_SPEED) this.running = false;
    return next;
  }

  /** Speed of the finger when it let go. */
  private fingerSpeed(time: number): number {
    const [first, ...rest] = this.steps;
    const last = rest.at(-1);
    if (!last || time - last.time > FLING_WINDOW) return 0;
    const distance = rest.reduce((sum, step) => sum + step.distance, 0);
    return distance / Math.max(last.time - first.time, 0.008);
  }
}
