import { stopTweens } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { RandomUtils } from '#runtime/RandomUtils';

/** How high a coin is thrown. */
const HEIGHT = 400;

/** Throws a coin: `t` leads it from 0 to 1 along its way. A `t` that turns back lets it bounce where it is. */
export class FishingCoinTweener {
  private readonly from: { readonly x: number; readonly y: number };
  private readonly side = RandomUtils.getRandomInt(0, 1) ? 0.5 : -0.5;
  private at = 0;
  /** The farthest that it has been. */
  private far = 0;

  constructor(
    readonly root: Node,
    private readonly spread: number,
    private readonly vertical: number,
    private readonly third: number,
  ) {
    this.from = root.position;
  }

  get isValid(): boolean {
    return this.root.isValid;
  }

  get t(): number {
    return this.at;
  }
  set t(value: number) {
    this.at = value;
    this.far = Math.max(this.far, value);
    const { from, far } = this;
    this.root.setPosition(
      from.x + this.side * this.spread * far,
      from.y + this.vertical * value + HEIGHT * this.third * far * (1 - far),
    );
  }

  stopAllActions(): void {
    stopTweens(this);
    stopTweens(this.root);
  }
}
