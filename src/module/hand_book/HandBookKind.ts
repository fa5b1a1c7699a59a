import type { Ending } from '#extension/socket/RequestGate';
import type { EntityType } from '#proxy/proto/CommonProto';

/** How the player stands with something that can be collected. Also the order of the grid. */
export enum HandBookItemState {
  /** He has it, and nothing of it is claimed yet. */
  canActive = 0,
  /** There is more to claim. */
  hasRedPointAndActiced = 1,
  actived = 2,
  unActive = 3,
}

/** Something that can be collected, as its table names it. */
export interface HandBookSource {
  readonly type: EntityType;
  readonly code: number;
  /** Quality. */
  readonly color: number;
  /** Shared by all forms of a hero, or all grades of a toy. */
  readonly subType?: number;
  readonly profession?: number;
}

/** What the player has of it: the form that shows, and how it stands with it. */
export interface HandBookStanding {
  readonly code: number;
  readonly state: HandBookItemState;
}

/** What a cell shows. */
export interface HandBookFace {
  readonly name: string;
  readonly picture: string;
  /** What the next claim is worth. */
  readonly points: number;
  readonly stars?: number;
  readonly badge?: string;
}

/** What the handbook asks of the feature that keeps a kind of thing. Each claim has to raise the score of the hero store. */
export interface HandBookKind {
  getAllInfo(): readonly HandBookSource[];
  standingOf(source: HandBookSource): HandBookStanding;
  faceOf(code: number): HandBookFace;
  /** Claims the next star points, if there still are some. */
  claim(code: number, end: Ending): void;
  showDetail(source: HandBookSource, code: number): void;
}
