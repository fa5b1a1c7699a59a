import type { Asset, AssetClass } from '#engine/assets/Asset';
import { registry } from '#engine/assets/AssetRegistry';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { folderOf, nameOf, withoutExtension } from '#engine/assets/paths';
import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { TextAsset } from '#engine/assets/TextAsset';
import { TextureAsset } from '#engine/assets/TextureAsset';
import { loadRuntime, runtime } from '#engine/skeleton/runtime';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#runtime/LogMgr';

/** Prefabs keep the numbers. */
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
 * Makes one skeleton of the files of an external model: its description, its atlas and the pages that this names. The
 * skeleton is kept under its path and quality, so that the next widget has it at once.
 */
export class SpineAssembler {
  /** Ids of the loads under way, by path. */
  private readonly pending = new Map<string, number>();
  /** What has arrived, by path. Each piece holds one reference. */
  private readonly pieces = new Map<string, Asset>();
  private key = '';
  private jsonPath = '';
  private atlasPath = '';
  private pages: string[] | undefined;

  constructor(
    private readonly onReady: (asset: SkeletonAsset) => void,
    private readonly onFailed: () => void,
  ) {}

  /** Also while everything has arrived but the runtime that reads it. */
  get isBusy(): boolean {
    return this.pending.size > 0 || this.pieces.size > 0;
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
      this.onFailed();
      return;
    }
    if (this.isBusy) {
      LogMgr.logWarning('+++++逻辑错误，gameSpine开启新加载前未清除上次加载的相关信息');
    }
    if (this.showKnown()) return;
    if (!runtime.readSkeleton) void this.fetchRuntime();
    this.fetch(this.jsonPath, JsonAsset, '加载spine json失败，资源：');
    this.fetch(this.atlasPath, TextAsset, '加载spine atlas失败，资源：');
  }

  /** Stops what is on its way and lets go of what has arrived. */
  stop(): void {
    const manager = ResourceManager.sInstance;
    for (const id of this.pending.values()) manager.stopLoad(id);
    this.pending.clear();
    const pieces = [...this.pieces.values()];
    this.pieces.clear();
    manager.uncacheAsset(pieces);
  }

  private showKnown(): boolean {
    const known = registry.get(this.key);
    if (known instanceof SkeletonAsset) this.onReady(known);
    return known instanceof SkeletonAsset;
  }

  private async fetchRuntime(): Promise<void> {
    try {
      await loadRuntime();
    } catch (error) {
      if (this.isBusy) this.fail('加载spine失败', error);
      return;
    }
    this.goOn();
  }

  private fetch<T extends Asset>(path: string, type: AssetClass<T>, failure: string): void {
    this.pending.set(path, 0);
    const id = ResourceManager.sInstance.load(path, type, (error, piece) => {
      this.pending.delete(path);
      if (error || !piece) {
        this.fail(failure + path);
        return;
      }
      ResourceManager.sInstance.cacheAsset(piece);
      this.pieces.set(path, piece);
      this.goOn();
    });
    if (id && this.pending.has(path)) this.pending.set(path, id);
  }

  /** After each arrival. */
  private goOn(): void {
    if (!runtime.readSkeleton || !this.pieces.size) return;
    // Another widget may have been faster.
    if (this.showKnown()) return;
    const atlas = this.pieces.get(this.atlasPath);
    if (!this.pages && atlas instanceof TextAsset) {
      this.pages = pagesOf(atlas.text).map((page) => folderOf(this.atlasPath) + page);
      for (const page of this.pages) this.fetch(page, TextureAsset, '加载spine png失败，资源：');
    }
    const needed = this.pages && [this.jsonPath, ...this.pages];
    if (needed?.every((path) => this.pieces.has(path))) this.assemble(needed.slice(1));
  }

  private assemble(pages: string[]): void {
    const json = this.pieces.get(this.jsonPath) as JsonAsset;
    const atlas = this.pieces.get(this.atlasPath) as TextAsset;
    const textures = pages.map((page) => this.pieces.get(page) as TextureAsset);
    const textureNames = pages.map((page) => nameOf(page));
    let asset: SkeletonAsset;
    try {
      const data = runtime.readSkeleton({ json: json.json, atlasText: atlas.text, textures, textureNames });
      asset = new SkeletonAsset(data);
    } catch (error) {
      this.fail(`加载spine json失败，资源：${this.jsonPath}`, error);
      return;
    }
    // The skeleton takes over the references to its pages.
    asset.keep(...textures);
    for (const page of pages) this.pieces.delete(page);
    registry.add(this.key, asset);
    ResourceManager.sInstance.addDynamicAsset(asset);
    this.onReady(asset);
  }

  private fail(...report: unknown[]): void {
    LogMgr.logError(...report);
    this.stop();
    this.onFailed();
  }
}

/** In an atlas, the line after an empty one names a page, and so does the first. */
function pagesOf(atlas: string): string[] {
  const lines = ['', ...atlas.split('\n').map((line) => line.trim())];
  return lines.filter((line, i) => line && i > 0 && !lines[i - 1]);
}
