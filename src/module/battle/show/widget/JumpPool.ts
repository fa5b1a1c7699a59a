import type { Node } from '#engine/scene/Node';

/** Nobody reads words that stand further from the middle: the edge of the screen or a button would cover them. */
const WIDEST = 240;
/** Seconds, and how far it rises meanwhile. */
const LIFE = 0.75;
const RISE = 34;
const POP = 0.08;
const SETTLED = 0.18;
const FADE = 0.2;
const SMALL = 0.5;
const LARGE = 1.35;
/** How quickly older words make room for newer ones. */
const PUSH = 18;

/** Something that jumps up from somebody's body and fades. Its node stays in its place between two uses. */
export interface Jumper {
  readonly node: Node;
  /** Room that it needs. */
  height: number;
  /** Size at rest. */
  size: number;
  target: number;
  x: number;
  y: number;
  /** Seconds since it came; below 0 it waits. */
  age: number;
  lift: number;
  wantedLift: number;
}

/** What jumps up on one layer: its motion, and its next use. */
export class JumpPool<T extends Jumper> {
  readonly active: T[] = [];
  private readonly resting: T[] = [];

  constructor(private readonly make: () => T) {}

  /** Makes some ahead of use, so that their pictures are there when they jump. */
  prepare(count: number): void {
    while (this.active.length + this.resting.length < count) this.rest(this.make());
  }

  /** One that rests and fits, or a new one. Who has rested longest comes first, so newer ones mostly lie on top. */
  take(fits?: (jumper: T) => boolean): T {
    const found = fits ? this.resting.findIndex(fits) : 0;
    const [known] = found >= 0 ? this.resting.splice(found, 1) : [];
    return known ?? this.make();
  }

  /** Lets it jump up at a place; what has jumped there before moves up. */
  start(jumper: T, target: number, x: number, y: number, delay = 0): void {
    for (const older of this.active) if (older.target === target) older.wantedLift += jumper.height;
    jumper.target = target;
    jumper.x = Math.min(Math.max(x, -WIDEST), WIDEST);
    jumper.y = y;
    jumper.age = -delay;
    jumper.lift = 0;
    jumper.wantedLift = 0;
    this.active.push(jumper);
    this.place(jumper);
  }

  update(dt: number): void {
    const { active } = this;
    let kept = 0;
    for (let i = 0; i < active.length; i++) {
      const jumper = active[i];
      jumper.age += dt;
      jumper.lift += (jumper.wantedLift - jumper.lift) * Math.min(1, dt * PUSH);
      if (jumper.age < LIFE) {
        this.place(jumper);
        active[kept++] = jumper;
      } else this.rest(jumper);
    }
    active.length = kept;
  }

  /** All of them are gone at once. */
  clear(): void {
    for (const jumper of this.active) this.rest(jumper);
    this.active.length = 0;
  }

  private rest(jumper: T): void {
    jumper.node.opacity = 0;
    jumper.node.setScale(0);
    this.resting.push(jumper);
  }

  private place({ node, age, x, y, lift, size }: T): void {
    if (age < 0) {
      node.opacity = 0;
      return;
    }
    node.opacity = age < LIFE - FADE ? 255 : (255 * (LIFE - age)) / FADE;
    node.setPosition(x, y + lift + (RISE * age) / LIFE);
    const grown =
      age < POP
        ? SMALL + ((LARGE - SMALL) * age) / POP
        : age < SETTLED
          ? LARGE + ((1 - LARGE) * (age - POP)) / (SETTLED - POP)
          : 1;
    node.setScale(grown * size);
  }
}
