import type { Asset, AssetClass } from '#engine/assets/Asset';
import { registry } from '#engine/assets/AssetRegistry';
import { loadCode } from '#engine/assets/Downloader';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { folderOf, nameOf, withoutExtension } from '#engine/assets/paths';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { TextAsset } from '#engine/assets/TextAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { loadRuntime, runtime } from '#engine/skeleton/runtime';
import { AssetSlot } from '#extension/resources/AssetSlot';
import type { LoadCallback } from '#extension/resources/answer';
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
  /** The model's files by path, from the start of their loads until the skeleton is built. */
  private readonly files = new Map<string, AssetSlot<Asset>>();
  private key = '';
  private jsonPath = '';
  private atlasPath = '';
  private pages: string[] | undefined;
  private done: LoadCallback<SkeletonAsset> = () => {};

  /** `done` gets a `LostFileError` if the network has failed, so that a later try may succeed. */
  start(source: string, quality: MODEL_QUALITY, done: LoadCallback<SkeletonAsset>): undefined {
    const stem = withoutExtension(source);
    const folder = folderOf(stem);
    this.jsonPath = `${stem}.json`;
    this.atlasPath = `${folder}${folders[quality]}${stem.slice(folder.length)}.atlas`;
    this.key = `${source}_${quality}.sp`;
    this.pages = undefined;
    this.done = done;
    if (!ResourceManager.sInstance.isExtRes(this.jsonPath)) {
      this.fail(null, '分文件加载spine只支持外部路径', this.jsonPath);
      return;
    }
    if (this.files.size) {
      LogMgr.logWarning('+++++逻辑错误，gameSpine开启新加载前未清除上次加载的相关信息');
    }
    if (this.useRegistered()) return;
    if (!runtime.readSkeleton) void this.fetchRuntime();
    this.fetch(this.jsonPath, JsonAsset, '加载spine json失败，资源：');
    this.fetch(this.atlasPath, TextAsset, '加载spine atlas失败，资源：');
  }

  /** Cancels running loads and releases the loaded files. */
  stop(): void {
    for (const file of this.files.values()) file.clear();
    this.files.clear();
  }

  private useRegistered(): boolean {
    const registered = registry.get(this.key);
    if (registered instanceof SkeletonAsset) this.finish(null, registered);
    return registered instanceof SkeletonAsset;
  }

  private async fetchRuntime(): Promise<void> {
    try {
      await loadCode(loadRuntime);
    } catch (error) {
      if (this.files.size) this.fail(error, '加载spine失败', error);
      return;
    }
    this.continueLoading();
  }

  private fetch(path: string, type: AssetClass, failure: string): void {
    const file = new AssetSlot<Asset>();
    this.files.set(path, file);
    file.load(path, type, (error, asset) => {
      if (asset) this.continueLoading();
      else this.fail(error, failure + path);
    });
  }

  private loaded(path: string): Asset | undefined {
    return this.files.get(path)?.asset;
  }

  /** Called after each loaded file: loads the atlas's textures, then builds the skeleton. */
  private continueLoading(): void {
    if (!runtime.readSkeleton || !this.files.size) return;
    // Another widget may have built the same skeleton meanwhile.
    if (this.useRegistered()) return;
    const atlas = this.loaded(this.atlasPath);
    if (!this.pages && atlas instanceof TextAsset) {
      this.pages = pagesOf(atlas.text).map((page) => folderOf(this.atlasPath) + page);
      for (const page of this.pages) this.fetch(page, TextureAsset, '加载spine png失败，资源：');
    }
    const needed = this.pages && [this.jsonPath, ...this.pages];
    if (needed?.every((path) => this.loaded(path))) this.assemble(needed.slice(1));
  }

  private assemble(pages: string[]): void {
    const json = this.loaded(this.jsonPath) as JsonAsset;
    const atlas = this.loaded(this.atlasPath) as TextAsset;
    const textures = pages.map((page) => this.loaded(page) as TextureAsset);
    const textureNames = pages.map((page) => nameOf(page));
    let asset: SkeletonAsset;
    try {
      const data = runtime.readSkeleton({ json: json.json, atlasText: atlas.text, textures, textureNames });
      asset = new SkeletonAsset(data);
    } catch (error) {
      this.fail(error, `加载spine json失败，资源：${this.jsonPath}`, error);
      return;
    }
    asset.keep(...textures.map((texture) => texture.addRef()));
    registry.add(this.key, asset);
    ResourceManager.sInstance.addDynamicAsset(asset);
    this.finish(null, asset);
  }

  private fail(error: unknown, ...report: unknown[]): void {
    LogMgr.logError(...report);
    this.finish(error as Error | null, null);
  }

  private finish(error: Error | null, asset: SkeletonAsset | null): void {
    this.stop();
    this.done(error, asset);
  }
}

/** File names of an atlas's textures: its first line, and each line after an empty one. */
function pagesOf(atlas: string): string[] {
  const lines = ['', ...atlas.split('\n').map((line) => line.trim())];
  return lines.filter((line, i) => line && i > 0 && !lines[i - 1]);
}
