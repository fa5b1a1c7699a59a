/** How fast a thrown content loses speed: the part left after a second. */
const KEPT = 0.08;
/** Seconds in which a pulled content springs back. */
const SPRING = 0.3;
/** Seconds of the finger's way that a throw takes its speed from; one that rests as long throws nothing. */
const RECENT = 0.1;
/** Below this speed, in units a second, a throw is over. */
const SLOW = 15;

/** The movement of a scrolled content along one axis after the finger has gone or when code moves it. */
export class Glide {
  running = false;
  private speed = 0;
  /** Recent steps of the finger, each with the way that led to it. */
  private steps: { way: number; time: number }[] = [];
  private from = 0;
  private to = 0;
  private time = 0;
  private length = 0;
  private most = 0;
  private bounce = true;

  /** Whether a finger that comes now catches something that runs by. */
  get fast(): boolean {
    return this.running && !this.length && Math.abs(this.speed) > 200;
  }

  /** A finger has come. */
  hold(time: number): void {
    this.steps = [{ way: 0, time }];
  }

  /** Notes a step of the finger. */
  track(way: number, time: number): void {
    const { steps } = this;
    steps.push({ way, time });
    while (steps.length > 2 && time - steps[0].time > RECENT) steps.shift();
  }

  /** Moves to a place in given seconds, slowing down at the end. */
  go(from: number, to: number, seconds: number): void {
    this.running = from !== to;
    this.from = from;
    this.to = to;
    this.time = 0;
    this.length = seconds;
  }

  /** Lets go: runs on with the finger's speed, within 0 and `most`, and springs back from beyond. */
  fling(at: number, most: number, bounce: boolean, time: number): void {
    this.speed = this.fingerSpeed(time);
    this.steps = [];
    this.length = 0;
    this.most = most;
    this.bounce = bounce;
    this.running = true;
    if (at < 0 || at > most) this.go(at, at < 0 ? 0 : most, SPRING);
    else if (Math.abs(this.speed) < SLOW) this.running = false;
  }

  /** All places lie so much further on now. */
  shift(way: number): void {
    this.from += way;
    this.to += way;
    this.most += way;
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
    const beyond = next < 0 || next > this.most;
    this.speed *= (beyond ? 1e-6 : KEPT) ** dt;
    if (beyond && (!this.bounce || Math.abs(this.speed) < 300)) {
      const end = next < 0 ? 0 : this.most;
      if (!this.bounce) {
        this.running = false;
        return end;
      }
      this.go(next, end, SPRING);
    } else if (!beyond && Math.abs(this.speed) < SLOW) this.running = false;
    return next;
  }

  /** How fast the finger was as it left. */
  private fingerSpeed(time: number): number {
    const [first, ...rest] = this.steps;
    const last = rest.at(-1);
    if (!last || time - last.time > RECENT) return 0;
    const way = rest.reduce((sum, step) => sum + step.way, 0);
    return way / Math.max(last.time - first.time, 0.008);
  }
}
