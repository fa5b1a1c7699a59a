import { LogMgr } from '#runtime/LogMgr';
import type { Node } from '../scene/Node';
import type { Asset } from './Asset';
import { registry } from './AssetRegistry';
import type { Decoders } from './Decoders';
import { Downloader, type Fetch } from './Downloader';
import type { StandIns } from './StandIns';

/** The modules that hold the prefabs, by the places of their files, as `import.meta.glob` gives them. */
export type PrefabModules = Readonly<Record<string, () => Promise<unknown>>>;

/** All that assets are made with. Each may be left out. */
export interface Tools {
  /** Art for files that aren't there. Without it such a load fails. */
  standIns: StandIns;
  /** Folders whose pictures are always made by rule: nobody misses files there. */
  drawn: readonly string[];
  prefabs: PrefabModules;
  /** Makes the nodes that the default export of a prefab's module tells of. */
  buildPrefab: (spec: never) => Node;
  fetch: Fetch;
  decoders: Decoders;
}

/** Where assets are made. An asset that is wanted several times at once is made once. */
export class Workshop {
  readonly downloader: Downloader;
  readonly standIns: StandIns | undefined;
  /** The import functions of prefabs by their paths, such as "task/prefabs/taskPanel". */
  private readonly prefabs = new Map<string, () => Promise<unknown>>();
  private readonly buildPrefab: (spec: never) => Node;
  private readonly drawn: readonly string[];
  private readonly making = new Map<string, Promise<Asset>>();
  /** Kinds of files of which at least one is missing. */
  private readonly missed = new Set<string>();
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
    this.decoders ??= (await import('./webDecoders')).webDecoders;
    return this.decoders;
  }

  /** The prefabs of a bundle, as if they were files of its manifest. */
  listPrefabs(bundle: string): Record<string, string> {
    const own = [...this.prefabs.keys()].filter((path) => path.startsWith(`${bundle}/`));
    return Object.fromEntries(own.map((path) => [`${path.slice(bundle.length + 1)}.prefab`, path]));
  }

  async loadPrefab(path: string): Promise<() => Node> {
    const load = this.prefabs.get(path);
    if (!load) throw new Error(`No prefab "${path}"`);
    const { default: spec } = (await load()) as { default?: never };
    if (!spec) throw new Error(`The module of prefab "${path}" exports nothing by default`);
    return () => this.buildPrefab(spec);
  }

  /** The asset under a key of the registry, made unless it is there or on its way. */
  async once(key: string, make: () => Promise<Asset>): Promise<Asset> {
    const held = registry.get(key) ?? this.making.get(key);
    if (held) return held;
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

  /** What stands in for a missing file. Hundreds may be missing, so the console names only the first of each kind. */
  standInsFor(path: string, kind: keyof StandIns | 'font'): StandIns {
    if (!this.standIns) throw new Error(`No file for "${path}"`);
    const isMissed = !this.drawn.includes(path.slice(0, path.indexOf('/')));
    if (isMissed && !this.missed.has(kind)) {
      this.missed.add(kind);
      LogMgr.log(`Stand-ins take the place of missing files (${kind}), first of`, path);
    }
    return this.standIns;
  }
}

function missingBuilder(): never {
  throw new Error('Nobody has said how prefabs are built');
}
