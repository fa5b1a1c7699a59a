import type { FontAsset } from '../assets/FontAsset';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import type { Picture } from '../scene/Picture';
import { TextView } from './draw/TextView';
import type { Typeface } from './measure/Typeface';
import { typefaceOf } from './measure/typefaces';
import { livingTexts } from './textResolution';

/** Alignment of lines in the text's width. Half the value is the share of free room to the left of a line. */
export enum HorizontalAlign {
  Left = 0,
  Center = 1,
  Right = 2,
}

/** Alignment of the text in the height of its node. Half the value is the share of free room above it. */
export enum VerticalAlign {
  Top = 0,
  Center = 1,
  Bottom = 2,
}

/** Default line height as a share of the font size, with room for descenders and accents. */
const DEFAULT_LINE_HEIGHT = 1.25;
/** Distance from a line's middle down to the baseline, as a share of the font size. Centres capitals and Chinese. */
const BASELINE_OFFSET = 0.37;

/** The base of all texts. Changes only mark the text as outdated; it is laid out once, before the frame's layouts. */
export abstract class TextComponent extends Component implements Picture {
  static settings: readonly string[] = [
    'font',
    'fontSize',
    'lineHeight',
    'horizontalAlign',
    'maxWidth',
    'string',
  ];

  readonly view = new TextView();
  private text = '';
  private _maxWidth = 0;
  private _font: FontAsset | undefined;
  private _fontSize = 24;
  private _lineHeight = 0;
  private _horizontalAlign = HorizontalAlign.Center;
  private isStale = true;

  get string(): string {
    return this.text;
  }
  set string(value: string) {
    // Some callers pass a number, or undefined.
    const text = String(value ?? '');
    if (text === this.text) return;
    this.text = text;
    this.redraw();
  }

  /**
   * Width at which lines break; 0 for none. The node of a rich text then has exactly this width. A label uses it only
   * with `Overflow.None`.
   */
  get maxWidth(): number {
    return this._maxWidth;
  }
  set maxWidth(value: number) {
    if (value === this._maxWidth) return;
    this._maxWidth = value;
    this.redraw();
  }

  /** Undefined for the system's own font. */
  get font(): FontAsset | undefined {
    return this._font;
  }
  set font(value: FontAsset | undefined) {
    if (value === this._font) return;
    this._font = value;
    this.redraw();
  }

  get fontSize(): number {
    return this._fontSize;
  }
  set fontSize(value: number) {
    if (value === this._fontSize) return;
    this._fontSize = value;
    this.redraw();
  }

  /** 0 for a default that suits the font size. */
  get lineHeight(): number {
    return this._lineHeight;
  }
  set lineHeight(value: number) {
    if (value === this._lineHeight) return;
    this._lineHeight = value;
    this.redraw();
  }

  get horizontalAlign(): HorizontalAlign {
    return this._horizontalAlign;
  }
  set horizontalAlign(value: HorizontalAlign) {
    if (value === this._horizontalAlign) return;
    this._horizontalAlign = value;
    this.redraw();
  }

  override onEnable(): void {
    livingTexts.add(this);
    this.node.setPicture(this);
    this.view.renderable = true;
    this.node.requestDraw();
    if (this.isStale || !this.view.wake()) this.redraw();
  }

  override onDisable(): void {
    livingTexts.delete(this);
    this.view.renderable = false;
    this.view.rest();
    this.node.requestDraw();
  }

  override onDestroy(): void {
    this.view.rest();
    this.node.dropPicture(this.view);
  }

  /** Requests a new layout in this frame. */
  redraw(): void {
    this.isStale = true;
    if (this.enabledInHierarchy) frame.contents.add(this);
  }

  /** Lays the text out now, for callers that need its size at once. */
  refresh(): void {
    if (!this.enabledInHierarchy) return;
    this.isStale = false;
    this.node.requestDraw();
    this.relayout();
  }

  abstract fit(): void;

  /** Breaks the text into lines, draws them and gives the node its size. */
  protected abstract relayout(): void;

  protected get typeface(): Typeface {
    return typefaceOf(this._font);
  }

  protected lineHeightFor(fontSize: number): number {
    if (!this._lineHeight) return Math.round(fontSize * DEFAULT_LINE_HEIGHT);
    return (this._lineHeight * fontSize) / this._fontSize;
  }
}

/** The baseline of letters in a line that begins at `top`. */
export function baselineIn(top: number, lineHeight: number, fontSize: number): number {
  return top + lineHeight / 2 + fontSize * BASELINE_OFFSET;
}
