import type { EntityRecord } from '#framework/service/entity/EntityTypes';

export type OwnedThing = EntityRecord & { num: number };

type Stock = Iterable<readonly [key: string, thing: OwnedThing]>;

/**
 * Stores add functions that list what the player owns there; undefined until the server has sent it. Each thing has a key
 * that stays. Money isn't listed, as it also changes all the time for other reasons than rewards.
 */
export const stocks: (() => Stock | undefined)[] = [];
