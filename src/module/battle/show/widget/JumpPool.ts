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
/** So far up or down somebody's words may stand from their usual place and still be taken for his. */
const FURTHEST = 44;
const ROUNDING = 0.01;

/** Something that jumps up from somebody's body and fades. Its node stays in its place between two uses. */
export interface Jumper {
  readonly node: Node;
  /** What lies behind it, below the words of all others; seen if it is wanted. */
  readonly back?: Node;
  hasBack: boolean;
  /** Room that it needs. */
  width: number;
  height: number;
  /** Size at rest, and that from which it grows, as a part of that. */
  size: number;
  from: number;
  target: number;
  x: number;
  y: number;
  /** Seconds since it came; below 0 it waits. */
  age: number;
  /** How far newer words have pushed it up, and will. */
  lift: number;
  wantedLift: number;
  /** How far it may have risen when it tells something new. */
  top: number;
}

/** A jumper that hasn't been used. */
export const atRest = {
  width: 0,
  height: 0,
  size: 1,
  from: SMALL,
  hasBack: false,
  target: 0,
  x: 0,
  y: 0,
  top: 0,
  age: 0,
  lift: 0,
  wantedLift: 0,
};

/** What jumps up on one layer: its motion, and its next use. */
export class JumpPool<T extends Jumper> {
  readonly active: T[] = [];
  private readonly resting: T[] = [];
  /** What jumps on another layer of the same field. */
  private others: readonly Jumper[] = [];

  constructor(private readonly make: () => T) {}

  /** From now on, nothing of one comes to lie over anything of the other. */
  shareRoomWith<U extends Jumper>(other: JumpPool<U>): void {
    this.others = other.active;
    other.others = this.active;
  }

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

  /** Lets it jump up at a place; what has jumped there before moves up. Nothing comes to lie over a neighbour's. */
  start(jumper: T, target: number, x: number, y: number, delay = 0): void {
    const { active } = this;
    Object.assign(jumper, { target, age: -delay, from: SMALL, lift: 0, wantedLift: 0 });
    jumper.x = Math.min(Math.max(x, -WIDEST), WIDEST);
    jumper.y = y;
    jumper.y += this.freeWay(jumper);
    jumper.top = jumper.y + RISE / 2;
    for (const older of active) {
      if (older.target !== target) continue;
      older.wantedLift += jumper.height;
      if (this.neighbours(older).some((other) => distance(older, other) < 0)) leave(older);
    }
    active.push(jumper);
    this.place(jumper);
  }

  /** It tells something new, where it is. */
  restart(jumper: T): void {
    jumper.y = Math.min(heightOf(jumper) - jumper.wantedLift, jumper.top);
    jumper.age = 0;
    jumper.from = 1;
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

  /** Those of others who stand beside it, or do while they are largest: only they can be in its way. */
  private neighbours({ target, x, width }: T): Jumper[] {
    const isBeside = (other: Jumper) => Math.abs(other.x - x) < (LARGE * (other.width + width)) / 2;
    return [...this.active.filter((other) => other.target !== target), ...this.others].filter(isBeside);
  }

  /** How far up or down it finds room between its neighbours. Where there is none, the older ones go. */
  private freeWay(jumper: T): number {
    const neighbours = this.neighbours(jumper);
    const { y } = jumper;
    const ways = neighbours.flatMap((other) => {
      const room = (other.height + jumper.height) / 2;
      return [heightOf(other) + room - heightOf(jumper), heightOf(other) - room - heightOf(jumper)];
    });
    const isFree = (way: number) => {
      jumper.y = y + way;
      return neighbours.every((other) => distance(jumper, other) > -ROUNDING);
    };
    const near = [0, ...ways].filter((way) => Math.abs(way) <= FURTHEST);
    const way = near.sort((a, b) => Math.abs(a) - Math.abs(b)).find(isFree);
    jumper.y = y;
    if (way === undefined) for (const other of neighbours) if (distance(jumper, other) < 0) leave(other);
    return way ?? 0;
  }

  private rest(jumper: T): void {
    for (const node of [jumper.node, jumper.back]) {
      if (!node) continue;
      node.opacity = 0;
      node.setScale(0);
    }
    this.resting.push(jumper);
  }

  private place(jumper: T): void {
    const { node, back, age, x, size, from } = jumper;
    if (age < 0) {
      node.opacity = 0;
      return;
    }
    const opacity = age < LIFE - FADE ? 255 : (255 * (LIFE - age)) / FADE;
    const y = heightOf(jumper) + jumper.lift - jumper.wantedLift;
    const grown =
      age < POP
        ? from + ((LARGE - from) * age) / POP
        : age < SETTLED
          ? LARGE + ((1 - LARGE) * (age - POP)) / (SETTLED - POP)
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

/** Where it stands, or will once it has made room. All rise alike, so that it keeps its distance from others. */
const heightOf = ({ y, wantedLift, age }: Jumper) => y + wantedLift + (RISE * Math.max(0, age)) / LIFE;

/** Between two that stand beside each other; below 0 one lies over the other. */
const distance = (a: Jumper, b: Jumper) => Math.abs(heightOf(a) - heightOf(b)) - (a.height + b.height) / 2;

/** It makes room at once. */
function leave(jumper: Jumper): void {
  jumper.age = LIFE;
  jumper.node.opacity = 0;
  if (jumper.back) jumper.back.opacity = 0;
}
