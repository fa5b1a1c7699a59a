import { FontAsset } from '#engine/assets/FontAsset';
import { frame } from '#engine/scene/frame';
import { Label } from '#engine/text/Label';
import { AssetSlot } from '#extension/resources/AssetSlot';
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
  private readonly loadedFont = new AssetSlot<FontAsset>();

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
    this.loadedFont.hold(this.font);
    if (this._source) this.markDirty();
  }

  override onEnable(): void {
    super.onEnable();
    if (this.dirty) this.markDirty();
  }

  override onDestroy(): void {
    this.loadedFont.clear();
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
    this.loadedFont.load(withoutEnding(this._source), FontAsset, (_error, font) => {
      if (font) this.font = font;
    });
  }
}

function withoutEnding(path: string): string {
  const end = path.includes('.ttf') ? path.indexOf('.ttf') : path.indexOf('.fnt');
  return end < 0 ? path : path.slice(0, end);
}
