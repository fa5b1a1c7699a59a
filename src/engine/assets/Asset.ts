import { registry } from './AssetRegistry';

/** Something that was loaded or made. It is released when the last reference to it is dropped. */
export abstract class Asset {
  name = '';
  /** Its key in the registry. */
  _uuid = '';
  private references = 0;
  private readonly dependencies: Asset[] = [];

  get refCount(): number {
    return this.references;
  }

  /** Keys of the assets to which this one holds a reference. */
  get _extDepRes(): readonly string[] {
    return this.dependencies.map(({ _uuid }) => _uuid);
  }

  addRef(): this {
    this.references++;
    return this;
  }

  decRef(): this {
    if (this.references > 0 && --this.references === 0) this.destroy();
    return this;
  }

  /** Takes over a reference to each of the others, and drops it when this one is released. */
  keep(...others: Asset[]): this {
    this.dependencies.push(...others);
    return this;
  }

  /** Leaves the registry and frees memory on the device, even if references remain. */
  destroy(): void {
    if (registry.get(this._uuid) === this) registry.remove(this._uuid);
    for (const other of this.dependencies.splice(0)) other.decRef();
    this.free();
  }

  /** Frees memory on the device. The asset must stay usable, as something may still show it. */
  protected free(): void {}
}

/** The class of an asset, by which callers say what they want to load. */
export type AssetClass<T extends Asset = Asset> = abstract new (...values: never[]) => T;
