import type { Ending } from '#extension/socket/RequestGate';
import type { EntityType } from '#proxy/proto/CommonProto';

/** State of an entry in the handbook. The grid is sorted by these values. */
export enum HandBookItemState {
  /** The player has it, and can claim the first points for it. */
  canActive = 0,
  /** Points have been claimed before, and there are more to claim. */
  hasRedPointAndActiced = 1,
  actived = 2,
  unActive = 3,
}

/** Something that can be collected, from its table. */
export interface HandBookSource {
  readonly type: EntityType;
  readonly code: number;
  /** Quality. */
  readonly color: number;
  /** Shared by all forms of a hero, or all grades of a toy. */
  readonly subType?: number;
  readonly profession?: number;
}

/** The player's progress with an entry. `code` is the form that the cell shows. */
export interface HandBookStanding {
  readonly code: number;
  readonly state: HandBookItemState;
}

/** What a cell shows. */
export interface HandBookFace {
  readonly name: string;
  readonly picture: string;
  /** Star points that the next claim brings. */
  readonly points: number;
  readonly stars?: number;
  readonly badge?: string;
}

/** Implemented by a feature to show its things in the handbook. Claims have to raise the score in the hero store. */
export interface HandBookKind {
  getAllInfo(): readonly HandBookSource[];
  standingOf(source: HandBookSource): HandBookStanding;
  faceOf(code: number): HandBookFace;
  /** Claims the next star points, if there still are some. */
  claim(code: number, end: Ending): void;
  showDetail(source: HandBookSource, code: number): void;
}
