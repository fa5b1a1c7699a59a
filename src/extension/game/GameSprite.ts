import type { Asset } from '#engine/assets/Asset';
import { ASK_AGAIN, LostFileError } from '#engine/assets/Downloader';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { Sprite } from '#engine/render/Sprite';
import { frame } from '#engine/scene/frame';
import type { LoadCallback } from '#extension/resources/answer';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#runtime/LogMgr';
import { languageVariant, withoutVariant } from './languageVariant';
import { loadPageImage } from './pageImage';

/**
 * The picture of every screen: it is given as text, a path or a web address, and loads by itself. Writing `source`
 * only marks it; the load starts at the end of the frame, so several changes cost one.
 */
export class GameSprite extends Sprite {
  static override settings: readonly string[] = ['_source', '_scale', '_isFlipX'];

  private _source = '';
  private _scale = 1;
  private _isFlipX = false;
  private _genMipmaps = false;
  private dirty = false;
  private loading = 0;
  /** The frame to which the widget holds its one reference. */
  private held: SpriteFrame | undefined;

  /** Reads as it was written, also while a variant in the player's language is shown. */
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
   * The wish for smaller copies of the texture, which keep it smooth where it shrinks. It is shared, so all who show it
   * get them, and whoever does without leaves them to the others.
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
    // Room for them is made only when a texture goes to the graphics card for the first time.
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
    this.stopLoading();
    this.show(undefined);
    this._source = '';
    super.onDestroy();
  }

  /** Runs once in a frame after a change. */
  refresh(): void {
    // A hidden widget loads when it shows, but lets go at once.
    if (!this.dirty || (this._source && !this.enabledInHierarchy)) return;
    this.dirty = false;
    this._source = languageVariant(this._source);
    this.stopLoading();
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
        // It may come when something else is wanted.
        if (this.isValid && !this.dirty && this._source === source) this.complete(null, picture);
      });
    } else if (isWeb) this.loading = manager.loadRemote(source, { ext: '.png' }, done) ?? 0;
    else this.loading = manager.loadSpriteFrame(source, done) ?? 0;
  }

  private complete(error: Error | null, picture: Asset | null): void {
    this.loading = 0;
    // Its screen may stay open for hours, and the line is soon back. Other sites may refuse for good.
    if (error instanceof LostFileError && !this._source.includes('https://')) {
      this.dirty = true;
      this.scheduleOnce(() => frame.contents.add(this), ASK_AGAIN);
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

  private stopLoading(): void {
    if (this.loading) ResourceManager.sInstance.stopLoad(this.loading);
    this.loading = 0;
  }
}

function isPowerOfTwo(size: number): boolean {
  return size > 0 && (size & (size - 1)) === 0;
}
