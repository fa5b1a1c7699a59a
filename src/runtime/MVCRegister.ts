import type { Maker } from './ClassUtils';
import type { Opening } from './lateStores';
import { ModuleMgr, type Store } from './ModuleMgr';

/** Class decorator: `ModuleMgr` makes the module's `Ins` and calls its hooks. */
export function MVCRegister(type: Maker<Store>): void {
  ModuleMgr.register(type);
}

/**
 * Class decorator in place of `MVCRegister`, for a module that is made only when its feature opens, code uses its
 * `Ins`, or one of these proxies sends or receives a message: `@OpensWith(Feature.Champion, ChampionProxy)`. What
 * other features need before that, such as entries in their tables, belongs in the feature's `index.ts`.
 */
export function OpensWith(opening: Opening, ...proxies: readonly Maker[]) {
  return (type: Maker<Store>): void => ModuleMgr.registerLate(type, opening, proxies);
}
