import type { Node } from '#engine/scene/Node';

/** What a main screen of the war asks of the show on its field. */
export interface Battlefield {
  /** Once for each screen. */
  init(root: Node): void;
  addEvents(): void;
  removeEvents(): void;
  /** At each opening, and then once a second. */
  mainLoop(): void;
  dispose(): void;
}
