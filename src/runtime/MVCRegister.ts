import type { Maker } from './ClassUtils';
import type { Opening } from './lateStores';
import { ModuleMgr, type Store } from './ModuleMgr';

/** Class decorator: the module takes part in the life of the game, and `Ins` is the instance that does. */
export function MVCRegister(type: Maker<Store>): void {
  ModuleMgr.register(type);
}

/**
 * In its place, for a module that costs nothing until its feature opens, somebody asks for its `Ins`, or a message of
 * these proxies travels: `@OpensWith(Feature.Champion, ChampionProxy)`. Whatever others must find before that, such as
 * its rows in their tables, stands in the feature's `index.ts`.
 */
export function OpensWith(opening: Opening, ...proxies: readonly Maker[]) {
  return (type: Maker<Store>): void => ModuleMgr.registerLate(type, opening, proxies);
}
