import { Listener } from '#runtime/Listener';
import { type Advice, advices } from './advice';

/** Only each so many-th defeat is worth a word. */
const QUIET = 3;

export enum SetbackEvent {
  /** There is other advice, or none any more. */
  Advice = 1,
}

/** Defeats since the last new stage. The first one brings some advice, and then every now and then another. */
export class Setbacks extends Listener<{ [SetbackEvent.Advice]: [] }> {
  /** How many there were. */
  count = 0;
  /** What would help now, until it has been followed or seen. */
  advice: Advice | undefined;
  /** The last stage that was ever passed. */
  private best = 0;
  /** The latest one last, so that each gets its turn. */
  private given: Advice[] = [];

  constructor(private readonly choice: readonly Advice[] = advices) {
    super();
  }

  add(): void {
    const isDue = this.count % QUIET === 0;
    this.count++;
    if (!isDue) return;
    // All get their turn, but what helps so much comes first each time.
    const urgency = (advice: Advice) => (advice.isUrgent?.() ? -1 : this.given.indexOf(advice) + 1);
    const inTurn = this.choice.map((advice) => ({ advice, urgency: urgency(advice) }));
    const next = inTurn
      .sort((a, b) => a.urgency - b.urgency)
      .find(({ advice }) => advice.words() !== undefined)?.advice;
    if (next) this.given = [...this.given.filter((other) => other !== next), next];
    this.tell(next);
  }

  /** The team has come so far. */
  follow(record: number): void {
    if (record <= this.best) return;
    this.best = record;
    this.count = 0;
    this.forget();
  }

  forget(): void {
    if (this.advice) this.tell(undefined);
  }

  clear(): void {
    Object.assign(this, { count: 0, advice: undefined, best: 0, given: [] });
  }

  private tell(advice: Advice | undefined): void {
    this.advice = advice;
    this.dispatchEvent(SetbackEvent.Advice);
  }
}
