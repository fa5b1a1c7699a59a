import type { Triple } from '#config/column/columns';
import { type Costs, canPay, type Holding } from '#rules/growth/costs';
import { atStage } from '#rules/growth/stageShares';

/** What somebody has, whatever it is. */
export class Wallet {
  private readonly counts = new Map<string, number>();

  /** `stage`: the best that he has passed, by which presents are measured. */
  constructor(private readonly stage: () => number = () => 0) {}

  readonly held: Holding = (type, code) => this.counts.get(`${type}_${code}`) ?? 0;

  add(things: Iterable<Triple>): void {
    for (const thing of things) {
      const [type, code, num] = atStage(thing, this.stage());
      this.counts.set(`${type}_${code}`, this.held(type, code) + num);
    }
  }

  /** Takes all or nothing. What has no price isn't for sale. */
  pay(costs: Costs): boolean {
    if (!costs.length || !canPay(costs, this.held)) return false;
    this.add(costs.map(([type, code, num]): Triple => [type, code, -num]));
    return true;
  }

  /** Takes all that there is of a thing, and answers how much it was. */
  takeAll(type: number, code: number): number {
    const num = this.held(type, code);
    this.add([[type, code, -num]]);
    return num;
  }
}
