import { BuffLO, type SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  Attr,
  BattleCondition,
  BuffDispel,
  BuffGain,
  BuffKind,
  EffectStatus,
  NumberSource,
  SkillKind,
} from '#proxy/proto/BattleProto';
import { type Buff, crowdedOut, resistances } from './Buff';
import { bounded, WHOLE } from './bounds';
import { chooseTargets } from './chooseTargets';
import type { Fight } from './Fight';
import type { Fighter } from './Fighter';
import { strike } from './strike';
import type { FightResult } from './types';

const ANGER_WHEN_HIT = 10;

/** What a skill has done so far, which its later effects may be measured by. */
interface Deeds {
  damage: number;
  lastDamage: number;
  cure: number;
}

/** The damage that an effect has done, and what comes back of it. */
interface Toll {
  done: number;
  back: number;
  by: Fighter;
}

interface Cast {
  readonly fight: Fight;
  readonly caster: Fighter;
  readonly skill: SkillBaseLO;
  readonly effect: SkillEffectLO;
  readonly deeds: Deeds;
}

/** Lets the effects of a skill happen, one after the other. `others` are those who have set it off. */
export function cast(
  fight: Fight,
  caster: Fighter,
  skill: SkillBaseLO,
  others: readonly Fighter[] = [],
): void {
  const wasAlive = caster.lives;
  const deeds: Deeds = { damage: 0, lastDamage: 0, cure: 0 };
  let met = others;
  for (const id of skill.skillEffect ?? []) {
    const effect = SkillEffectLO.get(id);
    // Who falls by his own skill doesn't finish it; a last will is another matter.
    if (!effect || caster.lives !== wasAlive) continue;
    const now: Cast = { fight, caster, skill, effect, deeds };
    met = chooseTargets(fight, caster, effect, met);
    const toll: Toll = { done: 0, back: 0, by: caster };
    for (const target of met) meet(now, target, toll);
    recoil(now, toll);
  }
}

function meet(now: Cast, target: Fighter, toll: Toll): void {
  const { fight, caster, skill, effect, deeds } = now;
  const result = fight.tell(target, caster, skill.id, effect.id);
  fight.luck.turnTo(result.idxID);
  if (effect.type === SkillKind.Damage) {
    const thorns = target.share(Attr.AntiInjury);
    deeds.lastDamage = hurt(now, target, result);
    deeds.damage += deeds.lastDamage;
    toll.done += deeds.lastDamage;
    toll.back += deeds.lastDamage * thorns;
    if (thorns) toll.by = target;
  } else if (effect.type === SkillKind.Cure) {
    const share = 1 + caster.share(Attr.Crue) + target.share(Attr.BeCrue);
    const amount = amountOf(now, target, effect.source, effect.ratio) * share;
    if (!target.has(BuffKind.FreeCure)) result.value = target.heal(bounded(amount), caster);
    deeds.cure += result.value;
    fight.wake(target, BattleCondition.Cure, caster);
    fight.wake(caster, BattleCondition.OnCure, target);
  } else if (effect.type === SkillKind.CallEntity) {
    target.isHere = true;
    // He may have fallen since he was called last.
    target.life ||= target.lifeMax;
  } else if (effect.type === SkillKind.Revive) {
    const amount = amountOf(now, target, effect.source, effect.ratio);
    result.value = target.heal(Math.max(1, bounded(amount)), caster);
    // What can't be taken away has outlasted death.
    for (const buff of target.buffs) tellBuff(result, buff);
  }
  const isMissed = result.status === 1 << EffectStatus.Miss;
  if (target.lives && !isMissed) for (const id of effect.buffs ?? []) give(now, target, id, result);
  const isSilent = !result.buffAdd.length && !result.buffRemove.length;
  if (effect.type === SkillKind.ReleaseBuff && isSilent) fight.forget(result);
  else fight.close(result, target);
}

/** Answers the damage that was done. */
function hurt(now: Cast, target: Fighter, result: FightResult): number {
  const { fight, caster, skill } = now;
  const { source, ratio } = now.effect;
  const base = source === NumberSource.Atk ? undefined : amountOf(now, target, source, ratio);
  const { damage, status } = strike(caster, target, ratio / WHOLE, base, fight.luck);
  result.status = status;
  if (!damage) return 0;
  const { toLife, done } = target.lose(damage, result.buffRemove, caster);
  // A shield tells by itself what it has lost.
  result.value = toLife && -toLife;
  if (!target.lives) {
    fight.fell(target, caster);
    caster.gainAnger(skill.killRecover);
  } else {
    // Taps are many: whom they meet would be full of anger at once.
    if (!caster.setup.isHelper) target.gainAnger(ANGER_WHEN_HIT);
    fight.wake(target, BattleCondition.Damage, caster);
  }
  return done;
}

/** What the damage does to the one who did it, for good and for bad. Neither sets off the other. */
function recoil({ fight, caster, skill, effect }: Cast, { done, back, by }: Toll): void {
  if (caster.setup.isHelper || !caster.lives) return;
  const blood = caster.has(BuffKind.FreeCure) ? 0 : bounded(done * caster.share(Attr.SockBlood));
  if (blood && caster.life < caster.lifeMax) {
    const result = fight.tell(caster, caster, skill.id, effect.id);
    result.value = caster.heal(blood, caster);
    fight.close(result, caster);
  }
  const pain = bounded(back);
  if (!pain) return;
  const result = fight.tell(caster, by, skill.id, effect.id);
  result.value = -caster.lose(pain, result.buffRemove, by).toLife || 0;
  if (!caster.lives) fight.fell(caster, by);
  fight.close(result, caster);
}

/** What a ratio makes of the number that it is taken of. */
function amountOf(
  { caster, skill, deeds }: Cast,
  target: Fighter,
  source: NumberSource,
  ratio: number,
): number {
  const of = (base: number) => (base * ratio) / WHOLE;
  switch (source) {
    case NumberSource.LastDamage:
      return of(deeds.lastDamage);
    case NumberSource.Life:
      return of(caster.life);
    case NumberSource.MaxLife:
      return of(caster.lifeMax);
    case NumberSource.AngerCost:
      return of(skill.angerCost);
    case NumberSource.Cure:
      return of(deeds.cure);
    case NumberSource.Damage:
      return of(deeds.damage);
    case NumberSource.TLife:
      return of(target.life);
    case NumberSource.TMaxLife:
      return of(target.lifeMax);
    case NumberSource.ValidValue:
      return ratio;
    default:
      return of(caster.value(Attr.Atk));
  }
}

function give(now: Cast, target: Fighter, id: number, result: FightResult): void {
  const { fight, caster, skill, effect } = now;
  const row = BuffLO.get(id);
  if (!row) return;
  const type: BuffKind = row.type;
  let chance = effect.buffRate / WHOLE;
  if (row.gain === BuffGain.EBuffGainTypeDebuff) {
    const resistance = resistances[type];
    const free = target.share(Attr.FreeControl) + (resistance ? target.share(resistance) : 0);
    chance *= Math.max(0, 1 + caster.share(Attr.BuffControl) - free);
  }
  if (fight.luck.next() >= chance) return;
  if (type === BuffKind.Disperse || type === BuffKind.DebuffsDisperse) {
    const gain = type === BuffKind.Disperse ? BuffGain.EBuffGainTypeBuff : BuffGain.EBuffGainTypeDebuff;
    const loose = target.buffs.filter(
      (buff) => buff.row.gain === gain && buff.row.dispel === BuffDispel.EBuffDispelOk,
    );
    for (const buff of loose) result.buffRemove.push(target.drop(buff));
    return;
  }
  for (const buff of crowdedOut(target.buffs, row, skill.id)) result.buffRemove.push(target.drop(buff));
  const value = bounded(amountOf(now, target, row.source, row.ratio));
  const xId = fight.nextBuff();
  const buff = { xId, row, type, value, skillId: skill.id, sourceId: caster.id, rounds: row.rounds };
  target.buffs.push(buff);
  tellBuff(result, buff);
}

/** What has no picture is a part of its bearer, and nobody hears of it. */
function tellBuff(result: FightResult, { xId, row, type, value }: Buff): void {
  if (row.icon) result.buffAdd.push({ xId, type, value });
}
