import type { Pair } from '#config/column/columns';
import { CreepLO } from '#config/table/CreepLO';
import { HangUpCreepLO, type HangUpLO } from '#config/table/hangUp';
import { HeroLO } from '#config/table/heroes';
import { readJson } from '#framework/runtime/readJson';
import { EAttrType_Battle_Enum as Attr } from '#proxy/proto/BattleProto';
import { attributesOf, skillsOf } from '#server/game/heroRules';
import type { Fighter } from './fight';

/** Tables hold flat attributes in hundredths, and shares in ten-thousandths. */
const [SCALE, WHOLE] = [100, 10000];

/** A hero as he comes into a fight, with what he wears. */
export function heroFighter(code: number, level: number, section: number, gear: readonly Pair[]): Fighter {
  const values = attributesOf({ uuid: '', code, level, section, pos: 0 });
  for (const [attr, value] of gear) values[attr] = (values[attr] ?? 0) + value;
  const attributes = Object.fromEntries(Object.entries(values).map(([attr, value]) => [attr, value / SCALE]));
  const race = HeroLO.get(code)?.race ?? 0;
  return { race, skills: skillsOf(code, section), attributes, life: attributes[Attr.Life] };
}

function creepFighter(code: number): Fighter {
  const creep = CreepLO.get(code);
  if (!creep) throw new Error(`There is no enemy ${code}`);
  const { attributes, ...fighter } = heroFighter(creep.heroId, creep.level, 0, []);
  const life = (attributes[Attr.Life] * creep.life) / WHOLE;
  const attack = (attributes[Attr.Atk] * creep.attack) / WHOLE;
  return { ...fighter, attributes: { ...attributes, [Attr.Life]: life, [Attr.Atk]: attack }, life };
}

/** The enemies of each round, and how long it may last. */
export function roundsOf(stage: HangUpLO): { enemies: Fighter[]; rounds: number }[] {
  return [...(stage.round ?? [])].map((code) => {
    const group = HangUpCreepLO.get(code);
    const slots = [group?.creep1, group?.creep2, group?.creep3, group?.creep4, group?.creep5];
    const enemies = slots.flatMap((slot) => readJson<number[]>(slot).slice(0, 1)).map(creepFighter);
    return { enemies, rounds: group?.battleRound ?? 0 };
  });
}
