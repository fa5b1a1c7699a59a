/** The advance width of a character, and how far its ink extends from the pen's place on the baseline. */
export interface CharacterBox {
  readonly width: number;
  readonly left: number;
  readonly right: number;
  readonly up: number;
  readonly down: number;
}

/** Measures text. The font is given in CSS notation. */
export interface TextMeasurer {
  measure(text: string, font: string): CharacterBox;
}
