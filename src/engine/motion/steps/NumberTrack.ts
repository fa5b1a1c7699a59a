import type { Fields, Track } from './Track';

export class NumberTrack implements Track {
  private from = 0;
  private to = 0;

  constructor(
    private readonly target: Fields,
    private readonly key: string,
    private readonly goal: number,
    private readonly relative: boolean,
  ) {}

  begin(): void {
    this.from = Number(this.target[this.key] ?? 0);
    this.to = this.relative ? this.from + this.goal : this.goal;
  }

  show(part: number): void {
    // At the end it sets the goal itself, which the sum may miss by a rounding error.
    this.target[this.key] = part === 1 ? this.to : this.from + (this.to - this.from) * part;
  }
}
