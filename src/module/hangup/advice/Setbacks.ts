import { Listener } from '#runtime/Listener';
import { type Advice, advices } from './advice';

/** Number of defeats from one piece of advice to the next. */
const ADVICE_INTERVAL = 3;

export enum SetbackEvent {
  /** The current advice has changed or ended. */
  Advice = 1,
}

/** Counts defeats since the last new stage, and chooses advice for the player after some of them. */
export class Setbacks extends Listener<{ [SetbackEvent.Advice]: [] }> {
  /** Number of defeats since the last new stage. */
  count = 0;
  /** Current advice, until the player has followed it or had time to read it. */
  advice: Advice | undefined;
  /** The highest stage that was passed. */
  private highestStage = 0;
  /** Advice that was already given, the latest last. */
  private given: Advice[] = [];

  constructor(private readonly choice: readonly Advice[] = advices) {
    super();
  }

  add(): void {
    const isDue = this.count % ADVICE_INTERVAL === 0;
    this.count++;
    if (!isDue) return;
    // Urgent advice comes first, then what was given the longest time ago.
    const urgency = (advice: Advice) => (advice.isUrgent?.() ? -1 : this.given.indexOf(advice) + 1);
    const candidates = this.choice.map((advice) => ({ advice, urgency: urgency(advice) }));
    const next = candidates
      .sort((a, b) => a.urgency - b.urgency)
      .find(({ advice }) => advice.words() !== undefined)?.advice;
    if (next) this.given = [...this.given.filter((other) => other !== next), next];
    this.setAdvice(next);
  }

  /** Starts counting anew if the team has passed a new stage. */
  follow(record: number): void {
    if (record <= this.highestStage) return;
    this.highestStage = record;
    this.count = 0;
    this.forget();
  }

  forget(): void {
    if (this.advice) this.setAdvice(undefined);
  }

  clear(): void {
    Object.assign(this, { count: 0, advice: undefined, highestStage: 0, given: [] });
  }

  private setAdvice(advice: Advice | undefined): void {
    this.advice = advice;
    this.dispatchEvent(SetbackEvent.Advice);
  }
}
