import type { Maker } from './ClassUtils';
import { single } from './single';

/** Optional hooks of a pooled class. */
interface Pooled {
  /** Called when the instance is new. */
  init?(): void;
  /** Called each time the instance is taken from the pool. */
  impl?(): void;
  /** Called each time the instance is put back. */
  recover?(): void;
}

/** Keeps objects for reuse. */
export class PoolMgr {
  static get Ins(): PoolMgr {
    return single(PoolMgr);
  }

  private readonly pools = new Map<unknown, object[]>();
  private readonly pooled = new WeakSet<object>();

  static impl<T extends object>(type: Maker<T>): T {
    return PoolMgr.Ins.impl(type);
  }

  static recover(object: object): void {
    PoolMgr.Ins.recover(object);
  }

  /** A pooled instance, or a new one. */
  impl<T extends object>(type: Maker<T>): T {
    let object = this.pools.get(type)?.pop() as (T & Pooled) | undefined;
    if (object) this.pooled.delete(object);
    else {
      object = new type() as T & Pooled;
      // An `init` with parameters is left to the caller, who knows the arguments.
      if (object.init?.length === 0) object.init();
    }
    object.impl?.();
    return object;
  }

  /** Takes an object back. One that is in the pool already stays as it is. */
  recover(object: object): void {
    if (this.pooled.has(object)) return;
    // Marked before `recover` runs, which may put back parts of the object that in turn put back the object.
    this.pooled.add(object);
    (object as Pooled).recover?.();
    const pool = this.pools.get(object.constructor);
    if (pool) pool.push(object);
    else this.pools.set(object.constructor, [object]);
  }
}
