import type { Asset } from './Asset';

/** Every loaded asset by its key. */
export class AssetRegistry {
  private readonly assets = new Map<string, Asset>();

  get count(): number {
    return this.assets.size;
  }

  get(key: string): Asset | undefined {
    return this.assets.get(key);
  }

  /** Registers an asset under a key. Another asset that had this key lives on outside the registry. */
  add(key: string, asset: Asset): void {
    asset._uuid = key;
    this.assets.set(key, asset);
  }

  remove(key: string): void {
    this.assets.delete(key);
  }

  [Symbol.iterator](): IterableIterator<Asset> {
    return this.assets.values();
  }
}

export const registry = new AssetRegistry();
