import { BattleCondition, BuffKind } from '#proxy/proto/BattleProto';
import { damagesOverTime, stuns } from './Buff';
import { cast } from './cast';
import type { Fight } from './Fight';
import type { Fighter } from './Fighter';
import type { FightResult } from './types';

const ANGER_BY_ATTACK = 25;

/** Plays a fighter's turn: first its buffs work, then it acts if it can. Returns the skill that it has used, or 0. */
export function takeTurn(fight: Fight, actor: Fighter): number {
  const isHeld = actor.buffs.some(({ type }) => stuns.has(type));
  const { active, normal } = actor;
  const canUnleash = active && actor.anger >= active.angerCost && !actor.has(BuffKind.Silence);
  const skill = isHeld ? undefined : canUnleash ? active : normal;
  const actorResult = fight.addResult(actor, actor, 0, 0);
  runBuffs(fight, actor, actorResult);
  if (!actor.lives) {
    fight.close(actorResult, actor);
    return 0;
  }
  if (skill) {
    actorResult.skillId = skill.id;
    actor.gainAnger(skill === active ? -skill.angerCost : ANGER_BY_ATTACK);
  }
  fight.close(actorResult, actor);
  if (skill) {
    fight.queuePassives(actor, BattleCondition.BeforeAction, actor);
    fight.runPassives();
    if (actor.lives) cast(fight, actor, skill);
    fight.queuePassives(
      actor,
      skill === active ? BattleCondition.AngerSkill : BattleCondition.NormalSkill,
      actor,
    );
    fight.runPassives();
  }
  // Buffs last until the end of the turn in which they run out.
  const expired = actor.buffs.filter(({ rounds }) => rounds <= 0);
  if (expired.length) {
    const last = fight.addResult(actor, actor, 0, 0);
    for (const buff of expired) last.buffRemove.push(actor.drop(buff));
    fight.close(last, actor);
  }
  return skill?.id ?? 0;
}

function runBuffs(fight: Fight, actor: Fighter, actorResult: FightResult): void {
  for (const buff of [...actor.buffs]) {
    const { xId, type, value } = buff;
    buff.rounds--;
    if (!actor.lives) continue;
    const giver = fight.find(buff.sourceId) ?? actor;
    if (damagesOverTime.has(type)) {
      const { toLife } = actor.lose(value, actorResult.buffRemove, giver);
      actorResult.buffAccount.push({ xId, type, value: -toLife || 0 });
      if (!actor.lives) fight.onDeath(actor, giver);
    } else if (type === BuffKind.BloodResume && !actor.has(BuffKind.FreeCure)) {
      actorResult.buffAccount.push({ xId, type, value: actor.heal(value, giver) });
    }
  }
}
