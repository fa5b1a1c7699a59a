import type { Maker } from './ClassUtils';
import { ModuleMgr, type Store } from './ModuleMgr';

/** Class decorator: the module takes part in the life of the game, and `Ins` is the instance that does. */
export function MVCRegister(type: Maker<Store>): void {
  ModuleMgr.register(type);
}
