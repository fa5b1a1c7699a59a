import type { Node } from '#engine/scene/Node';

/** The animated field on a main screen of the guild war. */
export interface Battlefield {
  /** Called once per screen. */
  init(root: Node): void;
  addEvents(): void;
  removeEvents(): void;
  /** Called each time the screen opens, then once a second. */
  mainLoop(): void;
  dispose(): void;
}
