import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

/** The player's amounts of all currencies. A currency's code, from 1, is also the event for its change. */
export class WalletModule extends Listener<Record<number, [amount: number]>> {
  static get Ins(): WalletModule {
    return single(WalletModule);
  }

  private amounts = new Map<number, number>();

  /** All amounts, by currency; empty until the server has sent them. */
  get all(): ReadonlyMap<number, number> {
    return this.amounts;
  }

  /** 0 when none is held. */
  getCurrency(code: number): number {
    return this.amounts.get(code) ?? 0;
  }

  setCurrency(code: number, amount: number): void {
    if (this.getCurrency(code) === amount) return;
    this.amounts.set(code, amount);
    this.dispatchEvent(code, amount);
  }

  /** Sets all currencies: `money[n]` is the amount of currency n + 1. */
  updateForm(purse: { money: ArrayLike<number> }): void {
    for (let index = 0; index < purse.money.length; index++) this.setCurrency(index + 1, purse.money[index]);
  }

  /** Called when the player leaves the game. */
  clear(): void {
    this.amounts = new Map();
  }
}
