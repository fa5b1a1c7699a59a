import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { AbyssMazeHeroInfo_AbyssMazeHero_S2C } from './AbyssMazeHeroProto';
import { SClientReward_GameDef_S2C } from './GameDefProto';

export enum AbyssMazeGameStatus_AbyssMaze_Enum {
  /** Not begun. */
  Zero = 0,
  Gaming = 1,
  End = 2,
}
export { AbyssMazeGameStatus_AbyssMaze_Enum as MazeStatus };

/** The content of a cell. */
export enum AbyssMazeGridType_AbyssMaze_Enum {
  Zero = 0,
  Mine = 1,
  NextLevel = 2,
  Boss = 3,
  TreasureChest = 4,
}
export { AbyssMazeGridType_AbyssMaze_Enum as MazeGrid };

/** Cells are numbered from 1, row by row. */
const cell = { index: optional(1, 'uint32') };

/** The whole state of the maze after a step. */
const state = {
  err: optional(1, 'uint32'),
  info: optional(2, () => AbyssMazeInfo_AbyssMaze_S2C),
  /** The cells of the layer. */
  mapInfo: map(3, 'uint32', () => GridInfo_AbyssMaze_S2C),
  /** By `AbyssMazeGridType_AbyssMaze_Enum`. */
  mapProp: map(4, 'uint32', () => GridCountInfo_AbyssMaze_S2C),
  heroList: repeated(5, () => AbyssMazeHeroInfo_AbyssMazeHero_S2C),
};

export class AbyssMazeInfo_AbyssMaze_S2C extends message({
  /** `AbyssMazeGameStatus_AbyssMaze_Enum` */
  status: optional(1, 'uint32'),
  curLayer: optional(2, 'uint32'),
  /** Number of times that the player may still enter. */
  count: optional(3, 'uint32'),
}) {}

export class GridInfo_AbyssMaze_S2C extends message({
  /** The event that waits there. */
  eventId: optional(1, 'uint32'),
  /** The cell is open. */
  isTurn: optional(2, 'bool'),
  /** Number of hidden mines around the cell. */
  num: optional(3, 'uint32'),
}) {}

/** Number of things of one kind in the layer, and of those that are done. */
export class GridCountInfo_AbyssMaze_S2C extends message({
  done: optional(1, 'uint32'),
  total: optional(2, 'uint32'),
}) {}

export class GetAbyssMazeInfo_AbyssMaze_C2S extends message({}) {}

export class GetAbyssMazeInfoR_AbyssMaze_S2C extends message(state) {}

export class StartGame_AbyssMaze_C2S extends message({
  /** Slot to the hero's uuid. */
  formation: map(1, 'uint32', 'string'),
}) {}

export class StartGameR_AbyssMaze_S2C extends message(state) {}

/** Opens a cell. */
export class KnockFloor_AbyssMaze_C2S extends message(cell) {}

export class KnockFloorR_AbyssMaze_S2C extends message({
  ...state,
  index: optional(6, 'uint32'),
  /** The slot of the hero who was hurt by a mine; 0: none. */
  mazeBloodPos: optional(7, 'uint32'),
}) {}

export class GetReward_AbyssMaze_C2S extends message(cell) {}

export class GetRewardR_AbyssMaze_S2C extends message({
  ...state,
  index: optional(6, 'uint32'),
  clientReward: optional(7, () => SClientReward_GameDef_S2C),
}) {}

/** Fights the enemy in a cell. The battle comes as a push of its own. */
export class Challenge_AbyssMaze_C2S extends message(cell) {}

export class ChallengeR_AbyssMaze_S2C extends message({ ...state, index: optional(6, 'uint32') }) {}

export class NextLevel_AbyssMaze_C2S extends message({}) {}

export class NextLevelR_AbyssMaze_S2C extends message(state) {}
