import { textsIn } from './screen';
import type { Target } from './targets';

/** Number of taps that each problem lists. */
const LISTED_TAPS = 12;
/** Number of taps after which a button is reported that has never done anything. */
const MAX_IDLE_TAPS = 5;
/** What no text should contain: missing values, unfilled places, and countdowns below zero. */
const BROKEN_TEXT = /undefined|NaN|null|Infinity|\[object|\{\d|-\d+\s*([:：秒分时天]|小时)|\d[:：]-\d/;

/** Collects what goes wrong while a player taps. */
export class Report {
  /** Each with the last taps before it. */
  readonly problems: string[] = [];
  private readonly taps: string[] = [];
  private readonly brokenTexts = new Set<string>();
  /** Whether each tap on a button did anything, by the button's name. */
  private readonly effects = new Map<string, boolean[]>();

  constructor(private readonly seed: number) {}

  addTap({ name, text }: Target): void {
    this.taps.push(`${name} "${text}"`);
  }

  addEffect({ name }: Target, didAnything: boolean): void {
    this.effects.set(name, [...(this.effects.get(name) ?? []), didAnything]);
  }

  add(problem: string): void {
    const last = this.taps.slice(-LISTED_TAPS).join(' > ');
    this.problems.push(`${problem}\n  Seed ${this.seed}, tap ${this.taps.length}: ${last}`);
  }

  /** Adds the broken texts on the screen, each only once. */
  addBrokenTexts(): void {
    for (const text of textsIn()) {
      const kind = text.replace(/\d+/g, '0');
      if (!BROKEN_TEXT.test(text) || this.brokenTexts.has(kind)) continue;
      this.brokenTexts.add(kind);
      this.add(`Broken text: ${text}`);
    }
  }

  addIdleButtons(): void {
    for (const [name, effects] of this.effects) {
      if (effects.length >= MAX_IDLE_TAPS && !effects.includes(true)) this.add(`Nothing happens: ${name}`);
    }
  }
}
