import { Mathf } from '#framework/runtime/Mathf';
/** The flash of a skeleton: a colour that its dark parts take on. */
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

  /** 0xBBGGRR. */
  get glow(): number {
    return (this.part(2) << 16) | (this.part(1) << 8) | this.part(0);
  }

  private part(index: number): number {
    return Math.round(Mathf.clamp(this.color[index] * this.strength, 0, 1) * 255);
  }
}
