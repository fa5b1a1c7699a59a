import { Texture } from 'pixi.js';
import { frame } from '../../scene/frame';
import { type Glyph, SOLID } from './Glyph';
import { MARGIN } from './GlyphAtlas';
import type { GlyphPage } from './GlyphPage';
import { PageSource } from './PageSource';

const MAY_BE_COLORED = /\p{Extended_Pictographic}|\p{Regional_Indicator}|\ufe0f/u;

/** Paints characters in white; texts tint them. The canvas restores the texture if the device loses it. */
export class CanvasPage implements GlyphPage {
  readonly texture: Texture;
  private readonly source: PageSource;
  private readonly context: CanvasRenderingContext2D;

  constructor(size: number) {
    const canvas = document.createElement('canvas');
    canvas.width = canvas.height = size;
    // Painted by the processor, as changes are read back at once for the upload.
    this.context = canvas.getContext('2d', { willReadFrequently: true })!;
    this.source = new PageSource(canvas, this.context);
    this.texture = new Texture({ source: this.source });
  }

  paint(glyph: Glyph): void {
    const { cut, slot, character, penX, penY } = glyph;
    const { context } = this;
    const { x, y, width, height } = slot;
    context.save();
    context.beginPath();
    context.rect(x, y, width, height);
    context.clip();
    context.clearRect(x, y, width, height);
    context.font = cut.typeface.css(cut.size);
    context.fillStyle = context.strokeStyle = '#fff';
    let left = x + penX;
    const baseline = y + penY;
    if (cut.blur) {
      // Only shadows can be blurred in every browser, so the text itself is painted outside the slot.
      const shadowOffset = this.context.canvas.width * 2;
      left -= shadowOffset;
      context.shadowOffsetX = shadowOffset;
      context.shadowBlur = cut.blur * 2;
      context.shadowColor = '#fff';
    }
    if (cut.edge) {
      context.lineJoin = 'round';
      context.lineWidth = cut.edge * 2;
      context.strokeText(character, left, baseline);
    }
    if (character === SOLID)
      context.fillRect(x + MARGIN, y + MARGIN, glyph.width - 2 * MARGIN, glyph.height - 2 * MARGIN);
    else context.fillText(character, left, baseline);
    context.restore();
    glyph.isColored = MAY_BE_COLORED.test(character) && hasColors(context.getImageData(x, y, width, height));
    this.source.markChanged(slot);
    frame.contents.add(this);
  }

  /** Uploads what was painted in this frame. */
  refresh(): void {
    this.source.update();
  }
}

/** Whether a painted emoji has colours. Some devices draw it in one colour, like letters. */
function hasColors({ data }: ImageData): boolean {
  for (let i = 0; i < data.length; i += 4)
    if (data[i + 3] > 128 && data[i] + data[i + 1] + data[i + 2] < 700) return true;
  return false;
}
