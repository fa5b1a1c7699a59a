import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { WalletModule } from '#framework/service/WalletModule';
import { EntityType } from '#proxy/proto/CommonProto';

export type OwnedThing = EntityRecord & { num: number };

type Stock = Iterable<readonly [key: string, thing: OwnedThing]>;

function purse(): Stock | undefined {
  const amounts = [...WalletModule.Ins.all];
  const type = EntityType.EEntityTypeMoney;
  return amounts.length ? amounts.map(([code, num]) => [`money ${code}`, { type, code, num }]) : undefined;
}

/**
 * Stores add functions that list what the player owns there; undefined until the server has sent it. Each thing has a key
 * that stays.
 */
export const stocks: (() => Stock | undefined)[] = [purse];
