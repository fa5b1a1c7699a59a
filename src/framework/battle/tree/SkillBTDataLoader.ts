import { LostFileError, RELOAD_DELAY } from '#engine/assets/Downloader';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { Timers } from '#runtime/Timers';
import type { NodeRecord } from './BehaviorTreeParserFactory';

export enum SkillBTDataLoaderEvent {
  /** The data were loaded, or loading failed. */
  Loaded = 1,
}

interface LoaderEvents {
  [SkillBTDataLoaderEvent.Loaded]: [error: unknown];
}

/** How a skill is shown. */
export interface SkillVo {
  readonly root: NodeRecord;
}

/** Keeps the trees of all skills by id. */
export class SkillBTDataLoader extends Listener<LoaderEvents> {
  static get Ins(): SkillBTDataLoader {
    return single(SkillBTDataLoader);
  }

  private trees: Readonly<Record<string, NodeRecord>> = {};
  private isLoaded = false;
  private readonly timers = new Timers(this);

  loadConfig(path: string): void {
    if (this.isLoaded) {
      this.dispatchEvent(SkillBTDataLoaderEvent.Loaded, undefined);
      return;
    }
    ResourceManager.sInstance.load(path, JsonAsset, (error, asset) => {
      if (asset) this.fill(asset.json as Record<string, NodeRecord>);
      else this.logError('The skill trees did not load; all skills use the default tree', error);
      if (error instanceof LostFileError) {
        this.timers.after(RELOAD_DELAY, () => this.loadConfig(path));
      }
      this.dispatchEvent(SkillBTDataLoaderEvent.Loaded, error ?? undefined);
    });
  }

  fill(trees: Readonly<Record<string, NodeRecord>>): void {
    this.trees = trees;
    this.isLoaded = true;
  }

  /** Undefined for id 0, which shows nothing, and for unknown skills. */
  getSkillVo(id: string | number): SkillVo | undefined {
    const root = Number(id) > 0 ? this.trees[id] : undefined;
    return root && { root };
  }

  clear(): void {
    this.timers.end();
    this.trees = {};
    this.isLoaded = false;
  }
}
