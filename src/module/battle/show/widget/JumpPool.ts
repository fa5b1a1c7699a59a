import type { Node } from '#engine/scene/Node';

/** Maximum distance from the middle. Further out, the edge of the screen or a button would cover the words. */
const MAX_X = 240;
/** Seconds for which a jumper is shown, and the distance that it rises meanwhile. */
const LIFETIME = 0.75;
const RISE_DISTANCE = 34;
/** Age in seconds at which it is largest, and at which it has its final size. */
const PEAK_AGE = 0.08;
const SETTLED_AGE = 0.18;
const FADE_TIME = 0.2;
/** Scales at the start and at the largest, as a part of the final size. */
const START_SCALE = 0.5;
const PEAK_SCALE = 1.35;
/** Speed at which older words make room for newer ones. */
const PUSH_SPEED = 18;
/** Maximum distance, up or down, from a word's usual place. Further away it would seem to belong to another figure. */
const MAX_SHIFT = 44;
const ROUNDING_ERROR = 0.01;

/** A number or word that jumps up from a figure and fades. Its node stays in place between two uses. */
export interface Jumper {
  readonly node: Node;
  /** Background, which lies below all words; visible with `hasBack`. */
  readonly back?: Node;
  hasBack: boolean;
  /** Size of the room that it needs. */
  width: number;
  height: number;
  /** Final scale, and the scale from which it grows, as a part of the final one. */
  size: number;
  from: number;
  target: number;
  x: number;
  y: number;
  /** Seconds since it appeared; below 0 while it waits. */
  age: number;
  /** Distance by which newer words have pushed it up already, and by which they will in the end. */
  lift: number;
  wantedLift: number;
  /** Maximum y from which it restarts. */
  top: number;
}

/** Values of a jumper that hasn't been used. */
export const unusedJumper = {
  width: 0,
  height: 0,
  size: 1,
  from: START_SCALE,
  hasBack: false,
  target: 0,
  x: 0,
  y: 0,
  top: 0,
  age: 0,
  lift: 0,
  wantedLift: 0,
};

/** Moves the jumpers of one layer and reuses them. */
export class JumpPool<T extends Jumper> {
  readonly active: T[] = [];
  private readonly unused: T[] = [];
  /** Active jumpers of another layer on the same field. */
  private others: readonly Jumper[] = [];

  constructor(private readonly make: () => T) {}

  /** Keeps the jumpers of both pools from overlapping. */
  shareRoomWith<U extends Jumper>(other: JumpPool<U>): void {
    this.others = other.active;
    other.others = this.active;
  }

  /** Creates jumpers ahead of use, so that their pictures have loaded when they jump. */
  prepare(count: number): void {
    while (this.active.length + this.unused.length < count) this.release(this.make());
  }

  /** Returns an unused jumper that fits, or a new one. The longest unused comes first, so newer ones lie on top. */
  take(fits?: (jumper: T) => boolean): T {
    const found = fits ? this.unused.findIndex(fits) : 0;
    const [known] = found >= 0 ? this.unused.splice(found, 1) : [];
    return known ?? this.make();
  }

  /** Starts a jumper at a target. The target's older ones move up; those that would cover a neighbour's vanish. */
  start(jumper: T, target: number, x: number, y: number, delay = 0): void {
    const { active } = this;
    Object.assign(jumper, { target, age: -delay, from: START_SCALE, lift: 0, wantedLift: 0 });
    jumper.x = Math.min(Math.max(x, -MAX_X), MAX_X);
    jumper.y = y;
    jumper.y += this.findShift(jumper);
    jumper.top = jumper.y + RISE_DISTANCE / 2;
    for (const older of active) {
      if (older.target !== target) continue;
      older.wantedLift += jumper.height;
      if (this.neighbours(older).some((other) => distance(older, other) < 0)) hide(older);
    }
    active.push(jumper);
    this.place(jumper);
  }

  /** Shows a jumper's new value at its present place. */
  restart(jumper: T): void {
    jumper.y = Math.min(heightOf(jumper) - jumper.wantedLift, jumper.top);
    jumper.age = 0;
    jumper.from = 1;
    this.place(jumper);
  }

  update(dt: number): void {
    const { active } = this;
    let activeCount = 0;
    for (let i = 0; i < active.length; i++) {
      const jumper = active[i];
      jumper.age += dt;
      jumper.lift += (jumper.wantedLift - jumper.lift) * Math.min(1, dt * PUSH_SPEED);
      if (jumper.age < LIFETIME) {
        this.place(jumper);
        active[activeCount++] = jumper;
      } else this.release(jumper);
    }
    active.length = activeCount;
  }

  /** Hides all jumpers at once. */
  clear(): void {
    for (const jumper of this.active) this.release(jumper);
    this.active.length = 0;
  }

  /** Jumpers of other targets that it may overlap at their largest scale. */
  private neighbours({ target, x, width }: T): Jumper[] {
    const isBeside = (other: Jumper) => Math.abs(other.x - x) < (PEAK_SCALE * (other.width + width)) / 2;
    return [...this.active.filter((other) => other.target !== target), ...this.others].filter(isBeside);
  }

  /** Distance up or down to the nearest free room between its neighbours. If there is none, overlapping ones vanish. */
  private findShift(jumper: T): number {
    const neighbours = this.neighbours(jumper);
    const { y } = jumper;
    const shifts = neighbours.flatMap((other) => {
      const room = (other.height + jumper.height) / 2;
      return [heightOf(other) + room - heightOf(jumper), heightOf(other) - room - heightOf(jumper)];
    });
    const isFree = (shift: number) => {
      jumper.y = y + shift;
      return neighbours.every((other) => distance(jumper, other) > -ROUNDING_ERROR);
    };
    const allowedShifts = [0, ...shifts].filter((shift) => Math.abs(shift) <= MAX_SHIFT);
    const shift = allowedShifts.sort((a, b) => Math.abs(a) - Math.abs(b)).find(isFree);
    jumper.y = y;
    if (shift === undefined) for (const other of neighbours) if (distance(jumper, other) < 0) hide(other);
    return shift ?? 0;
  }

  private release(jumper: T): void {
    for (const node of [jumper.node, jumper.back]) {
      if (!node) continue;
      node.opacity = 0;
      node.setScale(0);
    }
    this.unused.push(jumper);
  }

  private place(jumper: T): void {
    const { node, back, age, x, size, from } = jumper;
    if (age < 0) {
      node.opacity = 0;
      return;
    }
    const opacity = age < LIFETIME - FADE_TIME ? 255 : (255 * (LIFETIME - age)) / FADE_TIME;
    const y = heightOf(jumper) + jumper.lift - jumper.wantedLift;
    const grown =
      age < PEAK_AGE
        ? from + ((PEAK_SCALE - from) * age) / PEAK_AGE
        : age < SETTLED_AGE
          ? PEAK_SCALE + ((1 - PEAK_SCALE) * (age - PEAK_AGE)) / (SETTLED_AGE - PEAK_AGE)
          : 1;
    show(node, opacity, x, y, grown * size);
    if (back) show(back, jumper.hasBack ? opacity : 0, x, y, grown * size);
  }
}

function show(node: Node, opacity: number, x: number, y: number, scale: number): void {
  node.opacity = opacity;
  if (!opacity) return;
  node.setPosition(x, y);
  node.setScale(scale);
}

/** The y that it has once it has made room. All rise at the same speed, so distances between them don't change. */
const heightOf = ({ y, wantedLift, age }: Jumper) =>
  y + wantedLift + (RISE_DISTANCE * Math.max(0, age)) / LIFETIME;

/** Vertical distance between two jumpers; below 0 if they overlap. */
const distance = (a: Jumper, b: Jumper) => Math.abs(heightOf(a) - heightOf(b)) - (a.height + b.height) / 2;

/** Hides a jumper at once, to make room. */
function hide(jumper: Jumper): void {
  jumper.age = LIFETIME;
  jumper.node.opacity = 0;
  if (jumper.back) jumper.back.opacity = 0;
}
