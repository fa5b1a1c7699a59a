import type { Asset, AssetClass } from '#engine/assets/Asset';
import type { LoadCallback } from './answer';
import { ResourceManager } from './ResourceManager';

/**
 * Holds the one asset that a widget, a sound or a screen uses at a time: loads it, keeps a reference to it, and releases
 * it. The results of stopped loads are ignored.
 */
export class AssetSlot<T extends Asset> {
  private held: T | undefined;
  /** The running load. */
  private current: { id: number } | undefined;

  get asset(): T | undefined {
    return this.held;
  }

  /** False inside the callback of a load. */
  get isLoading(): boolean {
    return this.current !== undefined;
  }

  /** Stops a running load and starts another. The present asset stays until the new one has loaded. */
  load(path: string, type: AssetClass<T>, done: LoadCallback<T>): void {
    this.fill((callback) => ResourceManager.sInstance.load(path, type, callback), done);
  }

  /** Like `load`, for other ways of loading. `start` returns the load's id if the resource manager can stop it. */
  fill(start: (callback: LoadCallback<T>) => number | undefined, done: LoadCallback<T>): void {
    this.stop();
    const load = { id: 0 };
    this.current = load;
    const callback: LoadCallback<T> = (error, asset) => {
      if (this.current !== load) return;
      this.current = undefined;
      if (asset) this.hold(asset);
      done(error, asset);
    };
    load.id = start(callback) ?? 0;
  }

  /** Replaces the asset by one that is loaded already. */
  hold(asset: T | undefined): void {
    const old = this.held;
    if (asset === old) return;
    this.held = asset;
    ResourceManager.sInstance.cacheAsset(asset);
    ResourceManager.sInstance.uncacheAsset(old);
  }

  /** Stops a running load. The present asset stays. */
  stop(): void {
    if (this.current) ResourceManager.sInstance.stopLoad(this.current.id);
    this.current = undefined;
  }

  /** Stops a running load and releases the asset. */
  clear(): void {
    this.stop();
    this.hold(undefined);
  }
}
