import type { Pair } from '#config/column/columns';
import { CreepLO } from '#config/table/CreepLO';
import { HeroLO } from '#config/table/heroes';
import { Attr, BattleSide } from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { type JsonText, readJson } from '#runtime/readJson';
import { type Attributes, type GrownHero, heroAttributes, inBattle } from '../growth/heroAttributes';
import { heroSkills } from '../growth/heroSkills';
import { WHOLE } from './bounds';
import { entityId } from './fighterOf';
import type { FighterSetup } from './types';

/** A fighter made from table rows, with what screens show of it. */
export interface TableFighter extends FighterSetup {
  readonly code: number;
  readonly level: number;
  readonly section: number;
  /** Changes the looks only. */
  readonly skin?: number;
  readonly isBoss?: boolean;
}

type Creep = readonly [creep: number, isBoss?: number];

/** A row of any table that lists enemies: one column for each place, or all of them in one. */
export interface CreepRow {
  readonly creep1?: JsonText<Creep>;
  readonly creep2?: JsonText<Creep>;
  readonly creep3?: JsonText<Creep>;
  readonly creep4?: JsonText<Creep>;
  readonly creep5?: JsonText<Creep>;
  readonly creep6?: JsonText<Creep>;
  readonly creeps?: JsonText<readonly Creep[]>;
}

/** A player's hero. `others` are the attributes that come from elsewhere: gear, runes and the like. */
export function heroFighter(id: number, hero: GrownHero, others: Iterable<Pair> = []): TableFighter {
  return fighter(id, hero, inBattle(heroAttributes(hero, others)));
}

/** An enemy: a hero of the row's level without sections, with the row's shares of life and attack. */
export function creepFighter(id: number, { heroId, level, life, attack }: CreepLO): TableFighter {
  const hero = { code: heroId, level, section: 0 };
  const attributes = inBattle(heroAttributes(hero));
  const share = (attr: Attr, part: number) => Math.round(((attributes[attr] ?? 0) * part) / WHOLE);
  attributes[Attr.Life] = Math.max(1, share(Attr.Life, life));
  attributes[Attr.Atk] = share(Attr.Atk, attack);
  return fighter(id, hero, attributes);
}

/** The enemies that a row lists, at full life. */
export function enemiesOf(row: CreepRow | undefined): TableFighter[] {
  if (!row) return [];
  const { creep1, creep2, creep3, creep4, creep5, creep6, creeps } = row;
  const slots = [creep1, creep2, creep3, creep4, creep5, creep6].map(
    (slot): Partial<Creep> => readJson(slot),
  );
  const line: readonly Partial<Creep>[] = creeps ? readJson(creeps) : slots;
  return line.flatMap(([code = 0, isBoss = 0], i) => {
    const creep = CreepLO.get(code);
    if (!creep) return [];
    return [{ ...creepFighter(entityId(BattleSide.EBattleSideDefence, i + 1), creep), isBoss: isBoss === 1 }];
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
