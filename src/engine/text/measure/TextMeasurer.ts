/** How far a character leads the pen on, and how far its ink reaches from the pen on the baseline. */
export interface CharacterBox {
  readonly width: number;
  readonly left: number;
  readonly right: number;
  readonly up: number;
  readonly down: number;
}

/** Knows how large text becomes. The font is given as in a style sheet. */
export interface TextMeasurer {
  measure(text: string, font: string): CharacterBox;
}
