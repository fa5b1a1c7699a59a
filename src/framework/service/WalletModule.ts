import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

/** What the player owns of each currency. A currency's code, from 1, is also the event of its change. */
export class WalletModule extends Listener<Record<number, [amount: number]>> {
  static get Ins(): WalletModule {
    return single(WalletModule);
  }

  private amounts = new Map<number, number>();

  /** 0 when none is held. */
  getCurrency(code: number): number {
    return this.amounts.get(code) ?? 0;
  }

  setCurrency(code: number, amount: number): void {
    if (this.getCurrency(code) === amount) return;
    this.amounts.set(code, amount);
    this.dispatchEvent(code, amount);
  }

  /** Takes a whole purse: `money[n]` is currency n + 1. */
  updateForm(purse: { money: ArrayLike<number> }): void {
    for (let index = 0; index < purse.money.length; index++) this.setCurrency(index + 1, purse.money[index]);
  }

  /** When the player leaves. */
  clear(): void {
    this.amounts = new Map();
  }
}
