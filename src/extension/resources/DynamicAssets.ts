import type { Asset } from '#engine/assets/Asset';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { PoolMgr } from '#runtime/PoolMgr';
import { DynamicAsset } from './DynamicAsset';

/** Loaded assets, oldest first, with a reference held on each. An asset without other references is released later. */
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
      // The new asset has replaced the old one in the registry. The old one lives on while others hold references.
      known.asset?.decRef();
      known.asset = asset;
      return;
    }
    const entry = PoolMgr.impl(DynamicAsset);
    entry.init(asset._uuid, this.cacheTime);
    entry.asset = asset;
    this.entries.add(entry.key, entry);
  }

  /** Records a use of the asset, which extends its stay. */
  touch(asset: Asset): void {
    this.entries.get(asset._uuid)?.updateTimeStamp();
  }

  /** Releases an asset at once if there are no other references to it. */
  release(asset: Asset): void {
    const entry = this.entries.get(asset._uuid);
    if (entry?.asset === asset && asset.refCount === 1) this.drop(entry);
  }

  /** Releases assets without other references: those unused for their cache time, or all if `atOnce` is true. */
  collect(atOnce = false): void {
    const now = clock.now();
    // Newest first, so that a frame is released before the texture that it references.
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
