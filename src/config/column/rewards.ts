import { List } from '#runtime/List';

/** One reward or cost, as the file holds it. */
export interface RewardRecord {
  readonly type: number;
  readonly code: number;
  readonly num: number;
}

/** What a reward column gives where nobody knows how entities are shown, as on the server. */
export class PlainRewards {
  constructor(readonly entites: List<RewardRecord>) {}

  get length(): number {
    return this.entites.length;
  }
}

/**
 * The class that reward columns give, told by whoever calls `setRewardMaker`:
 * `declare module '#config/column/rewards' { interface RewardColumn { list: RewardList } }`
 */
export interface RewardColumn {}
export type Rewards = RewardColumn extends { list: infer T } ? T : PlainRewards;

type RewardMaker = (records: List<RewardRecord>) => Rewards;

const makePlain = (records: List<RewardRecord>) => new PlainRewards(records) as Rewards;
let make: RewardMaker = makePlain;

/** Hands in what makes the list of a reward column. Without a maker there are plain lists. */
export function setRewardMaker(maker: RewardMaker = makePlain): void {
  make = maker;
}

/** Rewards that nobody has asked for yet: type, code and amount of each, among those of the whole table. */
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
