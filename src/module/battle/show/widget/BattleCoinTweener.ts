import type { Node } from '#engine/scene/Node';

/** Maximum distance that a coin hops to the side, and depth of the strip on which coins land. */
const MAX_HOP = 74;
const GROUND_DEPTH = 30;

/** Moves a coin from a body to the ground, where it bounces, as `t` goes from 0 to 1. */
export class BattleCoinTweener {
  private x: number;
  private readonly y: number;
  private readonly way: number;
  private progress = 0;
  /** The highest `t` yet. Bounces turn `t` back for a moment, while the coin rolls on. */
  private furthest = 0;

  constructor(
    readonly node: Node,
    private readonly height: number,
    factor: number,
  ) {
    this.x = node.x;
    this.y = node.y + GROUND_DEPTH * (Math.random() - 0.5);
    this.way = MAX_HOP * factor * (Math.random() * 2 - 1);
  }

  /** Moves the coin along with the ground. */
  moveBy(x: number): void {
    this.x += x;
    this.node.x += x;
  }

  /** False once the coin's node is gone, which ends its tween. */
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
