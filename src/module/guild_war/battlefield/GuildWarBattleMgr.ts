import type { Node } from '#engine/scene/Node';

/** The show on the field: soldiers, towers and crystals. */
export class GuildWarBattleMgr {
  init(_root: Node): void {}

  addEvents(): void {}

  removeEvents(): void {}

  mainLoop(): void {}

  dispose(): void {}
}
