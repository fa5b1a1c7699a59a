import type { Node } from '#engine/scene/Node';

/** How far a coin hops to the side, and how deep the ground is on which they come to lie. */
const WAY = 74;
const DEPTH = 30;

/** Moves a coin from a body to the ground, where it bounces, as `t` goes from 0 to 1. */
export class BattleCoinTweener {
  private x: number;
  private readonly y: number;
  private readonly way: number;
  private progress = 0;
  /** Bounces turn `t` back for a moment; the coin rolls on. */
  private furthest = 0;

  constructor(
    readonly node: Node,
    private readonly height: number,
    factor: number,
  ) {
    this.x = node.x;
    this.y = node.y + DEPTH * (Math.random() - 0.5);
    this.way = WAY * factor * (Math.random() * 2 - 1);
  }

  /** The ground slides by, and takes it along. */
  moveBy(x: number): void {
    this.x += x;
    this.node.x += x;
  }

  /** Its way ends with its picture. */
  get isValid(): boolean {
    return this.node.isValid;
  }

  get t(): number {
    return this.progress;
  }
  set t(value: number) {
    this.progress = value;
    this.furthest = Math.max(this.furthest, value);
    this.node.setPosition(this.x + this.way * this.furthest, this.y + this.height * (1 - value));
  }
}
