import { registry } from './AssetRegistry';

/** Something that was loaded or made. It is released when the last reference to it is dropped. */
export abstract class Asset {
  name = '';
  /** Its key in the registry. */
  _uuid = '';
  private references = 0;
  private readonly kept: Asset[] = [];

  get refCount(): number {
    return this.references;
  }

  /** Keys of the assets to which this one holds a reference. */
  get _extDepRes(): readonly string[] {
    return this.kept.map(({ _uuid }) => _uuid);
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
    this.kept.push(...others);
    return this;
  }

  /** Leaves the registry, whoever still holds it, and frees what the device keeps for it. */
  destroy(): void {
    if (registry.get(this._uuid) === this) registry.remove(this._uuid);
    for (const other of this.kept.splice(0)) other.decRef();
    this.free();
  }

  /** Gives memory back to the device. Whoever shows the asset all the same must not come to harm by it. */
  protected free(): void {}
}

/** Assets are asked for by their class. */
export type AssetClass<T extends Asset = Asset> = abstract new (...values: never[]) => T;
