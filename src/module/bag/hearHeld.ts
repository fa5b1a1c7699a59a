import { WalletModule } from '#framework/service/WalletModule';
import { Currency } from '#proxy/proto/PropertyProto';
import type { Hearing } from '#runtime/Hearing';
import { BagModule, BagModuleEventType } from './BagModule';

/** Calls the handler of a store or screen when the player's items, diamonds or gold change: more may be affordable. */
export function hearHeld({ hearing }: { readonly hearing: Hearing }, handler: () => void): void {
  hearing.hear(BagModule.Ins, BagModuleEventType.Update, handler);
  for (const code of [Currency.EPropertyTypeDiamond, Currency.EPropertyTypeGold])
    hearing.hear(WalletModule.Ins, code, handler);
}
