import type { Maker } from './ClassUtils';
import { single } from './single';

/** What a pooled class may have. */
interface Pooled {
  /** The instance is new. */
  init?(): void;
  /** The instance goes out. */
  impl?(): void;
  /** The instance has come back. */
  recover?(): void;
}

/** Keeps objects that come and go, so that the next one costs nothing. */
export class PoolMgr {
  static get Ins(): PoolMgr {
    return single(PoolMgr);
  }

  private readonly pools = new Map<unknown, object[]>();
  private readonly resting = new WeakSet<object>();

  static impl<T extends object>(type: Maker<T>): T {
    return PoolMgr.Ins.impl(type);
  }

  static recover(object: object): void {
    PoolMgr.Ins.recover(object);
  }

  /** A pooled instance, or a new one. */
  impl<T extends object>(type: Maker<T>): T {
    let object = this.pools.get(type)?.pop() as (T & Pooled) | undefined;
    if (object) this.resting.delete(object);
    else {
      object = new type() as T & Pooled;
      // An `init` that asks for something belongs to whoever has it to give.
      if (object.init?.length === 0) object.init();
    }
    object.impl?.();
    return object;
  }

  /** Takes an object back. One that is in the pool already stays as it is. */
  recover(object: object): void {
    if (this.resting.has(object)) return;
    // First, because an object may give back its parts, and one of them the object.
    this.resting.add(object);
    (object as Pooled).recover?.();
    const pool = this.pools.get(object.constructor);
    if (pool) pool.push(object);
    else this.pools.set(object.constructor, [object]);
  }
}
