import { stopTweens } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { RandomUtils } from '#runtime/RandomUtils';

/** Height of the throw, before each coin's own factor. */
const THROW_HEIGHT = 400;

/** Moves a coin along an arc as `t` is tweened from 0 to 1. Where `t` runs back, the coin bounces on the spot. */
export class FishingCoinTweener {
  private readonly from: { readonly x: number; readonly y: number };
  private readonly direction = RandomUtils.getRandomInt(0, 1) ? 0.5 : -0.5;
  private currentT = 0;
  /** Highest `t` that has been set. */
  private maxT = 0;

  constructor(
    readonly root: Node,
    private readonly spread: number,
    private readonly drop: number,
    private readonly heightFactor: number,
  ) {
    this.from = root.position;
  }

  get isValid(): boolean {
    return this.root.isValid;
  }

  get t(): number {
    return this.currentT;
  }
  set t(value: number) {
    this.currentT = value;
    this.maxT = Math.max(this.maxT, value);
    const { from, maxT } = this;
    this.root.setPosition(
      from.x + this.direction * this.spread * maxT,
      from.y + this.drop * value + THROW_HEIGHT * this.heightFactor * maxT * (1 - maxT),
    );
  }

  stopAllActions(): void {
    stopTweens(this);
    stopTweens(this.root);
  }
}
