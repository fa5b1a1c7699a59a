import type { CharacterBox, TextMeasurer } from './TextMeasurer';

/** Measures text with the browser's canvas. */
export class CanvasMeasurer implements TextMeasurer {
  private readonly context = document.createElement('canvas').getContext('2d')!;
  private font = '';

  measure(text: string, font: string): CharacterBox {
    const { context } = this;
    // Setting a font makes the browser parse it, even the same one.
    if (font !== this.font) context.font = this.font = font;
    const box = context.measureText(text);
    return {
      width: box.width,
      left: box.actualBoundingBoxLeft,
      right: box.actualBoundingBoxRight,
      up: box.actualBoundingBoxAscent,
      down: box.actualBoundingBoxDescent,
    };
  }
}
