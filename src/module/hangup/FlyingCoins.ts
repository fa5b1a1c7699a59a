import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';

/**
 * Coins of won rounds, whose animation may end before or after the server's reply. The counter shows them after both,
 * with the amount that the server has paid.
 */
export class FlyingCoins {
  private paid = 0;
  /** Whether the coins have landed and the server's reply is still missing. */
  private isDue = false;

  constructor(private readonly show: (coins: number) => void) {}

  pay(reward: SClientReward_GameDef_S2C | undefined): void {
    for (const { code, num } of reward?.money ?? []) {
      if (code === Currency.EPropertyTypeGold) this.paid += num;
    }
    if (this.isDue) this.land(false);
  }

  /** The animation has reached the counter. `isUnconfirmed`: the server's reply is still missing. */
  land(isUnconfirmed: boolean): void {
    this.isDue = isUnconfirmed;
    if (isUnconfirmed || !this.paid) return;
    const { paid } = this;
    this.paid = 0;
    this.show(paid);
  }

  clear(): void {
    this.paid = 0;
    this.isDue = false;
  }
}
