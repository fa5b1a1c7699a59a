import { Mathf } from '#runtime/Mathf';

/** Strength of a full flash. */
const FULL_STRENGTH = 2.5;
/** Share of the drawing's own colours that a full flash covers. */
const MAX_COVER = 0.8;

/** The flash of a skeleton: pale and dark parts alike turn towards a colour. */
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

  /** Colour that dark parts take on, 0xBBGGRR. */
  get glow(): number {
    return (this.light(2) << 16) | (this.light(1) << 8) | this.light(0);
  }

  /** Colour that multiplies the tint and so dims pale parts, 0xBBGGRR. */
  get dim(): number {
    return (this.rest(2) << 16) | (this.rest(1) << 8) | this.rest(0);
  }

  private light(index: number): number {
    return Math.round(Mathf.clamp(this.color[index] * this.strength, 0, 1) * 255);
  }

  private rest(index: number): number {
    const { color, strength } = this;
    const purest = Math.max(color[0], color[1], color[2]) || 1;
    const cover = Mathf.clamp(strength / FULL_STRENGTH, 0, 1) * MAX_COVER;
    return Math.round((1 - cover * (1 - color[index] / purest)) * 255);
  }
}
