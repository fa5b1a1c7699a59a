import type { Container } from 'pixi.js';

/** All of the drawing library's flags for what shows, ancestors included. */
export const SHOWN = 0b111;

/**
 * What a component draws on its node. The node places it, tints it and fades it; the component fits it to
 * the node's size and anchor.
 */
export interface Picture {
  readonly view: Container;
  /** Fits the picture to the node after a change of size or anchor. */
  fit?(): void;
  /** Factors from the picture's own size to the size wanted, for pictures that only know scale. */
  readonly fitX?: number;
  readonly fitY?: number;
}
