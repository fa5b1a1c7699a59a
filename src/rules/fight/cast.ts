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
import { type Buff, replacedBuffs, resistances } from './Buff';
import { bounded, WHOLE } from './bounds';
import { chooseTargets } from './chooseTargets';
import type { Fight } from './Fight';
import type { Fighter } from './Fighter';
import { strike } from './strike';
import type { FightResult } from './types';

const ANGER_WHEN_HIT = 10;

/** What a skill has done until now. Later effects of the same skill may be based on it. */
interface SkillTotals {
  damage: number;
  lastDamage: number;
  cure: number;
}

/** Damage that an effect has done, the part that its targets throw back, and the last target that does so. */
interface DamageSum {
  done: number;
  back: number;
  by: Fighter;
}

interface Cast {
  readonly fight: Fight;
  readonly caster: Fighter;
  readonly skill: SkillBaseLO;
  readonly effect: SkillEffectLO;
  readonly totals: SkillTotals;
}

/** Applies the effects of a skill in order. `others` are the fighters who set it off. */
export function cast(
  fight: Fight,
  caster: Fighter,
  skill: SkillBaseLO,
  others: readonly Fighter[] = [],
): void {
  const wasAlive = caster.lives;
  const totals: SkillTotals = { damage: 0, lastDamage: 0, cure: 0 };
  let targets = others;
  for (const id of skill.skillEffect ?? []) {
    const effect = SkillEffectLO.get(id);
    // A caster that falls by its own skill doesn't finish it. A skill that its death set off goes on.
    if (!effect || caster.lives !== wasAlive) continue;
    const now: Cast = { fight, caster, skill, effect, totals };
    targets = chooseTargets(fight, caster, effect, targets);
    const damageSum: DamageSum = { done: 0, back: 0, by: caster };
    for (const target of targets) applyEffect(now, target, damageSum);
    recoil(now, damageSum);
  }
}

function applyEffect(now: Cast, target: Fighter, damageSum: DamageSum): void {
  const { fight, caster, skill, effect, totals } = now;
  const result = fight.addResult(target, caster, skill.id, effect.id);
  fight.luck.turnTo(result.idxID);
  if (effect.type === SkillKind.Damage) {
    const thorns = target.share(Attr.AntiInjury);
    totals.lastDamage = hurt(now, target, result);
    totals.damage += totals.lastDamage;
    damageSum.done += totals.lastDamage;
    damageSum.back += totals.lastDamage * thorns;
    if (thorns) damageSum.by = target;
  } else if (effect.type === SkillKind.Cure) {
    const share = 1 + caster.share(Attr.Crue) + target.share(Attr.BeCrue);
    const amount = amountOf(now, target, effect.source, effect.ratio) * share;
    if (!target.has(BuffKind.FreeCure)) result.value = target.heal(bounded(amount), caster);
    totals.cure += result.value;
    fight.queuePassives(target, BattleCondition.Cure, caster);
    fight.queuePassives(caster, BattleCondition.OnCure, target);
  } else if (effect.type === SkillKind.CallEntity) {
    target.isHere = true;
    // A fighter who was called before may have fallen since.
    target.life ||= target.lifeMax;
  } else if (effect.type === SkillKind.Revive) {
    const amount = amountOf(now, target, effect.source, effect.ratio);
    result.value = target.heal(Math.max(1, bounded(amount)), caster);
    // Buffs that can't be removed have outlasted death.
    for (const buff of target.buffs) reportBuff(result, buff);
  }
  const isMissed = result.status === 1 << EffectStatus.Miss;
  if (target.lives && !isMissed) for (const id of effect.buffs ?? []) applyBuff(now, target, id, result);
  const isSilent = !result.buffAdd.length && !result.buffRemove.length;
  if (effect.type === SkillKind.ReleaseBuff && isSilent) fight.dropResult(result);
  else fight.close(result, target);
}

/** Returns the damage that was done. */
function hurt(now: Cast, target: Fighter, result: FightResult): number {
  const { fight, caster, skill } = now;
  const { source, ratio } = now.effect;
  const base = source === NumberSource.Atk ? undefined : amountOf(now, target, source, ratio);
  const { damage, status } = strike(caster, target, ratio / WHOLE, base, fight.luck);
  result.status = status;
  if (!damage) return 0;
  const { toLife, done } = target.lose(damage, result.buffRemove, caster);
  // `value` holds the loss of life alone; what the shields have lost shows in `shield`.
  result.value = toLife && -toLife;
  if (!target.lives) {
    fight.onDeath(target, caster);
    caster.gainAnger(skill.killRecover);
  } else {
    // Taps come so fast that they would fill the target's anger at once.
    if (!caster.setup.isHelper) target.gainAnger(ANGER_WHEN_HIT);
    fight.queuePassives(target, BattleCondition.Damage, caster);
  }
  return done;
}

/** Heals the caster by its share of the damage done, and takes the damage thrown back. Neither sets off the other. */
function recoil({ fight, caster, skill, effect }: Cast, { done, back, by }: DamageSum): void {
  if (caster.setup.isHelper || !caster.lives) return;
  const blood = caster.has(BuffKind.FreeCure) ? 0 : bounded(done * caster.share(Attr.SockBlood));
  if (blood && caster.life < caster.lifeMax) {
    const result = fight.addResult(caster, caster, skill.id, effect.id);
    result.value = caster.heal(blood, caster);
    fight.close(result, caster);
  }
  const pain = bounded(back);
  if (!pain) return;
  const result = fight.addResult(caster, by, skill.id, effect.id);
  result.value = -caster.lose(pain, result.buffRemove, by).toLife || 0;
  if (!caster.lives) fight.onDeath(caster, by);
  fight.close(result, caster);
}

/** Amount of an effect: a share, in ten-thousandths, of the value that `source` names. */
function amountOf(
  { caster, skill, totals }: Cast,
  target: Fighter,
  source: NumberSource,
  ratio: number,
): number {
  const of = (base: number) => (base * ratio) / WHOLE;
  switch (source) {
    case NumberSource.LastDamage:
      return of(totals.lastDamage);
    case NumberSource.Life:
      return of(caster.life);
    case NumberSource.MaxLife:
      return of(caster.lifeMax);
    case NumberSource.AngerCost:
      return of(skill.angerCost);
    case NumberSource.Cure:
      return of(totals.cure);
    case NumberSource.Damage:
      return of(totals.damage);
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

function applyBuff(now: Cast, target: Fighter, id: number, result: FightResult): void {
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
    const removable = target.buffs.filter(
      (buff) => buff.row.gain === gain && buff.row.dispel === BuffDispel.EBuffDispelOk,
    );
    for (const buff of removable) result.buffRemove.push(target.drop(buff));
    return;
  }
  for (const buff of replacedBuffs(target.buffs, row, skill.id)) result.buffRemove.push(target.drop(buff));
  const value = bounded(amountOf(now, target, row.source, row.ratio));
  const xId = fight.nextBuffId();
  const buff = { xId, row, type, value, skillId: skill.id, sourceId: caster.id, rounds: row.rounds };
  target.buffs.push(buff);
  reportBuff(result, buff);
}

/** Buffs without an icon aren't shown, so they aren't reported either. */
function reportBuff(result: FightResult, { xId, row, type, value }: Buff): void {
  if (row.icon) result.buffAdd.push({ xId, type, value });
}
