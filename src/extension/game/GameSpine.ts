import { LostFileError, RELOAD_DELAY } from '#engine/assets/Downloader';
import { withoutExtension } from '#engine/assets/paths';
import type { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { frame } from '#engine/scene/frame';
import { MISSING_TIME } from '#engine/skeleton/MissingPlays';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { TrackEntry } from '#engine/skeleton/TrackEntry';
import { AssetSlot } from '#extension/resources/AssetSlot';
import type { LoadCallback } from '#extension/resources/answer';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#runtime/LogMgr';
import { languageVariant, withoutVariant } from './languageVariant';
import { MODEL_QUALITY, SpineAssembler } from './SpineAssembler';

export { MODEL_QUALITY };

/** Event on the widget's node each time a model is ready. */
export const SPINE_LOAD_COMPLETE = 'loadComplete';

/**
 * The animated model of every screen: it is given as a path without extension and loads automatically. Animations may
 * be requested at any time; the last one plays once the model is loaded. Screens wait for models and for the ends of
 * animations, so these events are sent even if loading fails, after a short delay.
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
  /** Loading failed; the next `play` tries again. */
  private hasFailed = false;
  private readonly model = new AssetSlot<SkeletonAsset>();
  private onLoaded: (() => void) | null | undefined;
  private cancelGivingUp: (() => void) | undefined;
  private readonly assembler = new SpineAssembler();

  /** Model path without extension. Returns the path that was set, even while a language variant is shown. */
  get source(): string {
    return withoutVariant(this._source);
  }
  set source(value: string) {
    const path = value || '';
    if (path === this._source) return;
    this._source = path;
    this.markDirty();
  }

  /** Texture quality of an external model. Set it before `source`. */
  get qualityLevel(): MODEL_QUALITY {
    return this._qualityLevel;
  }
  set qualityLevel(value: MODEL_QUALITY) {
    if (value === this._qualityLevel) return;
    this._qualityLevel = value;
    this.markDirty();
  }

  /** The animation that was requested last. */
  get action(): string {
    return this.requested;
  }

  get isLoaded(): boolean {
    return this.skeletonData !== undefined;
  }

  /** Sets a callback for each time that a model is ready. It stays until it is replaced or removed. */
  setLoadCompletedHandle(callback: (() => void) | null | undefined): void {
    this.onLoaded = callback;
  }

  removeLoadCompletedHandle(): void {
    this.onLoaded = null;
  }

  /**
   * Plays an animation. One that was already requested in the same way restarts only with `force`. `mix` is the seconds
   * of the transition from the previous animation.
   */
  play(name: string, loop = false, force = false, mix = 0): TrackEntry | undefined {
    if (this.hasFailed) this.markDirty();
    if (this.dirty || !this.isLoaded) {
      this.requested = name;
      this.requestedLoop = loop;
      // A loop on a widget without a source needs no end event: the widget is empty on purpose.
      if (name && !this.isWaiting && (this._source || !loop)) this.reportLater(0, name, loop);
      return undefined;
    }
    if (!name || (!force && name === this.requested && loop === this.requestedLoop)) return undefined;
    const before = this.requested;
    this.requested = name;
    this.requestedLoop = loop;
    if (!this.findAnimation(name)) LogMgr.log(`模型${this._source}找不到对应动画${name}`);
    else if (mix > 0 && before) this.setMix(before, name, mix);
    return this.setAnimation(0, name, loop);
  }

  /** Plays an animation once, from its beginning. `onEnd` replaces the model's completion listener until then. */
  playOnce(name: string, onEnd: () => void): void {
    this.setCompleteListener(() => {
      this.setCompleteListener(undefined);
      onEnd();
    });
    this.play(name, false, true);
  }

  /** While a model loads, only animations of track 0 are remembered for later. */
  override setAnimation(track: number, name: string, loop = false): TrackEntry | undefined {
    if (!this.isWaiting) return super.setAnimation(track, name, loop);
    if (track === 0) this.play(name, loop);
    return undefined;
  }

  /** Forgets the requested animation. */
  reset(): void {
    this.requested = '';
    this.requestedLoop = false;
  }

  override onLoad(): void {
    this.model.hold(this.skeletonData);
    if (!this.requested) {
      this.requested =
        this.customAnimation || this.animation || this.defaultAnimation || this.currentAnimation;
      this.requestedLoop = this.loop;
    }
    this.loop = this.requestedLoop;
    if (this.requested) {
      this.animation = this.requested;
      this.defaultAnimation = this.requested;
    }
    super.onLoad();
    if (this._source) this.markDirty();
  }

  override onEnable(): void {
    super.onEnable();
    if (this.dirty) frame.contents.add(this);
  }

  override onDestroy(): void {
    this.empty();
    this._source = '';
    super.onDestroy();
  }

  /** Runs once in a frame after a change. */
  refresh(): void {
    // A hidden widget starts loading only when it shows, but releases its model at once.
    if (!this.dirty || (this._source && !this.enabledInHierarchy)) return;
    this.dirty = false;
    this.empty();
    if (this._source) this.load();
  }

  /** Whether a model is loading, or about to. */
  private get isWaiting(): boolean {
    return this.dirty || this.model.isLoading || this.cancelGivingUp !== undefined;
  }

  private markDirty(): void {
    this.hasFailed = false;
    this.dirty = true;
    frame.contents.add(this);
  }

  private load(): void {
    const manager = ResourceManager.sInstance;
    if (!manager.isExtRes(this._source) && this._qualityLevel !== MODEL_QUALITY.NORMAL) {
      LogMgr.logError('非NORMAL模式只支持外部路径加载');
      this.giveUp();
      return;
    }
    this._source = languageVariant(this._source);
    const source = this._source;
    const complete: LoadCallback<SkeletonAsset> = (error, asset) => this.complete(error, asset);
    if (!manager.isExtRes(source)) this.model.fill((done) => manager.loadSpine(source, done), complete);
    else if (extAssetMgr.has(`${withoutExtension(source)}.json`)) this.assemble();
    else {
      // The model isn't listed, so a stand-in replaces it. Without one, its files are requested all the same.
      const onStandIn: LoadCallback<SkeletonAsset> = (error, asset) => {
        if (asset || error instanceof LostFileError) this.complete(error, asset);
        else this.assemble();
      };
      this.model.fill((done) => manager.loadStandInSpine(source, done), onStandIn);
    }
  }

  private assemble(): void {
    this.model.fill(
      (done) => this.assembler.start(this._source, this._qualityLevel, done),
      (error, asset) => this.complete(error, asset),
    );
  }

  private complete(error: Error | null, asset: SkeletonAsset | null): void {
    if (asset) {
      this.skeletonData = asset;
      this.play(this.requested, this.requestedLoop, true);
      this.announce();
      return;
    }
    if (!error) LogMgr.logError('spine加载失败，可能是缺少资源导致：', this._source);
    if (error instanceof LostFileError) this.onConnectionLost();
    else this.giveUp();
  }

  private announce(): void {
    this.onLoaded?.();
    if (this.isValid) this.node.emit(SPINE_LOAD_COMPLETE);
  }

  /** Retries later if the animation loops. A one-time effect would come too late, so it waits for the next `play`. */
  private onConnectionLost(): void {
    this.giveUp();
    this.scheduleOnce(() => {
      if (this.isLoaded || this.isWaiting) return;
      if (this.requestedLoop) this.markDirty();
      else this.hasFailed = true;
    }, RELOAD_DELAY);
  }

  /** Sends the load and animation-end events without a model after a delay, because a screen may wait for them. */
  private giveUp(): void {
    this.cancelGivingUp = this.scheduleOnce(() => {
      this.cancelGivingUp = undefined;
      this.announce();
      if (this.requested && !this.isLoaded && !this.isWaiting) {
        this.reportLater(0, this.requested, this.requestedLoop);
      }
    }, MISSING_TIME);
  }

  /** Removes the model, or stops its load. */
  private empty(): void {
    this.assembler.stop();
    this.model.clear();
    this.skeletonData = undefined;
    this.cancelGivingUp?.();
    this.cancelGivingUp = undefined;
    this.forgetReports();
  }
}
