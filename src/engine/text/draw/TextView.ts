import { ViewContainer } from 'pixi.js';
import { Color } from '#runtime/Color';
import { FontCut } from '../glyphs/FontCut';
import { type Glyph, SOLID } from '../glyphs/Glyph';
import { sharedGlyphs } from '../glyphs/sharedGlyphs';
import { isBlank } from '../lines/characters';
import { textResolution } from '../textResolution';
import { Depth, QuadLayer } from './QuadLayer';
import type { TextLook } from './TextLook';

/** A part of a text, from `start` to `end`. `characters` and `widths` hold the whole text. */
export interface Stretch {
  readonly characters: readonly string[];
  readonly widths: readonly number[];
  readonly start: number;
  readonly end: number;
}

/** A text in the drawing library. Positions are design units from the text's upper left, y downwards. */
export class TextView extends ViewContainer {
  override readonly renderPipeId = 'glyphs';
  readonly batched = true;
  layers: QuadLayer[] = [];
  /** Whether the layers have changed since the library built its batch from them. */
  isRebuilt = true;
  private glyphs: Glyph[] = [];
  private isResting = false;

  constructor() {
    super({});
  }

  /** Draws the text anew. Characters that were in the text before are not painted again. */
  redraw(write: () => void): void {
    const previous = this.isResting ? [] : this.glyphs;
    this.glyphs = [];
    this.isResting = false;
    for (const layer of this.layers) layer.count = 0;
    write();
    for (const glyph of previous) sharedGlyphs.release(glyph);
    // An empty layer stays: the next text may need it, and taking it out costs the whole scene a rebuild.
    const layers = this.layers.filter((layer) => layer.count || !layer.tint);
    if (layers.length !== this.layers.length) this.isRebuilt = true;
    this.layers = layers;
    for (const layer of layers) if (layer.finish()) this.isRebuilt = true;
    this.onViewUpdate();
  }

  /** Releases the text's characters while it is hidden, so that the atlas can use their room. */
  rest(): void {
    if (this.isResting) return;
    this.isResting = true;
    for (const glyph of this.glyphs) sharedGlyphs.release(glyph);
  }

  /** Takes the characters back after `rest`. Returns false if the text must be drawn anew. */
  wake(): boolean {
    if (this.isResting && !sharedGlyphs.takeAgain(this.glyphs)) return false;
    this.isResting = false;
    return true;
  }

  write(text: Stretch, x: number, baseline: number, look: TextLook): void {
    const { typeface, size, color, shadow } = look;
    const outline = typeface.drawnSize ? undefined : look.outline;
    const { pixels } = textResolution;
    const edge = (outline?.width ?? 0) * pixels;
    if (shadow) {
      const cut = FontCut.of(typeface, size * pixels, edge, shadow.blur * pixels);
      this.stamp(text, x, baseline - shadow.y, cut, size, Depth.Shadow, shadow.color);
    }
    if (outline && edge) {
      this.stamp(
        text,
        x,
        baseline,
        FontCut.of(typeface, size * pixels, edge),
        size,
        Depth.Outline,
        outline.color,
      );
    }
    this.stamp(text, x, baseline, FontCut.of(typeface, size * pixels), size, Depth.Letters, color);
  }

  /** Draws a line along a text, such as an underline. */
  rule(x: number, top: number, width: number, height: number, look: TextLook): void {
    const { outline } = look;
    const glyph = this.take(FontCut.of(look.typeface, look.size * textResolution.pixels), SOLID);
    const middle = Math.min(glyph.width, glyph.height) / 2 - 0.5;
    const draw = (depth: Depth, tint: Color | undefined, edge: number) =>
      this.layer(depth, glyph, tint).add(
        glyph,
        x - edge,
        top - edge,
        x + width + edge,
        top + height + edge,
        middle,
      );
    if (outline?.width) draw(Depth.Outline, outline.color, outline.width);
    draw(Depth.Letters, look.color, 0);
  }

  protected override updateBounds(): void {
    const { _bounds: bounds } = this;
    bounds.clear();
    for (const { positions, count } of this.layers) {
      for (let i = 0, end = count * 8; i < end; i += 8) {
        bounds.addFrame(positions[i], positions[i + 1], positions[i + 4], positions[i + 5]);
      }
    }
  }

  private stamp(
    text: Stretch,
    x: number,
    baseline: number,
    cut: FontCut,
    size: number,
    depth: Depth,
    tint?: Color,
  ) {
    // The distances between letters are whole pixels too.
    const unit = size / cut.size;
    const base = Math.round(baseline / unit);
    let pen = x / unit;
    for (let i = text.start; i < text.end; i++) {
      const character = text.characters[i];
      if (!isBlank(character)) {
        const glyph = this.take(cut, character);
        const left = Math.round(pen) - glyph.penX;
        const top = base - glyph.penY;
        const isPlain = depth === Depth.Letters && glyph.isColored;
        // An emoji has no outline and keeps its colours.
        if (depth === Depth.Letters || !glyph.isColored) {
          this.layer(depth, glyph, isPlain ? Color.WHITE : tint).add(
            glyph,
            left * unit,
            top * unit,
            (left + glyph.width) * unit,
            (top + glyph.height) * unit,
          );
        }
      }
      pen += text.widths[i] / unit;
    }
  }

  private take(cut: FontCut, character: string): Glyph {
    const glyph = sharedGlyphs.take(cut, character);
    this.glyphs.push(glyph);
    return glyph;
  }

  private layer(depth: Depth, { texture }: Glyph, tint: Color | undefined): QuadLayer {
    for (const layer of this.layers) {
      if (layer.depth === depth && layer.texture.source === texture.source && isSame(layer.tint, tint))
        return layer;
    }
    const layer = new QuadLayer(this, depth, texture, tint);
    const place = this.layers.findIndex((other) => other.depth > depth);
    this.layers.splice(place < 0 ? this.layers.length : place, 0, layer);
    this.isRebuilt = true;
    return layer;
  }
}

function isSame(one: Color | undefined, other: Color | undefined): boolean {
  return one === other || (!!one && !!other && one.equals(other));
}
