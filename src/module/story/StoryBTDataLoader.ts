import type { Asset } from '#engine/assets/Asset';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';

/** Ids of a story's lines, in their order. */
export type StoryScene = readonly number[];

/** Keeps the scenes of all stories. */
export class StoryBTDataLoader {
  static get Ins(): StoryBTDataLoader {
    return single(StoryBTDataLoader);
  }

  private scenes: Readonly<Record<string, StoryScene | undefined>> = {};

  takeAsset(asset: Asset, path: string): void {
    const json = asset instanceof JsonAsset ? asset.json : undefined;
    if (json && typeof json === 'object') this.takeScenes(json as Record<string, StoryScene>);
    else LogMgr.logError(`There are no stories in "${path}"`);
  }

  takeScenes(scenes: Readonly<Record<string, StoryScene>>): void {
    this.scenes = scenes;
  }

  getScene(story: number): StoryScene | undefined {
    return this.scenes[story];
  }
}
