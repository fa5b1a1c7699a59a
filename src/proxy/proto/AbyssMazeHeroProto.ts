import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  Rune_GameDef_S2C,
  SClientCost_GameDef_S2C,
} from './GameDefProto';

const heroes = {
  err: optional(1, 'uint32'),
  heroList: repeated(2, () => AbyssMazeHeroInfo_AbyssMazeHero_S2C),
};

/** A hero as it entered the maze. What the player changes outside has no effect inside. */
export class AbyssMazeHeroInfo_AbyssMazeHero_S2C extends message({
  hero: optional(1, () => Hero_GameDef_S2C),
  equipList: repeated(2, () => Equip_GameDef_S2C),
  runeList: repeated(3, () => Rune_GameDef_S2C),
  heroArtifactList: repeated(4, () => HeroArtifact_GameDef_S2C),
  isAlive: optional(5, 'bool'),
  magicalList: repeated(6, () => Magical_GameDef_S2C),
  /** Life left. */
  bloodvolume: optional(7, 'uint64'),
  /** Number of times that it was revived. */
  resurrectionnum: optional(8, 'uint32'),
}) {}

export class GetAbyssMazeHeroInfo_AbyssMazeHero_C2S extends message({}) {}

export class GetAbyssMazeHeroInfoR_AbyssMazeHero_S2C extends message(heroes) {}

export class PutHeroOn_AbyssMazeHero_C2S extends message({ uuid: optional(1, 'string') }) {}

export class PutHeroOnR_AbyssMazeHero_S2C extends message(heroes) {}

export class PutHeroDown_AbyssMazeHero_C2S extends message({
  uuids: repeated(1, 'string'),
  type: optional(2, 'uint32'),
}) {}

export class PutHeroDownR_AbyssMazeHero_S2C extends message(heroes) {}

export class ChangeFormation_AbyssMazeHero_C2S extends message({
  /** Slot to the hero's uuid. */
  formation: map(1, 'uint32', 'string'),
}) {}

export class ChangeFormationR_AbyssMazeHero_S2C extends message(heroes) {}

export class Resurrection_AbyssMazeHero_C2S extends message({ uuid: repeated(1, 'string') }) {}

export class ResurrectionR_AbyssMazeHero_S2C extends message({
  ...heroes,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class ClearHeroList_AbyssMazeHero_C2S extends message({}) {}

export class ClearHeroListR_AbyssMazeHero_S2C extends message(heroes) {}

export class AbyssMazeHeroListP_AbyssMazeHero_S2C extends message({
  heroList: repeated(1, () => AbyssMazeHeroInfo_AbyssMazeHero_S2C),
}) {}
