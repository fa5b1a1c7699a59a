import { Color } from '#runtime/Color';
import { Mathf } from '#runtime/Mathf';
import type { Fields, Track } from './Track';

export class ColorTrack implements Track {
  private from = Color.WHITE;

  constructor(
    private readonly target: Fields,
    private readonly key: string,
    private readonly goal: Color,
  ) {}

  begin(): void {
    this.from = Color.from((this.target[this.key] as Color | undefined) ?? Color.WHITE);
  }

  show(part: number): void {
    const { from, goal } = this;
    this.target[this.key] = new Color(
      mix(from.r, goal.r, part),
      mix(from.g, goal.g, part),
      mix(from.b, goal.b, part),
      mix(from.a, goal.a, part),
    );
  }
}

function mix(from: number, to: number, part: number): number {
  return Mathf.clamp(Math.round(from + (to - from) * part), 0, 255);
}
