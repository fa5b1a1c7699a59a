import { Attr, EffectStatus } from '#proxy/proto/BattleProto';
import { Race } from '#proxy/proto/HeroProto';
import { bounded } from './bounds';
import type { Fighter } from './Fighter';
import type { Luck } from './Luck';

/** Whom each race beats. */
const prey: Partial<Record<Race, Race>> = {
  [Race.Fire]: Race.Wind,
  [Race.Wind]: Race.Soil,
  [Race.Soil]: Race.Water,
  [Race.Water]: Race.Fire,
};
const OVER_PREY = 1.25;

/** No chance is higher, and none is below 0. */
const MOST_LIKELY = 0.8;
const CRIT_CHANCE = 0.05;
const [CRIT, PARRY, LEAST_PARRY] = [1.5, 0.6, 0.2];
/** The hand isn't always the same. */
const [WEAKEST, RANGE] = [0.95, 0.1];

/**
 * What a blow does: the attack against the defence, times the ratio. A `base` of another origin knows no defence.
 * A miss does nothing, everything else at least 1.
 */
export function strike(
  caster: Fighter,
  target: Fighter,
  ratio: number,
  base: number | undefined,
  luck: Luck,
): { damage: number; status: number } {
  const happens = (chance: number) => luck.next() < Math.min(MOST_LIKELY, chance);
  if (happens(target.share(Attr.Miss) - caster.share(Attr.Hit)))
    return { damage: 0, status: 1 << EffectStatus.Miss };
  const rate = 1 + caster.share(Attr.HurtRate) - target.share(Attr.FreeHurtRate);
  let damage = (base ?? againstDefence(caster, target) * ratio) * rate;
  let status = 0;
  if (prey[caster.setup.race] === target.setup.race) {
    damage *= OVER_PREY;
    status |= 1 << EffectStatus.Restraint;
  }
  if (happens(CRIT_CHANCE + caster.share(Attr.Crit) - target.share(Attr.Toughness))) {
    damage *= Math.max(1, CRIT + caster.share(Attr.CritHurt) - target.share(Attr.CritHurtFree));
    status |= 1 << EffectStatus.Crit;
  }
  if (happens(target.share(Attr.Parry) - caster.share(Attr.Precise))) {
    damage *= Math.max(LEAST_PARRY, PARRY - target.share(Attr.ParryCoff) / 2);
    status |= 1 << EffectStatus.Parry;
  }
  return { damage: Math.max(1, bounded(damage * (WEAKEST + RANGE * luck.next()))), status };
}

function againstDefence(caster: Fighter, target: Fighter): number {
  const attack = caster.value(Attr.Atk);
  const broken = Math.min(1, Math.max(0, caster.share(Attr.ArmorBreak) - target.share(Attr.Tenacity)));
  return attack && (attack * attack) / (attack + target.value(Attr.Defence) * (1 - broken));
}
