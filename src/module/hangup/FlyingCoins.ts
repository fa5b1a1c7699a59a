import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';

/**
 * The coins of won rounds. The server pays them while they still fly; their counter shows what has been paid, and never
 * anything else.
 */
export class FlyingCoins {
  private paid = 0;
  /** They were there before the server's reply, and count as soon as it comes. */
  private isDue = false;

  constructor(private readonly show: (coins: number) => void) {}

  pay(reward: SClientReward_GameDef_S2C | undefined): void {
    for (const { code, num } of reward?.money ?? []) {
      if (code === Currency.EPropertyTypeGold) this.paid += num;
    }
    if (this.isDue) this.land(false);
  }

  /** They have come to their counter. */
  land(isUnheard: boolean): void {
    this.isDue = isUnheard;
    if (isUnheard || !this.paid) return;
    const { paid } = this;
    this.paid = 0;
    this.show(paid);
  }

  clear(): void {
    this.paid = 0;
    this.isDue = false;
  }
}
