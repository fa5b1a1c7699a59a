import { Mathf } from '#runtime/Mathf';

/** Strength at which nothing but the colour would be left, were it not for the part that is kept. */
const FULL = 2.5;
/** How much of the drawing a full flash covers. */
const COVER = 0.8;

/** The flash of a skeleton: all of it turns towards a colour, pale parts as well as dark ones. */
export class SkeletonMaterial {
  private color: ArrayLike<number> = [1, 1, 1, 1];
  private strength = 0;

  constructor(private readonly onChange: () => void) {}

  /** `shine_color` takes four numbers from 0 to 1, `shine_strength` one from 0, which is none, to 2.5. */
  setProperty(name: 'shine_color', value: ArrayLike<number>): void;
  setProperty(name: 'shine_strength', value: number): void;
  setProperty(_name: string, value: ArrayLike<number> | number): void {
    if (typeof value === 'number') this.strength = value;
    else this.color = value;
    this.onChange();
  }

  /** What the dark parts take on, as 0xBBGGRR. */
  get glow(): number {
    return (this.light(2) << 16) | (this.light(1) << 8) | this.light(0);
  }

  /** What is left of the pale parts, in the same form. */
  get dim(): number {
    return (this.rest(2) << 16) | (this.rest(1) << 8) | this.rest(0);
  }

  private light(index: number): number {
    return Math.round(Mathf.clamp(this.color[index] * this.strength, 0, 1) * 255);
  }

  private rest(index: number): number {
    const { color, strength } = this;
    const purest = Math.max(color[0], color[1], color[2]) || 1;
    const cover = Mathf.clamp(strength / FULL, 0, 1) * COVER;
    return Math.round((1 - cover * (1 - color[index] / purest)) * 255);
  }
}
