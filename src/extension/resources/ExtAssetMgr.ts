import type { Asset } from '#engine/assets/Asset';
import { assets } from '#engine/assets/AssetManager';
import { registry } from '#engine/assets/AssetRegistry';
import { extensionOf, joinPath, withoutExtension } from '#engine/assets/paths';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { device, Platform } from '#engine/host/Device';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { answer, type LoadCallback } from './answer';
import { type AssetParser, assetParsers } from './assetParsers';

/** Called after each file of a download of several. */
export type Progress = (finished: number, total: number, item: DownloadItem) => void;

export interface DownloadItem {
  readonly url: string;
  readonly options: DownloadOptions;
}

export interface DownloadOptions {
  /** The caller's own id, handed back with each progress report. */
  readonly myLoadId?: number | string;
}

/** A request for a file of the external folder. */
export interface AssetRequest {
  url: string;
  extResPath?: string;
  /** Type of the parser that converts the file. */
  assetType?: string;
  /** The extension that determines the kind of asset, if the path's own doesn't. */
  ext?: string;
  /** Logical paths of files to load along with it. */
  deps?: string[];
}

/** A request with the logical path of its file. */
type FileRequest = AssetRequest & { readonly extResPath: string };

/** An asset from the external folder, with the marks that the manager sets. */
export type ExternalAsset = Asset & {
  /** The logical path. */
  __extAssetPath?: string;
  /** Whether its parser has converted it. */
  __extParsed?: boolean;
  /** The extension that determined its kind. */
  _native?: string;
};

/** Result of a load of several files. */
export interface ExternalAssets {
  readonly isCompleted: true;
  /** By their logical paths. */
  readonly map: Readonly<Record<string, Asset>>;
}

type Item = string | AssetRequest;
type LoadResult = Asset | ExternalAssets;

const FOLDER = 'ext-res';
/** Seconds that loads wait for the version map. After that they try the files' logical names. */
const MAP_TIMEOUT = 2;
/** Milliseconds after a failed load of the version map in which it isn't requested again. */
const MAP_RETRY_DELAY = 5000;

/**
 * Loads the art that lies outside the bundles, in a folder of plain files. Callers name a file by its logical path;
 * the version map tells under which name it really lies, and which files there are at all.
 */
export class ExtAssetMgr {
  /** From logical to versioned path. */
  _verUrlMap: Readonly<Record<string, string>> = {};
  readonly _handlerMap: Record<string, AssetParser> = {};
  private _root = 'assets';
  private _baseDir = FOLDER;
  private isInit = false;
  /** Settles once the map has loaded, failed or timed out. Settled from the start if none was requested. */
  private mapDone: Promise<unknown> = Promise.resolve();
  private mapFile = '';
  /** Time from which a failed map may be requested again; 0 if it is loaded or loading. */
  private mapRetryAt = 0;

  constructor() {
    for (const parser of assetParsers()) this.registAssetParser(parser);
  }

  /** The first part of every address. */
  get root(): string {
    return this._root;
  }
  set root(value: string | null | undefined) {
    this._root = value ?? this._root;
  }

  /** The folder below `root`. */
  get baseDir(): string {
    return this._baseDir;
  }
  set baseDir(value: string | null | undefined) {
    this._baseDir = value ?? this._baseDir;
  }

  /** Loads the version map; resolves to whether there is one. Only the first call has an effect. */
  init(root?: string, baseDir?: string, versionFile?: string, retries = 0): Promise<boolean> | undefined {
    if (this.isInit) return undefined;
    this.isInit = true;
    const onMiniGameHost = device.platform === Platform.MiniGame;
    const remoteRoot = onMiniGameHost && assets.remoteRoot;
    this.root = root?.trim() ? root : remoteRoot || device.dataPath || 'assets';
    if (onMiniGameHost) this.baseDir = baseDir || 'build-ext-res';
    if (!this.baseDir.trim()) this.baseDir = FOLDER;
    this.mapFile = versionFile || 'version.json';
    return this.requestMap(retries);
  }

  /** Calls back with the asset if a single file was requested, else with a record of all assets. */
  load(
    paths: Item | Item[],
    callback: LoadCallback<LoadResult>,
    onProgress?: Progress,
    options?: DownloadOptions,
  ): void {
    if (this.mapRetryAt && clock.now() >= this.mapRetryAt) this.requestMap(0);
    const requests = this.resolve(Array.isArray(paths) ? paths : [paths]);
    // Waits for the map, because a file may be stored under another name than its logical one.
    answer(
      this.mapDone.then(() => this.loadAll(requests, onProgress, options)),
      callback,
    );
  }

  get(path: string): ExternalAsset | undefined {
    return registry.get(path);
  }

  /** Whether the external folder has the file. */
  has(path: string): boolean {
    return Object.hasOwn(this._verUrlMap, path);
  }

  /** Loads the stand-in of a model, given without extension. Resolves to null if the folder has the model's files. */
  async loadStandInModel(path: string): Promise<SkeletonAsset | null> {
    await this.mapDone;
    if (this.has(`${path}.json`) || !assets.hasStandIns) return null;
    return assets.loadStandIn(path, SkeletonAsset);
  }

  cache(path: string, asset: ExternalAsset): void {
    asset.__extAssetPath = path;
    if (registry.get(path)) LogMgr.logWarning('+++++外部资源管理器重复缓存图片', path);
    registry.add(path, asset);
  }

  unCache(path: string): void {
    registry.remove(path);
  }

  release(paths: string | string[]): void {
    for (const path of Array.isArray(paths) ? paths : [paths]) registry.get(path)?.destroy();
  }

  releaseAsset(asset: ExternalAsset): void {
    if (asset.__extAssetPath) this.release(asset.__extAssetPath);
    else asset.destroy();
  }

  registAssetParser(parser: AssetParser): void {
    const { type } = parser;
    if (type && !this._handlerMap[type]) {
      parser.extAssetMgr = this;
      parser.onRegist?.();
      this._handlerMap[type] = parser;
      return;
    }
    const reason = type ? ',处理器已经存在' : '';
    LogMgr.logWarning(`[ext-loader]解析处理器注册失败:: type:${type}${reason}`);
  }

  private requestMap(retries: number): Promise<boolean> {
    this.mapRetryAt = 0;
    const loading = this.loadMap(this.mapFile, retries);
    this.mapDone = Promise.race([
      loading,
      new Promise((done) => clock.after(MAP_TIMEOUT, () => done(false))),
    ]);
    return loading;
  }

  private async loadMap(file: string, retries: number): Promise<boolean> {
    try {
      const map = await assets.downloader.loadList(this.urlOf(file), retries);
      this._verUrlMap = (map ?? {}) as Record<string, string>;
      return true;
    } catch (error) {
      LogMgr.log('The external folder has no version map', error);
      this.mapRetryAt = clock.now() + MAP_RETRY_DELAY;
      return false;
    }
  }

  private urlOf(path: string): string {
    return joinPath(this.root, this.baseDir, this.has(path) ? this._verUrlMap[path] : path);
  }

  /** Empties the list and returns a request for each file that its items stand for. */
  private resolve(items: Item[]): FileRequest[] {
    const requests: AssetRequest[] = [];
    for (let item = items.pop(); item !== undefined; item = items.pop()) {
      const request = typeof item === 'string' ? { url: item } : item;
      requests.push(...(extensionOf(request.url) ? [request] : this.filesOf(request)));
      for (const url of request.deps ?? []) items.push({ url });
    }
    return requests.map((request) => ({ ...request, extResPath: request.url }));
  }

  private filesOf(request: AssetRequest): AssetRequest[] {
    const parser = request.assetType ? this._handlerMap[request.assetType] : undefined;
    const files = parser?.getDepReqs?.(request) ?? [];
    if (!parser) LogMgr.logWarning(`路径没后缀，又没处理器获取引用:${request.url}`);
    else if (!files.length) LogMgr.logWarning(`路径没后缀，获取引用为空:${request.url}`);
    return files;
  }

  private async loadAll(
    requests: FileRequest[],
    onProgress?: Progress,
    options: DownloadOptions = {},
  ): Promise<LoadResult> {
    if (!requests.length) throw new Error('No external file is named');
    const unloaded = requests.filter(({ extResPath }) => !this.get(extResPath));
    const missing = unloaded.filter(({ extResPath }) => !this.has(extResPath) && hasStandIn(extResPath));
    const files = unloaded.filter((request) => !missing.includes(request));
    let finished = 0;
    await Promise.all([
      ...files.map(async (request) => {
        const url = this.urlOf(request.extResPath);
        await this.loadFile(url, request);
        onProgress?.(++finished, files.length, { url, options });
      }),
      ...missing.map(({ extResPath }) => this.makeStandIn(extResPath)),
    ]);
    const found = requests.map((request) => this.parsed(request));
    if (found.length === 1) return found[0];
    return {
      isCompleted: true,
      map: Object.fromEntries(found.map((asset, i) => [requests[i].extResPath, asset])),
    };
  }

  private async loadFile(url: string, { extResPath: key, ext, assetType }: FileRequest): Promise<void> {
    const extension = ext || extensionOf(key);
    const asset: ExternalAsset = await assets.loadRemote(url, { ext: extension, key });
    asset.__extAssetPath = key;
    asset._native = extension;
    // Another load of the same file may have converted it already.
    if (assetType) asset.__extParsed ??= false;
  }

  private async makeStandIn(path: string): Promise<void> {
    const asset: ExternalAsset = await assets.loadStandIn(withoutExtension(path), TextureAsset);
    asset.__extAssetPath = path;
  }

  private parsed({ extResPath: path, assetType }: FileRequest): Asset {
    const asset = this.get(path);
    if (!asset) throw new Error(`"${path}" was released while it was on its way`);
    if (!assetType || asset.__extParsed !== false) return asset;
    const turned: ExternalAsset = this._handlerMap[assetType]?.parse(path, asset) ?? asset;
    turned.__extParsed = true;
    if (turned !== asset) registry.add(path, turned);
    return turned;
  }
}

/** Only pictures have stand-ins. Other files are requested even if the map doesn't list them. */
function hasStandIn(path: string): boolean {
  return assets.hasStandIns && extensionOf(path) === '.png';
}

export const extAssetMgr = new ExtAssetMgr();

// Scripts of the host page access the manager under this name.
const host = globalThis as { quillet?: { extAssetMgr?: ExtAssetMgr } };
host.quillet ??= {};
host.quillet.extAssetMgr = extAssetMgr;
