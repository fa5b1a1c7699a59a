import type { FontAsset } from '../assets/FontAsset';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import type { Picture } from '../scene/Picture';
import { TextView } from './draw/TextView';
import type { Typeface } from './measure/Typeface';
import { typefaceOf } from './measure/typefaces';
import { livingTexts } from './textResolution';

/** Where lines stand in the text's width, as the part of the free room that is left of them. */
export enum HorizontalAlign {
  Left = 0,
  Center = 1,
  Right = 2,
}

/** Where the text stands in the height of its node. */
export enum VerticalAlign {
  Top = 0,
  Center = 1,
  Bottom = 2,
}

/** Line height in parts of the font size, where none is given: room for tails and for the marks above letters. */
const USUAL_LINE = 1.25;
/** From the middle of a line down to the baseline, in parts of the font size. Chinese, capitals and digits look centred. */
const BASELINE = 0.37;

/** What all texts have in common. A change only marks the text; it is laid out once, before the frame's layouts. */
export abstract class TextComponent extends Component implements Picture {
  static settings: readonly string[] = [
    'font',
    'bold',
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
  private _bold = true;
  private _fontSize = 24;
  private _lineHeight = 0;
  private _horizontalAlign = HorizontalAlign.Center;
  private isStale = true;

  get string(): string {
    return this.text;
  }
  set string(value: string) {
    // Some callers hand in a number, or nothing.
    const text = String(value ?? '');
    if (text === this.text) return;
    this.text = text;
    this.redraw();
  }

  /**
   * Where lines break; 0 for nowhere. A rich text is then exactly as wide. A label heeds it only where its node takes
   * the text's size.
   */
  get maxWidth(): number {
    return this._maxWidth;
  }
  set maxWidth(value: number) {
    if (value === this._maxWidth) return;
    this._maxWidth = value;
    this.redraw();
  }

  /** Nothing stands for the system's own font. */
  get font(): FontAsset | undefined {
    return this._font;
  }
  set font(value: FontAsset | undefined) {
    if (value === this._font) return;
    this._font = value;
    this.redraw();
  }

  get bold(): boolean {
    return this._bold;
  }
  set bold(value: boolean) {
    if (value === this._bold) return;
    this._bold = value;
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

  /** 0 takes what suits the font size. */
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
    this.node.stir();
    if (this.isStale || !this.view.wake()) this.redraw();
  }

  override onDisable(): void {
    livingTexts.delete(this);
    this.view.renderable = false;
    this.view.rest();
    this.node.stir();
  }

  override onDestroy(): void {
    this.view.rest();
    this.node.dropPicture(this.view);
  }

  /** Asks for a new layout in this frame. */
  redraw(): void {
    this.isStale = true;
    if (this.enabledInHierarchy) frame.contents.add(this);
  }

  /** Lays the text out now, for callers that need its size at once. */
  refresh(): void {
    if (!this.enabledInHierarchy) return;
    this.isStale = false;
    this.node.stir();
    this.relayout();
  }

  abstract fit(): void;

  /** Breaks the text into lines, draws them and gives the node its size. */
  protected abstract relayout(): void;

  protected get typeface(): Typeface {
    return typefaceOf(this._font, this._bold);
  }

  protected lineHeightFor(fontSize: number): number {
    if (!this._lineHeight) return Math.round(fontSize * USUAL_LINE);
    return (this._lineHeight * fontSize) / this._fontSize;
  }
}

/** The baseline of letters in a line that begins at `top`. */
export function baselineIn(top: number, lineHeight: number, fontSize: number): number {
  return top + lineHeight / 2 + fontSize * BASELINE;
}
