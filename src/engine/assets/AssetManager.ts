import type { Asset, AssetClass } from './Asset';
import { Bundle, type Manifest } from './Bundle';
import { type Downloader, MissingFileError } from './Downloader';
import { fromContent } from './fromContent';
import { extensionOf, joinPath } from './paths';
import { type Tools, Workshop } from './Workshop';

/** Name of the bundle that exists from the start. It has no files of its own. */
const MAIN = 'main';

export interface AssetOptions extends Partial<Tools> {
  /** Address of the folder that holds the bundles, one folder each. */
  base?: string;
  /** Address of the root of remote files. */
  remoteRoot?: string;
  /** The files of all bundles, where they are known beforehand: then no bundle has to fetch its own list. */
  manifests?: Readonly<Record<string, Manifest>>;
}

/** Loads bundles by their names, and remote files by their addresses. */
export class AssetManager {
  /** Address of the root of remote files. */
  remoteRoot!: string;
  private base!: string;
  private manifests: AssetOptions['manifests'];
  private workshop!: Workshop;
  private bundles!: Map<string, Bundle>;
  private loading!: Map<string, Promise<Bundle>>;

  constructor() {
    this.start();
  }

  /** Whether stand-ins replace missing art. */
  get hasStandIns(): boolean {
    return this.workshop.standIns !== undefined;
  }

  get downloader(): Downloader {
    return this.workshop.downloader;
  }

  /** Sets where files come from and what turns them into assets. To be called before anything loads. */
  start({ base = 'assets', remoteRoot = base, manifests, ...tools }: AssetOptions = {}): void {
    this.base = base;
    this.manifests = manifests;
    this.remoteRoot = remoteRoot;
    this.workshop = new Workshop(tools);
    this.loading = new Map();
    this.bundles = new Map([[MAIN, this.makeBundle(MAIN)]]);
  }

  /** The bundle, if it is loaded or its list of files is known beforehand. */
  getBundle(name: string): Bundle | undefined {
    const existing = this.bundles.get(name);
    if (existing || !this.manifests) return existing;
    const bundle = this.makeBundle(name, this.manifests[name]);
    this.bundles.set(name, bundle);
    return bundle;
  }

  async loadBundle(name: string): Promise<Bundle> {
    const existing = this.getBundle(name) ?? this.loading.get(name);
    if (existing) return existing;
    const loading = this.openBundle(name);
    this.loading.set(name, loading);
    try {
      return await loading;
    } finally {
      this.loading.delete(name);
    }
  }

  /**
   * Loads a file from any address. `ext` decides what kind of asset it becomes, and `key` is its key in the registry; by
   * default the address is both.
   */
  async loadRemote(url: string, { ext, key = url }: { ext?: string; key?: string } = {}): Promise<Asset> {
    const { workshop } = this;
    const extension = ext || extensionOf(url.replace(/[?#].*$/, ''));
    return workshop.once(key, async () =>
      fromContent(workshop, extension, await workshop.downloader.load(url)),
    );
  }

  /** The stand-in for a missing file outside the bundles. The path has no extension. */
  loadStandIn<T extends Asset>(path: string, type: AssetClass<T>): Promise<T> {
    const [folder, ...rest] = path.split('/');
    return new Bundle(folder, this.workshop, '').load(rest.join('/'), type);
  }

  /** Downloads pictures that will soon be needed. To be called when nothing else loads. */
  fetchAhead(): void {
    this.workshop.standIns?.fetchAhead?.().catch(() => {});
  }

  private async openBundle(name: string): Promise<Bundle> {
    const { workshop, bundles } = this;
    let manifest: Manifest | undefined;
    try {
      const address = joinPath(this.base, name, 'manifest.json');
      manifest = (await workshop.downloader.loadList(address)) as Manifest;
    } catch (error) {
      // A bundle may have no files at all.
      if (!(error instanceof MissingFileError)) throw error;
    }
    const bundle = this.makeBundle(name, manifest);
    bundles.set(name, bundle);
    return bundle;
  }

  private makeBundle(name: string, manifest?: Manifest): Bundle {
    const { workshop, base } = this;
    return new Bundle(name, workshop, joinPath(base, name), { ...workshop.listPrefabs(name), ...manifest });
  }
}

export const assets = new AssetManager();
