import { HeroLO } from '#config/table/heroes';
import { Attr, type BattleSide, FighterKind } from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { readJson } from '#runtime/readJson';
import type { FighterSetup } from './types';

/** What a message of the protocol, or a record that was made of it, says of a fighter. */
export interface EntityRecord {
  readonly entityId: number;
  readonly code: number;
  /** `FighterKind` */
  readonly type: number;
  readonly life: number;
  readonly lifeMax: number;
  readonly anger: number;
  readonly angerMax: number;
  /** JSON: the attributes by their numbers. */
  readonly attr: unknown;
  readonly skillIds: Iterable<number>;
}

/** The number of whoever stands at a place, from 1, of a side. */
export function entityId(side: BattleSide, place: number): number {
  return side * 1000 + 100 + place;
}

/** `BattleSide` */
export const sideOf = (entityId: number): number => Math.floor(entityId / 1000);

/** From 1. */
export const placeOf = (entityId: number): number => entityId % 100;

/** A fighter of the protocol, ready to fight. */
export function fighterOf(entity: EntityRecord): FighterSetup {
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
