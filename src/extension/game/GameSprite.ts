import type { Asset } from '#engine/assets/Asset';
import { LostFileError, RELOAD_DELAY } from '#engine/assets/Downloader';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { Sprite } from '#engine/render/Sprite';
import { frame } from '#engine/scene/frame';
import { AssetSlot } from '#extension/resources/AssetSlot';
import type { LoadCallback } from '#extension/resources/answer';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#runtime/LogMgr';
import { languageVariant, withoutVariant } from './languageVariant';
import { loadPageImage } from './pageImage';

/**
 * The picture of every screen: it is given as a path or web address and loads automatically. Setting `source` only
 * marks it as changed; the load starts at the end of the frame, so several changes cause one load.
 */
export class GameSprite extends Sprite {
  static override settings: readonly string[] = ['_source', '_scale', '_isFlipX'];

  private _source = '';
  private _scale = 1;
  private _isFlipX = false;
  private _genMipmaps = false;
  private dirty = false;
  private readonly loadedFrame = new AssetSlot<SpriteFrame>();

  /** Returns the path that was set, even while a language variant is shown. */
  get source(): string {
    return withoutVariant(this._source);
  }
  set source(value: string) {
    const path = value || '';
    if (path && path === this._source) return;
    this._source = path;
    this.dirty = true;
    frame.contents.add(this);
  }

  /** Scale of the node on both axes. */
  get scale(): number {
    return this._scale;
  }
  set scale(value: number) {
    this._scale = value;
    this.node.setScale(this._isFlipX ? -value : value, value);
  }

  /** Mirrors the node from left to right. */
  get isFlipX(): boolean {
    return this._isFlipX;
  }
  set isFlipX(value: boolean) {
    this._isFlipX = value;
    this.scale = this._scale;
  }

  /**
   * Generates mipmaps, which keep the picture smooth when it is drawn smaller. The texture is shared, so other sprites
   * get them too, and setting `false` doesn't remove them.
   */
  get genMipmaps(): boolean {
    return this._genMipmaps;
  }
  set genMipmaps(value: boolean) {
    this._genMipmaps = value;
    const source = this.spriteFrame?.texture.source;
    if (!value || !source?.resource || source.autoGenerateMipmaps) return;
    if (!(isPowerOfTwo(source.width) && isPowerOfTwo(source.height))) {
      const warning = '[GameSprite] 当贴图宽高不是2次幂的时候，设置genMipmaps无效!';
      LogMgr.logWarning(warning, source.width, source.height);
      return;
    }
    source.autoGenerateMipmaps = true;
    // Memory for mipmaps is allocated only when a texture is uploaded for the first time.
    source.unload();
  }

  override onLoad(): void {
    super.onLoad();
    this.loadedFrame.hold(this.spriteFrame);
    const source = this._source;
    if (!source) return;
    this._source = '';
    this.source = source;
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
    // A hidden widget starts loading only when it shows, but releases its picture at once.
    if (!this.dirty || (this._source && !this.enabledInHierarchy)) return;
    this.dirty = false;
    this._source = languageVariant(this._source);
    const loaded = findLoaded(this._source);
    if (!this._source) this.empty();
    else if (loaded) {
      // Even a finished load answers only after this frame has been drawn: the widget would be empty for that long.
      this.loadedFrame.stop();
      this.loadedFrame.hold(loaded);
      this.complete(null, loaded);
    } else {
      // With the last picture, as in a cell that a list uses again, a player would take one thing for another.
      if (showsThing(this._source)) this.empty();
      this.loadedFrame.fill(startLoad(this._source), (error, picture) => this.complete(error, picture));
    }
  }

  private complete(error: Error | null, picture: SpriteFrame | null): void {
    // Retries after a network failure, because the screen may stay open for hours. Other sites may refuse for good.
    if (error instanceof LostFileError && !this._source.includes('https://')) {
      this.dirty = true;
      this.scheduleOnce(() => frame.contents.add(this), RELOAD_DELAY);
    }
    if (!picture) return;
    this.spriteFrame = picture;
    this.genMipmaps = this._genMipmaps;
  }

  private empty(): void {
    this.loadedFrame.clear();
    this.spriteFrame = undefined;
  }
}

/** Loads a picture that a sprite will show. Returns undefined if there is nothing to load. */
export function loadPictureAhead(path: string): Promise<void> | undefined {
  const source = languageVariant(path);
  if (!source || findLoaded(source)) return undefined;
  return new Promise((done) => startLoad(source)(() => done()));
}

/**
 * Whether a picture is that of an item, a hero, a player or an event: those lie outside the bundles. The bundles contain
 * mostly frames, marks and backgrounds, which would flicker.
 */
function showsThing(source: string): boolean {
  return source.includes(':') || ResourceManager.sInstance.isExtRes(source);
}

/** The picture of a path, if it is loaded. Web addresses have other ways of loading. */
function findLoaded(source: string): SpriteFrame | undefined {
  if (!source || source.includes(':')) return undefined;
  return ResourceManager.sInstance.getAsset(source, SpriteFrame);
}

/** How the picture of a path or web address is loaded. */
function startLoad(source: string): (done: LoadCallback<SpriteFrame>) => number | undefined {
  const manager = ResourceManager.sInstance;
  const isWeb = source.includes('https://');
  if (source.includes('data:image/') || (isWeb && source.includes('.php'))) {
    return (done) => loadPageImage(source, (picture) => done(null, picture));
  }
  // Remote pictures are always given as sprite frames.
  if (isWeb) return (done) => manager.loadRemote(source, { ext: '.png' }, done as LoadCallback<Asset>);
  return (done) => manager.loadSpriteFrame(source, done);
}

function isPowerOfTwo(size: number): boolean {
  return size > 0 && (size & (size - 1)) === 0;
}
