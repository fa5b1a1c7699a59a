import type { Asset } from '#engine/assets/Asset';
import { LostFileError, RELOAD_DELAY } from '#engine/assets/Downloader';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { Sprite } from '#engine/render/Sprite';
import { frame } from '#engine/scene/frame';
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
  private loading = 0;
  /** The loaded frame, on which the widget holds a reference. */
  private held: SpriteFrame | undefined;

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
    this.held = this.spriteFrame;
    ResourceManager.sInstance.cacheAsset(this.held);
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
    ResourceManager.sInstance.stopLoad(this.loading);
    this.show(undefined);
    this._source = '';
    super.onDestroy();
  }

  /** Runs once in a frame after a change. */
  refresh(): void {
    // A hidden widget starts loading only when it shows, but releases its picture at once.
    if (!this.dirty || (this._source && !this.enabledInHierarchy)) return;
    this.dirty = false;
    this._source = languageVariant(this._source);
    ResourceManager.sInstance.stopLoad(this.loading);
    const source = this._source;
    if (!source) this.show(undefined);
    else this.load(source);
  }

  private load(source: string): void {
    const manager = ResourceManager.sInstance;
    const done: LoadCallback<Asset> = (error, asset) => this.complete(error, asset);
    const isWeb = source.includes('https://');
    if (source.includes('data:image/') || (isWeb && source.includes('.php'))) {
      loadPageImage(source, (picture) => {
        // The source may have changed while the picture loaded.
        if (this.isValid && !this.dirty && this._source === source) this.complete(null, picture);
      });
    } else if (isWeb) this.loading = manager.loadRemote(source, { ext: '.png' }, done) ?? 0;
    else this.loading = manager.loadSpriteFrame(source, done) ?? 0;
  }

  private complete(error: Error | null, picture: Asset | null): void {
    // Retries after a network failure, because the screen may stay open for hours. Other sites may refuse for good.
    if (error instanceof LostFileError && !this._source.includes('https://')) {
      this.dirty = true;
      this.scheduleOnce(() => frame.contents.add(this), RELOAD_DELAY);
    }
    if (error || !(picture instanceof SpriteFrame)) return;
    this.show(picture);
    this.genMipmaps = this._genMipmaps;
  }

  private show(picture: SpriteFrame | undefined): void {
    const old = this.held;
    this.held = picture;
    ResourceManager.sInstance.cacheAsset(picture);
    this.spriteFrame = picture;
    ResourceManager.sInstance.uncacheAsset(old);
  }
}

function isPowerOfTwo(size: number): boolean {
  return size > 0 && (size & (size - 1)) === 0;
}
