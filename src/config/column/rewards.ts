import { List } from '#runtime/List';
import type { Triple } from './columns';

/** One reward or cost, as the file holds it. */
export interface RewardRecord {
  readonly type: number;
  readonly code: number;
  readonly num: number;
}

/** Value of a reward column where entities aren't shown, as on the server. */
class PlainRewards {
  constructor(readonly entites: List<RewardRecord>) {}

  get length(): number {
    return this.entites.length;
  }
}

/** What a reward or cost column holds, in the form in which things are given, counted and paid. */
export const amountsOf = (column: Rewards | undefined): Triple[] =>
  Array.from(column?.entites ?? [], ({ type, code, num }) => [type, code, num]);

/**
 * Type of the values of reward columns. The caller of `setRewardMaker` declares it:
 * `declare module '#config/column/rewards' { interface RewardColumn { list: RewardList } }`
 */
export interface RewardColumn {}
export type Rewards = RewardColumn extends { list: infer T } ? T : PlainRewards;

type RewardMaker = (records: List<RewardRecord>) => Rewards;

const makePlain = (records: List<RewardRecord>) => new PlainRewards(records) as Rewards;
let make: RewardMaker = makePlain;

/** Sets the function that makes the values of reward columns; by default `PlainRewards`. */
export function setRewardMaker(maker: RewardMaker = makePlain): void {
  make = maker;
}

/** A cell that hasn't been accessed yet: its range of the table's numbers, three for each reward. */
export class UnreadRewards {
  constructor(
    private readonly numbers: readonly number[],
    private readonly start: number,
    private readonly end: number,
  ) {}

  read(): Rewards {
    const { numbers, end } = this;
    const records = new List<RewardRecord>();
    for (let i = this.start; i < end; i += 3) {
      records.add({ type: numbers[i], code: numbers[i + 1], num: numbers[i + 2] });
    }
    return make(records);
  }
}
