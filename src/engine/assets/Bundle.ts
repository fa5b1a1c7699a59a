import type { Asset, AssetClass } from './Asset';
import { type Kind, kinds, type Shelf } from './kinds';
import { joinPath, nameOf } from './paths';
import type { Workshop } from './Workshop';

/** Names of files in the bundle's folder, by their logical paths with extension. */
export type Manifest = Readonly<Record<string, string>>;

/** A group of assets that are addressed by their paths inside it, without extension. */
export class Bundle implements Shelf {
  private readonly files: ReadonlyMap<string, string>;

  constructor(
    readonly name: string,
    readonly workshop: Workshop,
    private readonly folder: string,
    manifest: Manifest = {},
  ) {
    this.files = new Map(Object.entries(manifest));
  }

  /** Whether the bundle has a file for this path and type. Stand-ins don't count. */
  has(path: string, type: AssetClass): boolean {
    return this.extensionOf(path, kindOf(type)) !== undefined;
  }

  /** The key of a path and type in the registry. */
  keyOf(path: string, type: AssetClass): string {
    const kind = kindOf(type);
    const extension = this.extensionOf(path, kind) ?? kind.extensions[0];
    return `${this.name}/${path}${extension}${kind.suffix ?? ''}`;
  }

  async load<T extends Asset>(path: string, type: AssetClass<T>): Promise<T> {
    const kind = kindOf(type);
    const asset = await this.workshop.once(this.keyOf(path, type), async () => {
      const made = await kind.make(this, path, this.extensionOf(path, kind));
      made.name ||= nameOf(path);
      return made;
    });
    return asset as T;
  }

  /** Loads several assets, in the order of their paths; fails if one of them does. Also serves to preload. */
  loadList<T extends Asset>(paths: readonly string[], type: AssetClass<T>): Promise<T[]> {
    return Promise.all(paths.map((path) => this.load(path, type)));
  }

  async read(file: string): Promise<ArrayBuffer> {
    const name = this.files.get(file);
    if (!name) throw new Error(`Bundle "${this.name}" has no file "${file}"`);
    return this.workshop.downloader.load(joinPath(this.folder, name));
  }

  private extensionOf(path: string, kind: Kind): string | undefined {
    return kind.extensions.find((extension) => this.files.has(path + extension));
  }
}

function kindOf(type: AssetClass): Kind {
  const kind = kinds.get(type);
  if (!kind) throw new Error(`Assets of type "${type.name}" can't be loaded`);
  return kind;
}
