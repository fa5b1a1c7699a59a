import { ItemLO } from '#config/table/items';
import { BagModule } from '#module/bag/BagModule';
import { ItemType } from '#proxy/proto/PropProto';

const baits = () =>
  ItemLO.store
    .getValues()
    .filter(({ type }) => type === ItemType.EPropTypeFishBait)
    .map(({ id }) => id);

/** Notices when the bag holds more bait, or less. After a reconnect it is filled anew: what he had is no news. */
export class BaitWatch {
  private readonly known = new Map<number, number>();

  constructor(private readonly tell: (bait: number, isMore: boolean) => void) {}

  begin(): void {
    for (const bait of baits()) BagModule.Ins.addItemListen(bait, this.onChange, this);
  }

  /** The bag is filled by now. */
  count(): void {
    for (const bait of baits()) this.known.set(bait, BagModule.Ins.getItemNumByID(bait));
  }

  end(): void {
    for (const bait of baits()) BagModule.Ins.removeItemListen(bait, this.onChange, this);
    this.known.clear();
  }

  private onChange(_: unknown, [code]: unknown[]): void {
    const bait = Number(code);
    const before = this.known.get(bait);
    if (before === undefined) return;
    const now = BagModule.Ins.getItemNumByID(bait);
    this.known.set(bait, now);
    this.tell(bait, now > before);
  }
}
