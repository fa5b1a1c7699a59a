import { Asset, type AssetClass } from '#engine/assets/Asset';
import { assets } from '#engine/assets/AssetManager';
import { registry } from '#engine/assets/AssetRegistry';
import type { Bundle } from '#engine/assets/Bundle';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { extensionOf, withoutExtension } from '#engine/assets/paths';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { FRAME_SUFFIX, SpriteFrame } from '#engine/assets/SpriteFrame';
import { TextAsset } from '#engine/assets/TextAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { single } from '#runtime/single';
import { answer, type LoadCallback } from './answer';
import { BaseProfiler, type MemoryInfo } from './BaseProfiler';
import { DynamicAssets } from './DynamicAssets';
import { extAssetMgr } from './ExtAssetMgr';
import { assetMemory, inMegabytes, sumMemory } from './memory';
import { type ResourceEvents, ResourceEventType } from './ResourceEventType';
import { type LoadTask, ResourceLoader } from './ResourceLoader';
import { ResourceLoadPriority } from './ResourceLoadPriority';

/** A resource path, taken apart. External paths have no bundle. */
export interface ResPath {
  bundleName: string;
  /** Without the extension. */
  resPath: string;
  /** With its dot, or empty. */
  ext: string;
}

/** Prefixes of the paths in the external folder. The last one is part of a file name. */
const EXTERNAL = /^(ext_ui\/|shuzhi\/|heroBust\/|fashion\/|model\/|model_bs\/|fairylandHero\/|userProto)/;

/** Each type of external asset has one file extension. */
const EXTERNAL_EXTENSIONS = new Map<AssetClass, string>([
  [SpriteFrame, '.png'],
  [TextureAsset, '.png'],
  [TextAsset, '.atlas'],
  [JsonAsset, '.json'],
]);

const ART_TYPES: ReadonlySet<AssetClass> = new Set<AssetClass>([SpriteFrame, TextureAsset, SkeletonAsset]);

/**
 * Loads, references and releases all assets of the game. A loaded asset stays for a while after its last use, then is
 * released unless something still references it.
 */
export class ResourceManager extends BaseProfiler<ResourceEvents> {
  static readonly ExtDepResKey = '_extDepRes';
  static readonly UuidKey = '_uuid';
  static readonly SpriteFrameSuffix = FRAME_SUFFIX;

  static get sInstance(): ResourceManager {
    return single(ResourceManager);
  }

  readonly loader = new ResourceLoader();
  private readonly dynamicAssets = new DynamicAssets();
  private checkTimer = 0;

  constructor() {
    super();
    // For the console of the host page.
    (globalThis as { _a_r?: () => ResourceManager })._a_r = () => ResourceManager.sInstance;
  }

  get maxRequestCountSimultaneously(): number {
    return this.loader.maxRequestCountSimultaneously;
  }
  set maxRequestCountSimultaneously(count: number) {
    this.loader.maxRequestCountSimultaneously = count;
  }

  /** Sets how long unreferenced assets stay loaded, and the interval at which they are looked for. */
  init(cacheSeconds: number, checkSeconds: number): void {
    this.dynamicAssets.cacheTime = cacheSeconds * 1000;
    clock.cancel(this.checkTimer);
    this.checkTimer = clock.every(checkSeconds, () => this.dynamicAssets.collect());
  }

  /** Loads an asset from a bundle or the external folder. Returns the load's id, or undefined for an invalid path. */
  load<T extends Asset>(
    path: string,
    type: AssetClass<T>,
    callback?: LoadCallback<T>,
    priority?: ResourceLoadPriority,
  ): number | undefined {
    if (typeof path !== 'string') {
      callback?.(new Error(i18n('load 非字符串路径:${0}', path)), null);
      return undefined;
    }
    const { bundleName, resPath } = this.parseResPath(path);
    const run = (done: LoadCallback<T>) => {
      if (bundleName) this.loadInBundle(bundleName, resPath, type, done);
      else this.loadExternal(resPath, type, done);
    };
    return this.schedule<T>(priority, callback, run, { isArt: ART_TYPES.has(type) });
  }

  loadSpriteFrame(
    path: string,
    callback?: LoadCallback<SpriteFrame>,
    priority?: ResourceLoadPriority,
  ): number | undefined {
    return this.load(path, SpriteFrame, callback, priority);
  }

  /** Loads a skeleton from a bundle. Those of the external folder consist of several files, which `GameSpine` loads. */
  loadSpine(
    path: string,
    callback?: LoadCallback<SkeletonAsset>,
    priority?: ResourceLoadPriority,
  ): number | undefined {
    if (!this.isExtRes(path)) return this.load(path, SkeletonAsset, callback, priority);
    callback?.(new Error(i18n('暂不支持外部路径:${0}，请使用gameSpine组件', path)), null);
    return 0;
  }

  /** Loads the stand-in of an external model. Calls back with null if the model has files of its own. */
  loadStandInSpine(path: string, callback: LoadCallback<SkeletonAsset>): number {
    const run = (done: LoadCallback<SkeletonAsset>) =>
      answer(extAssetMgr.loadStandInModel(withoutExtension(path)), this.withWarning(done));
    return this.schedule<SkeletonAsset>(undefined, callback, run, { isArt: true });
  }

  /** Loads several assets of one bundle. */
  loadList<T extends Asset>(
    paths: string[],
    type: AssetClass<T>,
    callback?: LoadCallback<T[]>,
    priority?: ResourceLoadPriority,
  ): number | undefined {
    const refusal = this.refuseList(paths);
    if (refusal) {
      callback?.(new Error(refusal), null);
      return undefined;
    }
    const places = paths.map((path) => this.parseResPath(path));
    return this.schedule<T[]>(priority, callback, (done) =>
      this.withBundle(places[0].bundleName, done, (bundle) =>
        answer(
          bundle.loadList(
            places.map(({ resPath }) => resPath),
            type,
          ),
          this.withWarning(done),
        ),
      ),
    );
  }

  /** Loads a file from any address. The result for ".png" is a sprite frame. */
  loadRemote(
    url: string,
    options: { ext?: string },
    callback?: LoadCallback<Asset>,
    priority?: ResourceLoadPriority,
  ): number | undefined {
    if (typeof url !== 'string') {
      callback?.(new Error(i18n('loadRemote 非字符串路径:${0}', url)), null);
      return undefined;
    }
    const isPicture = options?.ext === '.png';
    return this.schedule<Asset>(
      priority,
      callback,
      (done) => {
        const loading = assets.loadRemote(url, options);
        answer(
          isPicture ? loading.then((asset) => frameOf(asset) ?? asset) : loading,
          this.withWarning(done),
        );
      },
      { isArt: isPicture, isOutside: isPicture },
    );
  }

  /** Loads assets of one bundle ahead of use. They stay loaded until their first use. */
  preload<T extends Asset>(
    paths: string | string[],
    type: AssetClass<T>,
    callback?: LoadCallback<T[]>,
  ): void {
    if (!paths?.length) return;
    const places = [paths].flat().map((path) => this.parseResPath(path));
    const first = places.findIndex(({ bundleName }) => bundleName);
    if (first < 0) return;
    const { bundleName } = places[first];
    const invalid = places.slice(first).find((place) => place.bundleName !== bundleName);
    const done: LoadCallback<T[]> = (error, result) => callback?.(error, result);
    if (invalid) {
      const text = 'preload 暂不支持批量加载不同bundle包资源:${0},${1}';
      done(new Error(i18n(text, invalid.bundleName, bundleName)), null);
      return;
    }
    const wanted = places.slice(first).map(({ resPath }) => resPath);
    this.withBundle(bundleName, done, (bundle) =>
      answer(bundle.loadList(wanted, type), this.withWarning(done)),
    );
  }

  /** Stops a load, whose callback is then not called. One that has ended needs no stop, but may get one. */
  stopLoad(id: number): void {
    this.loader.stopLoadTask(id);
  }

  isLoading(id: number): boolean {
    return this.loader.isTaskLoading(id);
  }

  /** Adds a reference to each asset. */
  cacheAsset(asset: Asset | readonly Asset[] | null | undefined): void {
    for (const each of listOf(asset)) {
      each.addRef();
      this.dynamicAssets.touch(each);
    }
  }

  /** Drops a reference to each asset. */
  uncacheAsset(asset: Asset | readonly Asset[] | null | undefined): void {
    for (const each of listOf(asset)) {
      this.dynamicAssets.touch(each);
      each.decRef();
    }
  }

  /** Keeps an asset loaded for a while after each use. */
  addDynamicAsset(asset: Asset): void {
    this.dynamicAssets.add(asset);
  }

  /** Releases an asset at once if nothing references it. */
  releaseDynamicAsset(asset: Asset): void {
    this.dynamicAssets.release(asset);
  }

  /** Releases all unreferenced assets at once. */
  releaseUnused(): void {
    this.dynamicAssets.collect(true);
  }

  /** The asset of a path if it is loaded. */
  getAsset<T extends Asset>(path: string, type: AssetClass<T>): T | undefined {
    const { bundleName, resPath } = this.parseResPath(path);
    const kind: AssetClass = type;
    let key: string | undefined = resPath;
    if (bundleName) key = assets.getBundle(bundleName)?.keyOf(resPath, type);
    else if (kind === TextureAsset) key += '.png';
    else if (kind === SpriteFrame) key += `.png${FRAME_SUFFIX}`;
    return key ? (registry.get(key) as T | undefined) : undefined;
  }

  /** Whether the path's bundle is loaded and lists the path with this type. */
  hasAssetInBundle(path: string, type: AssetClass): boolean {
    const { bundleName, resPath } = this.parseResPath(path);
    return assets.getBundle(bundleName)?.has(resPath, type) ?? false;
  }

  /** Returns the bundle, and calls back at once, if it is loaded already. */
  loadBundle(name: string, callback?: LoadCallback<Bundle>): Bundle | undefined {
    const bundle = assets.getBundle(name);
    if (bundle) callback?.(null, bundle);
    else answer(assets.loadBundle(name), (error, loaded) => callback?.(error, loaded));
    return bundle;
  }

  /** Whether the path lies in the external folder. */
  isExtRes(path: string): boolean {
    return Boolean(path) && EXTERNAL.test(path);
  }

  parseResPath(path: string): ResPath {
    if (!path) return { bundleName: '', resPath: '', ext: '' };
    const slash = path.indexOf('/');
    let bundleName = '';
    if (!this.isExtRes(path)) bundleName = slash < 0 ? path : path.slice(0, slash);
    const rest = bundleName ? path.slice(bundleName.length + 1) : path;
    return { bundleName, resPath: withoutExtension(rest), ext: extensionOf(rest) };
  }

  getAssetMemory(asset: Asset): number {
    return assetMemory(asset);
  }

  memoryInfo(): MemoryInfo {
    const total = sumMemory(registry, (asset) => asset.refCount <= 0);
    const { assets: cachedAssets } = this.dynamicAssets;
    const dynamic = sumMemory(cachedAssets, (asset) => asset.refCount === 1);
    const tips = i18n(
      '总资源：${0}MB/${1}MB（${2}个） 动态资源：${3}MB/${4}MB（${5}个）',
      inMegabytes(total.some),
      inMegabytes(total.all),
      registry.count,
      inMegabytes(dynamic.some),
      inMegabytes(dynamic.all),
      cachedAssets.length,
    );
    return { size: total.all, tips };
  }

  freeMemory(): number {
    return 0;
  }

  /** Queues a load. `run` starts it and passes its result to `done`. */
  private schedule<T extends Asset | Asset[]>(
    priority: ResourceLoadPriority | undefined,
    callback: LoadCallback<T> | undefined,
    run: (done: LoadCallback<T>) => void,
    traits: Partial<Pick<LoadTask, 'isArt' | 'isOutside'>> = {},
  ): number {
    const task = this.loader.fetchLoadTask();
    Object.assign(task, traits);
    task.priority = priority || ResourceLoadPriority.NORMAL;
    task.run = () =>
      run((error, result) => {
        // Also applies to stopped loads, whose assets would otherwise never be released.
        if (!error) for (const asset of listOf(result)) this.addDynamicAsset(asset);
        try {
          if (this.loader.isTaskValid(task.id)) callback?.(error, result);
        } finally {
          this.loader.onLoadTaskDone(task.id);
        }
      });
    this.loader.scheduleNextTask(task);
    return task.id;
  }

  private loadInBundle<T extends Asset>(
    bundleName: string,
    path: string,
    type: AssetClass<T>,
    done: LoadCallback<T>,
  ): void {
    this.withBundle(bundleName, done, (bundle) =>
      answer(bundle.load(path, type), this.withReport(`${bundleName}/${path}`, done)),
    );
  }

  private loadExternal<T extends Asset>(path: string, type: AssetClass<T>, done: LoadCallback<T>): void {
    const kind: AssetClass = type;
    const file = path + (EXTERNAL_EXTENSIONS.get(kind) ?? '');
    const finish = this.withReport(file, done);
    extAssetMgr.load(file, (error, asset) => {
      const wanted = kind === SpriteFrame ? frameOf(asset) : asset;
      finish(error, wanted as T | null);
    });
  }

  private withBundle(name: string, done: LoadCallback<never>, next: (bundle: Bundle) => void): void {
    const onFailed = this.withWarning(done);
    this.loadBundle(name, (error, bundle) => (bundle ? next(bundle) : onFailed(error, null)));
  }

  private withWarning<T>(done: LoadCallback<T>): LoadCallback<T> {
    return (error, result) => {
      if (error) this.logWarning(error.message);
      done(error, result);
    };
  }

  /** Also sends an event for a failure, for the error report. */
  private withReport<T>(path: string, done: LoadCallback<T>): LoadCallback<T> {
    return this.withWarning((error, result) => {
      const detail = `path:${path} msg:${error?.message}`;
      if (error) this.dispatchEvent(ResourceEventType.ResLoadError, 'res loader error', detail);
      done(error, result);
    });
  }

  private refuseList(paths: string[]): string | undefined {
    if (!Array.isArray(paths) || !paths.length) return i18n('loadList path为空');
    const invalid = paths.find((path) => typeof path !== 'string');
    if (invalid !== undefined) return i18n('loadList 非字符串路径:${0}', invalid);
    const [first, ...others] = paths.map((path) => this.parseResPath(path).bundleName);
    const other = others.find((name) => name !== first);
    if (other !== undefined) return i18n('loadList 暂不支持批量加载不同bundle包资源:${0},${1}', first, other);
    return first ? undefined : i18n('loadList 没有指定bundle包名');
  }
}

function listOf<T extends Asset>(asset: T | readonly T[] | null | undefined): readonly T[] {
  if (!asset) return [];
  return asset instanceof Asset ? [asset] : asset;
}

/** The sprite frame that covers a whole texture; null for other assets. */
function frameOf(texture: unknown): SpriteFrame | null {
  if (!(texture instanceof TextureAsset)) return null;
  const key = texture._uuid + FRAME_SUFFIX;
  const known = registry.get(key);
  if (known) return known as SpriteFrame;
  const frame = SpriteFrame.over(texture);
  registry.add(key, frame);
  return frame;
}
