import type { Triple } from '#config/column/columns';

/** Where a tapped cell is, which decides how its details are shown. Prefabs store the numbers. */
export enum EntityActionType {
  /** A small detail next to the cell. */
  Detial = 0,
  /** The full detail screen. */
  Detial_User = 1,
  /** In a display of rewards. */
  Detial_Reward = 2,
  /** In a screen of magic artifacts. */
  Detial_Magic = 3,
}

/** How the player is told that there isn't enough of something. */
export enum EntityGetWayType {
  Text = 1,
  Panel = 2,
}

/** A thing with more than its amount. `uuid` names one owned piece, `originData` is its full record. */
export interface EntityRecord {
  type: number;
  code: number;
  num?: number;
  uuid?: string | number;
  originData?: unknown;
  /** Cells don't write its count. */
  hidesNum?: boolean;
}

/** What is given, spent or shown. Loaders, cells and price buttons accept both forms. */
export type EntityLike = Triple | EntityRecord;

const isTriple = (thing: EntityLike): thing is Triple => Array.isArray(thing);

export const recordOf = (thing: EntityLike): EntityRecord =>
  isTriple(thing) ? { type: thing[0], code: thing[1], num: thing[2] } : thing;

/** A plain value record. */
export class EntityLO implements EntityRecord {
  constructor(
    public type = 0,
    public code = 0,
    public num = 0,
  ) {}
}
