import type { Triple } from '#config/column/columns';
import { type Costs, canPay, type Holding, times } from '#rules/growth/costs';
import { atStage } from '#rules/growth/stageShares';

/** Amounts of all things that a simulated player has: money, items, experience and so on. */
export class Wallet {
  private readonly counts = new Map<string, number>();

  /** `stage`: the highest one passed, on which the size of presents depends. */
  constructor(private readonly stage: () => number = () => 0) {}

  readonly held: Holding = (type, code) => this.counts.get(`${type}_${code}`) ?? 0;

  add(things: Iterable<Triple>): void {
    for (const thing of things) {
      const [type, code, num] = atStage(thing, this.stage());
      this.counts.set(`${type}_${code}`, this.held(type, code) + num);
    }
  }

  /** Pays all costs or none, and returns whether it has. Without any costs a thing isn't for sale. */
  pay(costs: Costs): boolean {
    if (!costs.length || !canPay(costs, this.held)) return false;
    this.add(times(costs, -1));
    return true;
  }

  /** Removes all of a thing, and answers how much there was. */
  takeAll(type: number, code: number): number {
    const num = this.held(type, code);
    this.add([[type, code, -num]]);
    return num;
  }
}
