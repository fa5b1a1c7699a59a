import type { Pair } from '#config/column/columns';
import { CreepLO } from '#config/table/CreepLO';
import { HangUpCreepLO } from '#config/table/hangUp';
import { HeroLO } from '#config/table/heroes';
import { readJson } from '#framework/runtime/readJson';
import { EAttrType_Battle_Enum as Attr, EBattleSide_Battle_Enum as Side } from '#proxy/proto/BattleProto';
import {
  HeroProfessionType_Hero_Enum as Profession,
  HeroRaceType_Hero_Enum as Race,
} from '#proxy/proto/HeroProto';
import { type Attributes, type GrownHero, heroAttributes, inBattle } from '../growth/heroAttributes';
import { heroSkills } from '../growth/heroSkills';
import { WHOLE } from './bounds';
import { entityId } from './fighterOf';
import type { FighterSetup } from './types';

/** A hero of the tables who is about to fight. */
export interface TableFighter extends FighterSetup {
  readonly code: number;
  readonly level: number;
  readonly section: number;
  /** Only for the eye. */
  readonly skin?: number;
}

/** A player's hero. `others` is what he has besides himself: gear, runes and the like. */
export function heroFighter(id: number, hero: GrownHero, others: Iterable<Pair> = []): TableFighter {
  return fighter(id, hero, inBattle(heroAttributes(hero, others)));
}

/** An enemy: a hero of his level without sections, with so much of the life and of the attack. */
export function creepFighter(id: number, { heroId, level, life, attack }: CreepLO): TableFighter {
  const hero = { code: heroId, level, section: 0 };
  const attributes = inBattle(heroAttributes(hero));
  const share = (attr: Attr, part: number) => Math.round(((attributes[attr] ?? 0) * part) / WHOLE);
  attributes[Attr.Life] = Math.max(1, share(Attr.Life, life));
  attributes[Attr.Atk] = share(Attr.Atk, attack);
  return fighter(id, hero, attributes);
}

/** Who waits in a round of the adventure. */
export function enemiesOf(round: number): TableFighter[] {
  const row = HangUpCreepLO.get(round);
  const slots = [row?.creep1, row?.creep2, row?.creep3, row?.creep4, row?.creep5];
  return slots.flatMap((slot, place) => {
    const [code = 0] = readJson<readonly number[]>(slot);
    const creep = CreepLO.get(code);
    return creep ? [creepFighter(entityId(Side.EBattleSideDefence, place + 1), creep)] : [];
  });
}

function fighter(id: number, hero: GrownHero, attributes: Attributes): TableFighter {
  const { code, level, section } = hero;
  const row = HeroLO.get(code);
  return {
    id,
    code,
    level,
    section,
    attributes,
    race: row?.race ?? Race.None,
    profession: row?.profession ?? Profession.Common,
    skills: heroSkills(hero),
    anger: row?.initEnergy,
    angerMax: row?.maxEnergy,
  };
}
