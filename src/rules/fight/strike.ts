import { Attr, EffectStatus } from '#proxy/proto/BattleProto';
import { Race } from '#proxy/proto/HeroProto';
import { bounded } from './bounds';
import type { Fighter } from './Fighter';
import type { Luck } from './Luck';

/** The race that each race is strong against. */
const weakerRaces: Partial<Record<Race, Race>> = {
  [Race.Fire]: Race.Wind,
  [Race.Wind]: Race.Soil,
  [Race.Soil]: Race.Water,
  [Race.Water]: Race.Fire,
};
const RACE_FACTOR = 1.25;

/** Upper limit for the chances of a miss, a critical hit and a parry. */
const MAX_CHANCE = 0.8;
const CRIT_CHANCE = 0.05;
/** Factors for the damage of critical and parried hits. Parrying never lowers the damage below the last one. */
const [CRIT_FACTOR, PARRY_FACTOR, MIN_PARRY_FACTOR] = [1.5, 0.6, 0.2];
/** Damage varies at random by 5 % up or down. */
const [MIN_VARIATION, VARIATION_RANGE] = [0.95, 0.1];

/**
 * Damage of a hit: the attack against the target's defence, times `ratio`. A given `base` replaces both, and ignores
 * the defence. A miss does nothing, everything else at least 1.
 */
export function strike(
  caster: Fighter,
  target: Fighter,
  ratio: number,
  base: number | undefined,
  luck: Luck,
): { damage: number; status: number } {
  const happens = (chance: number) => luck.next() < Math.min(MAX_CHANCE, chance);
  if (happens(target.share(Attr.Miss) - caster.share(Attr.Hit)))
    return { damage: 0, status: 1 << EffectStatus.Miss };
  const rate = 1 + caster.share(Attr.HurtRate) - target.share(Attr.FreeHurtRate);
  let damage = (base ?? againstDefence(caster, target) * ratio) * rate;
  let status = 0;
  if (weakerRaces[caster.setup.race] === target.setup.race) {
    damage *= RACE_FACTOR;
    status |= 1 << EffectStatus.Restraint;
  }
  if (happens(CRIT_CHANCE + caster.share(Attr.Crit) - target.share(Attr.Toughness))) {
    damage *= Math.max(1, CRIT_FACTOR + caster.share(Attr.CritHurt) - target.share(Attr.CritHurtFree));
    status |= 1 << EffectStatus.Crit;
  }
  if (happens(target.share(Attr.Parry) - caster.share(Attr.Precise))) {
    damage *= Math.max(MIN_PARRY_FACTOR, PARRY_FACTOR - target.share(Attr.ParryCoff) / 2);
    status |= 1 << EffectStatus.Parry;
  }
  const variation = MIN_VARIATION + VARIATION_RANGE * luck.next();
  return { damage: Math.max(1, bounded(damage * variation)), status };
}

function againstDefence(caster: Fighter, target: Fighter): number {
  const attack = caster.value(Attr.Atk);
  const ignored = Math.min(1, Math.max(0, caster.share(Attr.ArmorBreak) - target.share(Attr.Tenacity)));
  return attack && (attack * attack) / (attack + target.value(Attr.Defence) * (1 - ignored));
}
