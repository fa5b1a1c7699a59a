import type { Container } from 'pixi.js';

/** The drawing library's display status of a container that shows, along with all its ancestors. */
export const FULLY_SHOWN = 0b111;

/**
 * What a component draws on its node. The node places it, tints it and fades it; the component fits it to
 * the node's size and anchor.
 */
export interface Picture {
  readonly view: Container;
  /** Fits the picture to the node after a change of size or anchor. */
  fit?(): void;
  /** Factors from the picture's own size to the node's, for pictures that can only be scaled. */
  readonly fitX?: number;
  readonly fitY?: number;
}
