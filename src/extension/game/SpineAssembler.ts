import type { Asset, AssetClass } from '#engine/assets/Asset';
import { registry } from '#engine/assets/AssetRegistry';
import { LostFileError } from '#engine/assets/Downloader';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { folderOf, nameOf, withoutExtension } from '#engine/assets/paths';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { TextAsset } from '#engine/assets/TextAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { loadRuntime, runtime } from '#engine/skeleton/runtime';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#runtime/LogMgr';

/** Texture quality of a model. The numbers are stored in prefabs. */
export enum MODEL_QUALITY {
  NORMAL = 1,
  LOW = 2,
  HIGH = 3,
}

export const SPINE_LOW_DIR = '0.24/';
export const SPINE_HEIGHT_DIR = '1/';

const folders: Readonly<Record<MODEL_QUALITY, string>> = {
  [MODEL_QUALITY.NORMAL]: '',
  [MODEL_QUALITY.LOW]: SPINE_LOW_DIR,
  [MODEL_QUALITY.HIGH]: SPINE_HEIGHT_DIR,
};

/**
 * Builds a skeleton from the files of an external model: its JSON, its atlas, and the atlas's textures. The skeleton
 * is registered by path and quality, so that further widgets share it.
 */
export class SpineAssembler {
  /** Ids of the loads under way, by path. */
  private readonly pending = new Map<string, number>();
  /** Loaded files by path, with a reference held on each. */
  private readonly loaded = new Map<string, Asset>();
  private key = '';
  private jsonPath = '';
  private atlasPath = '';
  private pages: string[] | undefined;

  constructor(
    private readonly onReady: (asset: SkeletonAsset) => void,
    /** Gets whether the network has failed, so that a later try may succeed. */
    private readonly onFailed: (isLost: boolean) => void,
  ) {}

  /** Also true when all files are loaded but the skeleton runtime isn't. */
  get isBusy(): boolean {
    return this.pending.size > 0 || this.loaded.size > 0;
  }

  start(source: string, quality: MODEL_QUALITY): void {
    const stem = withoutExtension(source);
    const folder = folderOf(stem);
    this.jsonPath = `${stem}.json`;
    this.atlasPath = `${folder}${folders[quality]}${stem.slice(folder.length)}.atlas`;
    this.key = `${source}_${quality}.sp`;
    this.pages = undefined;
    if (!ResourceManager.sInstance.isExtRes(this.jsonPath)) {
      LogMgr.logError('分文件加载spine只支持外部路径', this.jsonPath);
      this.onFailed(false);
      return;
    }
    if (this.isBusy) {
      LogMgr.logWarning('+++++逻辑错误，gameSpine开启新加载前未清除上次加载的相关信息');
    }
    if (this.useRegistered()) return;
    if (!runtime.readSkeleton) void this.fetchRuntime();
    this.fetch(this.jsonPath, JsonAsset, '加载spine json失败，资源：');
    this.fetch(this.atlasPath, TextAsset, '加载spine atlas失败，资源：');
  }

  /** Cancels running loads and releases the loaded files. */
  stop(): void {
    const manager = ResourceManager.sInstance;
    for (const id of this.pending.values()) manager.stopLoad(id);
    this.pending.clear();
    const loaded = [...this.loaded.values()];
    this.loaded.clear();
    manager.uncacheAsset(loaded);
  }

  private useRegistered(): boolean {
    const registered = registry.get(this.key);
    if (registered instanceof SkeletonAsset) this.onReady(registered);
    return registered instanceof SkeletonAsset;
  }

  private async fetchRuntime(): Promise<void> {
    try {
      await loadRuntime();
    } catch (error) {
      if (this.isBusy) this.fail(true, '加载spine失败', error);
      return;
    }
    this.continueLoading();
  }

  private fetch<T extends Asset>(path: string, type: AssetClass<T>, failure: string): void {
    this.pending.set(path, 0);
    const id = ResourceManager.sInstance.load(path, type, (error, piece) => {
      this.pending.delete(path);
      if (error || !piece) {
        this.fail(error instanceof LostFileError, failure + path);
        return;
      }
      ResourceManager.sInstance.cacheAsset(piece);
      this.loaded.set(path, piece);
      this.continueLoading();
    });
    if (id && this.pending.has(path)) this.pending.set(path, id);
  }

  /** Called after each loaded file: loads the atlas's textures, then builds the skeleton. */
  private continueLoading(): void {
    if (!runtime.readSkeleton || !this.loaded.size) return;
    // Another widget may have built the same skeleton meanwhile.
    if (this.useRegistered()) return;
    const atlas = this.loaded.get(this.atlasPath);
    if (!this.pages && atlas instanceof TextAsset) {
      this.pages = pagesOf(atlas.text).map((page) => folderOf(this.atlasPath) + page);
      for (const page of this.pages) this.fetch(page, TextureAsset, '加载spine png失败，资源：');
    }
    const needed = this.pages && [this.jsonPath, ...this.pages];
    if (needed?.every((path) => this.loaded.has(path))) this.assemble(needed.slice(1));
  }

  private assemble(pages: string[]): void {
    const json = this.loaded.get(this.jsonPath) as JsonAsset;
    const atlas = this.loaded.get(this.atlasPath) as TextAsset;
    const textures = pages.map((page) => this.loaded.get(page) as TextureAsset);
    const textureNames = pages.map((page) => nameOf(page));
    let asset: SkeletonAsset;
    try {
      const data = runtime.readSkeleton({ json: json.json, atlasText: atlas.text, textures, textureNames });
      asset = new SkeletonAsset(data);
    } catch (error) {
      this.fail(false, `加载spine json失败，资源：${this.jsonPath}`, error);
      return;
    }
    // The skeleton takes over the references to its textures.
    asset.keep(...textures);
    for (const page of pages) this.loaded.delete(page);
    registry.add(this.key, asset);
    ResourceManager.sInstance.addDynamicAsset(asset);
    this.onReady(asset);
  }

  private fail(isLost: boolean, ...report: unknown[]): void {
    LogMgr.logError(...report);
    this.stop();
    this.onFailed(isLost);
  }
}

/** File names of an atlas's textures: its first line, and each line after an empty one. */
function pagesOf(atlas: string): string[] {
  const lines = ['', ...atlas.split('\n').map((line) => line.trim())];
  return lines.filter((line, i) => line && i > 0 && !lines[i - 1]);
}
