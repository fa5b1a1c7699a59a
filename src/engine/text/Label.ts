import type { TextLook } from './draw/TextLook';
import { LabelOutline } from './LabelOutline';
import { LabelShadow } from './LabelShadow';
import { splitCharacters } from './lines/characters';
import { clamp, ELLIPSIS } from './lines/clamp';
import { breakLines } from './lines/LineBreaker';
import { shrink } from './lines/shrink';
import { type LayoutMaker, type TextLayout, widthOf } from './lines/TextLayout';
import { baselineIn, HorizontalAlign, TextComponent, VerticalAlign } from './TextComponent';
import type { TextEffect } from './TextEffect';

export { HorizontalAlign, VerticalAlign };

/** What happens when a text doesn't have the size of its node. */
export enum Overflow {
  /** The node takes the text's size. */
  None = 0,
  /** Lines that don't fit are left out, and "…" marks the cut. */
  Clamp = 1,
  /** The letters become smaller until all of the text fits. */
  Shrink = 2,
  /** The text breaks at the node's width, and the node takes its height. */
  Wrap = 3,
}

/** A text in one style. It has the node's colour; outline and shadow are components on the same node. */
export class Label extends TextComponent {
  static override settings: readonly string[] = ['overflow', 'verticalAlign'];

  private _overflow = Overflow.None;
  private _verticalAlign = VerticalAlign.Center;
  private _maxFontSize = 0;
  private _shownCharacters = Number.POSITIVE_INFINITY;
  private textWidth = 0;
  private textHeight = 0;
  /** Size of the node for which the text was laid out. */
  private boxWidth = 0;
  private boxHeight = 0;

  get overflow(): Overflow {
    return this._overflow;
  }
  set overflow(value: Overflow) {
    if (value === this._overflow) return;
    this._overflow = value;
    this.redraw();
  }

  get verticalAlign(): VerticalAlign {
    return this._verticalAlign;
  }
  set verticalAlign(value: VerticalAlign) {
    if (value === this._verticalAlign) return;
    this._verticalAlign = value;
    this.redraw();
  }

  /** Maximum for `fontSize`, or 0 for none. Gives texts side by side the same size. */
  get maxFontSize(): number {
    return this._maxFontSize;
  }
  set maxFontSize(value: number) {
    if (value === this._maxFontSize) return;
    this._maxFontSize = value;
    this.redraw();
  }

  /** Number of characters that are drawn. The others keep their room, so that a text can be typed without moving. */
  get shownCharacters(): number {
    return this._shownCharacters;
  }
  set shownCharacters(value: number) {
    if (value === this._shownCharacters) return;
    this._shownCharacters = value;
    this.redraw();
  }

  /** The font size at which the text fits its node, without regard to `maxFontSize`. */
  measureSize(): number {
    return this.layOut(this.fontSize).size;
  }

  /** The width of a text in one line at the full font size. */
  lengthOf(text: string): number {
    const { typeface, fontSize } = this;
    return typeface.widths(splitCharacters(text), fontSize).reduce((sum, width) => sum + width, 0);
  }

  override fit(): void {
    const { node, view } = this;
    const { width, height } = node;
    const left = ((width - this.textWidth) * this.horizontalAlign) / 2;
    const top = ((height - this.textHeight) * this._verticalAlign) / 2;
    view.pivot.set(node.anchorX * width - left, (1 - node.anchorY) * height - top);
    if (this._overflow === Overflow.None) return;
    const followsHeight = this._overflow !== Overflow.Wrap;
    if (width !== this.boxWidth || (followsHeight && height !== this.boxHeight)) this.redraw();
  }

  protected override relayout(): void {
    const { node, _overflow } = this;
    const { fontSize, _maxFontSize } = this;
    const layout = this.layOut(_maxFontSize ? Math.min(fontSize, _maxFontSize) : fontSize);
    const lineHeight = this.lineHeightFor(layout.size);
    this.textWidth = widthOf(layout.lines);
    this.textHeight = layout.lines.length * lineHeight;
    this.draw(layout, lineHeight);
    this.boxWidth = _overflow === Overflow.None ? this.textWidth : node.width;
    const takesHeight = _overflow === Overflow.None || _overflow === Overflow.Wrap;
    this.boxHeight = takesHeight ? this.textHeight : node.height;
    node.setSize(this.boxWidth, this.boxHeight);
    this.fit();
  }

  private layOut(fontSize: number): TextLayout {
    const { typeface, _overflow } = this;
    const { width, height } = this.node;
    const characters = splitCharacters(this.string);
    const make: LayoutMaker = (size, limit) => {
      const widths = typeface.widths(characters, size);
      return { size, characters, widths, lines: breakLines(characters, widths, limit) };
    };
    // A node without a width sets no limit yet.
    if (_overflow === Overflow.None || !width) return make(fontSize, this.maxWidth);
    if (_overflow === Overflow.Wrap) return make(fontSize, width);
    const lineHeight = this.lineHeightFor(fontSize);
    if (_overflow === Overflow.Shrink)
      return shrink(make, fontSize, lineHeight, width, height || Number.POSITIVE_INFINITY);
    const lines = Math.max(1, Math.floor(height / lineHeight));
    return clamp(make(fontSize, width), lines, width, typeface.box(ELLIPSIS).width * fontSize);
  }

  private draw({ characters, widths, lines, size }: TextLayout, lineHeight: number): void {
    const look: TextLook = {
      typeface: this.typeface,
      size,
      outline: this.effect(LabelOutline),
      shadow: this.effect(LabelShadow),
    };
    this.view.redraw(() => {
      for (const [i, { start, end, width }] of lines.entries()) {
        const x = ((this.textWidth - width) * this.horizontalAlign) / 2;
        this.view.write(
          { characters, widths, start, end: Math.min(end, this._shownCharacters) },
          x,
          baselineIn(i * lineHeight, lineHeight, size),
          look,
        );
      }
    });
  }

  private effect<T extends TextEffect>(type: new () => T): T | undefined {
    const effect = this.getComponent(type);
    return effect?.enabled ? effect : undefined;
  }
}
