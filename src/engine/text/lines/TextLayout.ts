import type { Line } from './LineBreaker';

/** A text in one size, broken into lines. */
export interface TextLayout {
  readonly size: number;
  readonly characters: readonly string[];
  readonly widths: readonly number[];
  readonly lines: readonly Line[];
}

/** Lays a text out in a font size. Its lines break at a width, or only at line feeds. */
export type LayoutMaker = (size: number, limit?: number) => TextLayout;

export function widthOf(lines: readonly Line[]): number {
  let widest = 0;
  for (const { width } of lines) widest = Math.max(widest, width);
  return widest;
}
