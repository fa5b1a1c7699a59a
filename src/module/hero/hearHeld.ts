import { WalletModule } from '#framework/service/WalletModule';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { Currency } from '#proxy/proto/PropertyProto';
import type { Hearing } from '#runtime/Hearing';

/** Calls the handler of a store or screen when the player's items or gold change, which upgrades cost. */
export function hearHeld({ hearing }: { readonly hearing: Hearing }, handler: () => void): void {
  hearing.hear(BagModule.Ins, BagModuleEventType.Update, handler);
  hearing.hear(WalletModule.Ins, Currency.EPropertyTypeGold, handler);
}
