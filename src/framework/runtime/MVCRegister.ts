import type { BaseModule } from './BaseModule';
import type { Maker } from './ClassUtils';
import { ModuleMgr } from './ModuleMgr';

/** Class decorator: the module takes part in the life of the game, and `Ins` is the instance that does. */
export function MVCRegister(type: Maker<BaseModule>): void {
  ModuleMgr.register(type);
}
