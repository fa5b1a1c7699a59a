import { HeroLO } from '#config/table/heroes';
import { Attr, type BattleSide, FighterKind } from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { readJson } from '#runtime/readJson';
import type { FighterSetup } from './types';

/** A fighter in a message of the protocol, or in a record made from one. */
interface FighterRecord {
  readonly entityId: number;
  readonly code: number;
  /** `FighterKind` */
  readonly type: number;
  readonly life: number;
  readonly lifeMax: number;
  readonly anger: number;
  readonly angerMax: number;
  /** JSON: values by attribute number. */
  readonly attr: unknown;
  readonly skillIds: Iterable<number>;
}

/** The id of the fighter at a place of a side; places count from 1. */
export function entityId(side: BattleSide, place: number): number {
  return side * 1000 + 100 + place;
}

/** `BattleSide` */
export const sideOf = (entityId: number): number => Math.floor(entityId / 1000);

/** The place on the fighter's side, from 1. */
export const placeOf = (entityId: number): number => entityId % 100;

/** Converts a fighter of the protocol to the setup that a fight needs. */
export function fighterOf(entity: FighterRecord): FighterSetup {
  const { entityId: id, code, type, life, lifeMax, anger, angerMax, attr, skillIds } = entity;
  const hero = HeroLO.get(code);
  return {
    id,
    race: hero?.race ?? Race.None,
    profession: hero?.profession ?? Profession.Common,
    attributes: { ...readJson<Record<number, number>>(attr), [Attr.Life]: lifeMax },
    skills: [...skillIds],
    life,
    anger,
    angerMax,
    isHelper: type === FighterKind.Destiny,
    isCalled: type === FighterKind.CallEntity,
  };
}
