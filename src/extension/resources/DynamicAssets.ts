import type { Asset } from '#engine/assets/Asset';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { PoolMgr } from '#runtime/PoolMgr';
import { DynamicAsset } from './DynamicAsset';

/** What loads have delivered, the oldest first. It holds one reference to each asset, until nobody else does. */
export class DynamicAssets {
  /** Milliseconds that an asset stays after its last use. */
  cacheTime = 3000;
  private readonly entries = new Dictionary<string, DynamicAsset>();

  get assets(): Asset[] {
    return this.entries.getValues().flatMap(({ asset }) => asset ?? []);
  }

  add(asset: Asset): void {
    const known = this.entries.get(asset._uuid);
    if (known?.asset === asset) return;
    asset.addRef();
    if (known) {
      // It has taken the other one's place in the registry. That one stays as long as its own holders need it.
      known.asset?.decRef();
      known.asset = asset;
      return;
    }
    const entry = PoolMgr.impl(DynamicAsset);
    entry.init(asset._uuid, this.cacheTime);
    entry.asset = asset;
    this.entries.add(entry.key, entry);
  }

  /** The asset was taken up or put down just now. */
  touch(asset: Asset): void {
    this.entries.get(asset._uuid)?.updateTimeStamp();
  }

  /** Lets go of an asset at once when nobody else holds it. */
  release(asset: Asset): void {
    const entry = this.entries.get(asset._uuid);
    if (entry?.asset === asset && asset.refCount === 1) this.drop(entry);
  }

  /** Lets go of what nobody has used for long enough, or of all that nobody uses. */
  collect(atOnce = false): void {
    const now = clock.now();
    // The newest first: a frame goes before the texture that it holds.
    for (const entry of this.entries.getValues().reverse()) {
      if (entry.asset?.refCount !== 1) continue;
      if (atOnce || now - entry.lastUseTimeStamp > entry.cacheTiem) this.drop(entry);
    }
  }

  private drop(entry: DynamicAsset): void {
    this.entries.remove(entry.key);
    entry.asset?.decRef();
    PoolMgr.recover(entry);
  }
}
