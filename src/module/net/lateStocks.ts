import type { EntityRecord } from '#framework/service/entity/EntityTypes';

export type OwnedThing = EntityRecord & { num: number };

type Stock = Iterable<readonly [key: string, thing: OwnedThing]>;

/**
 * Stores that may be loaded late add functions that list what the player owns there; undefined until the server has sent
 * it. Each thing has a key that stays.
 */
export const lateStocks: (() => Stock | undefined)[] = [];
