import { LogMgr } from '#runtime/LogMgr';
import type { Node } from '../scene/Node';
import type { Asset } from './Asset';
import { registry } from './AssetRegistry';
import type { Decoders } from './Decoders';
import { Downloader, type Fetch, loadCode } from './Downloader';
import type { StandIns } from './StandIns';

/** The import functions of prefabs by the paths of their files, as `import.meta.glob` gives them. */
export type PrefabModules = Readonly<Record<string, () => Promise<unknown>>>;

/** What assets are made with. Each member may be left out. */
export interface Tools {
  /** Art for missing files. Without it, loading a missing file fails. */
  standIns: StandIns;
  /** Folders whose pictures are always generated: their missing files are not logged. */
  drawn: readonly string[];
  prefabs: PrefabModules;
  /** Builds the nodes that the default export of a prefab's module describes. */
  buildPrefab: (spec: never) => Node;
  fetch: Fetch;
  decoders: Decoders;
}

/** Makes assets. Simultaneous requests for the same asset make it once. */
export class Workshop {
  readonly downloader: Downloader;
  readonly standIns: StandIns | undefined;
  /** The import functions of prefabs by their paths, such as "task/prefabs/taskPanel". */
  private readonly prefabs = new Map<string, () => Promise<unknown>>();
  private readonly buildPrefab: (spec: never) => Node;
  private readonly drawn: readonly string[];
  private readonly making = new Map<string, Promise<Asset>>();
  /** Kinds of files for which a missing one was logged. */
  private readonly loggedKinds = new Set<string>();
  private decoders: Decoders | undefined;

  constructor(tools: Partial<Tools> = {}) {
    this.downloader = new Downloader(tools.fetch);
    this.standIns = tools.standIns;
    this.drawn = tools.drawn ?? [];
    this.decoders = tools.decoders;
    this.buildPrefab = tools.buildPrefab ?? missingBuilder;
    for (const [file, load] of Object.entries(tools.prefabs ?? {})) {
      this.prefabs.set(file.replace(/^[./]*(assets\/)?/, '').replace(/\.ts$/, ''), load);
    }
  }

  /** The drawing library comes with the decoders, so they wait until something must be decoded. */
  async getDecoders(): Promise<Decoders> {
    this.decoders ??= (await loadCode(() => import('./webDecoders'))).webDecoders;
    return this.decoders;
  }

  /** The prefabs of a bundle, as if they were files of its manifest. */
  listPrefabs(bundle: string): Record<string, string> {
    const prefabPaths = [...this.prefabs.keys()].filter((path) => path.startsWith(`${bundle}/`));
    return Object.fromEntries(prefabPaths.map((path) => [`${path.slice(bundle.length + 1)}.prefab`, path]));
  }

  async loadPrefab(path: string): Promise<() => Node> {
    const load = this.prefabs.get(path);
    if (!load) throw new Error(`No prefab "${path}"`);
    const { default: spec } = (await load()) as { default?: never };
    if (!spec) throw new Error(`The module of prefab "${path}" exports nothing by default`);
    return () => this.buildPrefab(spec);
  }

  /** The asset under a key of the registry. It is made unless it exists or is being made. */
  async once(key: string, make: () => Promise<Asset>): Promise<Asset> {
    const existing = registry.get(key) ?? this.making.get(key);
    if (existing) return existing;
    const making = make().then((asset) => {
      registry.add(key, asset);
      return asset;
    });
    this.making.set(key, making);
    try {
      return await making;
    } finally {
      this.making.delete(key);
    }
  }

  /** The stand-ins for a missing file. Hundreds may be missing, so only the first of each kind is logged. */
  standInsFor(path: string, kind: keyof StandIns | 'font'): StandIns {
    if (!this.standIns) throw new Error(`No file for "${path}"`);
    const isMissing = !this.drawn.includes(path.slice(0, path.indexOf('/')));
    if (isMissing && !this.loggedKinds.has(kind)) {
      this.loggedKinds.add(kind);
      LogMgr.log(`Stand-ins replace missing files of the kind "${kind}". The first one is`, path);
    }
    return this.standIns;
  }
}

function missingBuilder(): never {
  throw new Error('Prefabs cannot be built without the option "buildPrefab"');
}
