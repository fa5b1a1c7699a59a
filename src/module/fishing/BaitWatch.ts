import { ItemLO } from '#config/table/items';
import { BagModule } from '#module/bag/BagModule';
import { ItemType } from '#proxy/proto/PropProto';
import { Hearing } from '#runtime/Hearing';

const baits = () =>
  ItemLO.store
    .getValues()
    .filter(({ type }) => type === ItemType.EPropTypeFishBait)
    .map(({ id }) => id);

/** Reports when the amount of a bait in the bag changes. The bag's first filling after a login isn't reported. */
export class BaitWatch {
  private readonly amounts = new Map<number, number>();
  private readonly hearing = new Hearing(this);

  constructor(private readonly tell: (bait: number, isMore: boolean) => void) {}

  begin(): void {
    for (const bait of baits()) this.hearing.hear(BagModule.Ins.counts, bait, this.onChange);
  }

  /** Takes the current amounts as the starting point. Until then changes aren't reported. */
  count(): void {
    for (const bait of baits()) this.amounts.set(bait, BagModule.Ins.getItemNumByID(bait));
  }

  end(): void {
    this.hearing.end();
    this.amounts.clear();
  }

  private onChange(bait: number): void {
    const before = this.amounts.get(bait);
    if (before === undefined) return;
    const now = BagModule.Ins.getItemNumByID(bait);
    this.amounts.set(bait, now);
    this.tell(bait, now > before);
  }
}
