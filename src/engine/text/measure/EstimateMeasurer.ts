import { isWide } from '../lines/characters';
import type { CharacterBox, TextMeasurer } from './TextMeasurer';

/** Estimates sizes on hosts without a canvas: wide characters are square, the others half as wide. */
export class EstimateMeasurer implements TextMeasurer {
  measure(text: string, font: string): CharacterBox {
    const size = Number.parseFloat(/([\d.]+)px/.exec(font)?.[1] ?? '0');
    let width = 0;
    for (const character of text) width += isWide(character) ? size : size / 2;
    return { width, left: 0, right: width, up: size * 0.8, down: size * 0.2 };
  }
}
