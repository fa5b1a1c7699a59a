import { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { frame } from '#engine/scene/frame';
import { MISSING_TIME } from '#engine/skeleton/MissingPlays';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { TrackEntry } from '#engine/skeleton/TrackEntry';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#framework/runtime/LogMgr';
import { languageVariant, withoutVariant } from './languageVariant';
import { MODEL_QUALITY, SpineAssembler } from './SpineAssembler';

export { MODEL_QUALITY };

/** Event on the widget's node each time a model is ready. */
export const SPINE_LOAD_COMPLETE = 'loadComplete';

/**
 * The skeleton of every screen: it is given as a path without extension and loads by itself. An animation may be
 * asked for at any time; the last one asked for plays when the model is ready. When the model can't be had, its
 * screen is told all the same, a moment later.
 */
export class GameSpine extends Skeleton {
  static override settings: readonly string[] = ['_source', '_qualityLevel', 'customAnimation'];

  /** The animation to start with. */
  customAnimation = '';
  private _source = '';
  private _qualityLevel = MODEL_QUALITY.NORMAL;
  private requested = '';
  private requestedLoop = true;
  private dirty = false;
  private loading = 0;
  private onLoaded: (() => void) | null = null;
  private cancelReport: (() => void) | undefined;
  private readonly assembler = new SpineAssembler(
    (asset) => this.show(asset),
    () => this.giveUp(),
  );
}
