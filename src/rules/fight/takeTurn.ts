import { BattleCondition, BuffKind } from '#proxy/proto/BattleProto';
import { harms, holds } from './Buff';
import { cast } from './cast';
import type { Fight } from './Fight';
import type { Fighter } from './Fighter';
import type { FightResult } from './types';

const ANGER_BY_ATTACK = 25;

/** Somebody's turn: first his buffs work, then he acts if he can. Answers the skill that he has used, or 0. */
export function takeTurn(fight: Fight, actor: Fighter): number {
  const isHeld = actor.buffs.some(({ type }) => holds.has(type));
  const { active, normal } = actor;
  const canUnleash = active && actor.anger >= active.angerCost && !actor.has(BuffKind.Silence);
  const skill = isHeld ? undefined : canUnleash ? active : normal;
  const own = fight.tell(actor, actor, 0, 0);
  letBuffsWork(fight, actor, own);
  if (!actor.lives) {
    fight.close(own, actor);
    return 0;
  }
  if (skill) {
    own.skillId = skill.id;
    actor.gainAnger(skill === active ? -skill.angerCost : ANGER_BY_ATTACK);
  }
  fight.close(own, actor);
  if (skill) {
    fight.wake(actor, BattleCondition.BeforeAction, actor);
    fight.wakeUp();
    if (actor.lives) cast(fight, actor, skill);
    fight.wake(actor, skill === active ? BattleCondition.AngerSkill : BattleCondition.NormalSkill, actor);
    fight.wakeUp();
  }
  // Whatever holds for a turn holds until its end.
  const over = actor.buffs.filter(({ rounds }) => rounds <= 0);
  if (over.length) {
    const last = fight.tell(actor, actor, 0, 0);
    for (const buff of over) last.buffRemove.push(actor.drop(buff));
    fight.close(last, actor);
  }
  return skill?.id ?? 0;
}

function letBuffsWork(fight: Fight, actor: Fighter, own: FightResult): void {
  for (const buff of [...actor.buffs]) {
    const { xId, type, value } = buff;
    buff.rounds--;
    if (!actor.lives) continue;
    const giver = fight.find(buff.sourceId) ?? actor;
    if (harms.has(type)) {
      const { toLife } = actor.lose(value, own.buffRemove, giver);
      own.buffAccount.push({ xId, type, value: -toLife || 0 });
      if (!actor.lives) fight.fell(actor, giver);
    } else if (type === BuffKind.BloodResume && !actor.has(BuffKind.FreeCure)) {
      own.buffAccount.push({ xId, type, value: actor.heal(value, giver) });
    }
  }
}
