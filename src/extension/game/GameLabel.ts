import { FontAsset } from '#engine/assets/FontAsset';
import { frame } from '#engine/scene/frame';
import { Label } from '#engine/text/Label';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { withoutMark } from '#runtime/i18n';
import { isTranslated } from './languageVariant';

/** Translates a text of a prefab into the player's language. Replaced when the language tables are loaded. */
export const prefabTexts = { getPrefab: (text: string): string => text };

/** A prefab's text as the player sees it. */
export const shownText = (text: string): string =>
  isTranslated() ? prefabTexts.getPrefab(text) : withoutMark(text);

/** The label of every screen: translates the prefab's text and loads its font by path. */
export class GameLabel extends Label {
  static override settings: readonly string[] = ['_source'];

  private _source = '';
  private dirty = false;
  private loading = 0;
  /** The loaded font, on which the label holds a reference. */
  private held: FontAsset | undefined;

  /** Path of the font. It may end in ".ttf" or ".fnt"; an empty one leaves the font as it is. */
  get source(): string {
    return this._source;
  }
  set source(value: string) {
    if (value === this._source) return;
    this._source = value;
    this.markDirty();
  }

  override onLoad(): void {
    super.onLoad();
    this.translate();
    this.hold(this.font);
    if (this._source) this.markDirty();
  }

  override onEnable(): void {
    super.onEnable();
    if (this.dirty) this.markDirty();
  }

  override onDestroy(): void {
    ResourceManager.sInstance.stopLoad(this.loading);
    this.hold(undefined);
    this._source = '';
    super.onDestroy();
  }

  override refresh(): void {
    if (this.dirty && this.enabledInHierarchy) this.loadFont();
    super.refresh();
  }

  /** Replaces the prefab's text by its translation. */
  protected translate(): void {
    this.string = shownText(this.string);
  }

  private markDirty(): void {
    this.dirty = true;
    frame.contents.add(this);
  }

  private loadFont(): void {
    this.dirty = false;
    if (!this._source) return;
    ResourceManager.sInstance.stopLoad(this.loading);
    const done = (error: Error | null, font: FontAsset | null) => {
      if (error || !font) return;
      this.hold(font);
      this.font = font;
    };
    this.loading = ResourceManager.sInstance.load(withoutEnding(this._source), FontAsset, done) ?? 0;
  }

  private hold(font: FontAsset | undefined): void {
    const old = this.held;
    this.held = font;
    ResourceManager.sInstance.cacheAsset(font);
    ResourceManager.sInstance.uncacheAsset(old);
  }
}

function withoutEnding(path: string): string {
  const end = path.includes('.ttf') ? path.indexOf('.ttf') : path.indexOf('.fnt');
  return end < 0 ? path : path.slice(0, end);
}
