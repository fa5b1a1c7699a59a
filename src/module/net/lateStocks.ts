import type { EntityRecord } from '#framework/service/entity/EntityTypes';

export type OwnedThing = EntityRecord & { num: number };

/** Stores that may be loaded late add functions that list what the player owns there. Each thing has a key that stays. */
export const lateStocks: (() => Iterable<readonly [key: string, thing: OwnedThing]>)[] = [];
