import type { SkillEffectLO } from '#config/table/skills';
import { Attr, HurtTargetType, SkillKind, TargetType } from '#proxy/proto/BattleProto';
import type { Fight } from './Fight';
import type { Fighter } from './Fighter';

type Test = (fighter: Fighter) => boolean;
type Rank = (fighter: Fighter) => number;

/** Which fighters an effect can have as targets. For all other kinds: the living. */
const targetTests: Partial<Record<SkillKind, Test>> = {
  [SkillKind.Revive]: ({ isHere, life }) => isHere && life <= 0,
  [SkillKind.CallEntity]: ({ setup, lives }) => setup.isCalled === true && !lives,
};

/** Sort keys of the targets: fighters with the lowest values come first. */
const ranks: Partial<Record<HurtTargetType, Rank>> = {
  [HurtTargetType.MinLife]: ({ life }) => life,
  [HurtTargetType.MaxLife]: ({ life }) => -life,
  [HurtTargetType.MinRatioLife]: ({ life, lifeMax }) => life / lifeMax,
  [HurtTargetType.MaxRatioLife]: ({ life, lifeMax }) => -life / lifeMax,
  [HurtTargetType.MinAttack]: (fighter) => fighter.value(Attr.Atk),
  [HurtTargetType.MaxAttack]: (fighter) => -fighter.value(Attr.Atk),
  [HurtTargetType.MinSpeed]: (fighter) => fighter.value(Attr.Speed),
  [HurtTargetType.MaxSpeed]: (fighter) => -fighter.value(Attr.Speed),
  [HurtTargetType.MinAnger]: ({ anger }) => anger,
  [HurtTargetType.MaxAnger]: ({ anger }) => -anger,
  [HurtTargetType.Back]: ({ place }) => -place,
};

/** The targets of an effect. `others` are those of the effect before it, or the fighters who set the skill off. */
export function chooseTargets(
  fight: Fight,
  caster: Fighter,
  effect: SkillEffectLO,
  others: readonly Fighter[],
): Fighter[] {
  const { type, hurtTarget, hurtTargetNum } = effect;
  const isPossible = targetTests[type as SkillKind] ?? (({ lives }) => lives);
  let list = candidatesOf(fight, caster, effect.targetType, others).filter(isPossible);
  if (hurtTarget === HurtTargetType.NotSelf || hurtTarget === HurtTargetType.AllNotSelf) {
    list = list.filter((fighter) => fighter !== caster);
  }
  if (hurtTarget === HurtTargetType.All || hurtTarget === HurtTargetType.AllNotSelf) return list;
  if (hurtTarget === HurtTargetType.Row) {
    const front = list.filter((fighter) => fight.isInFront(fighter));
    return front.length ? front : list;
  }
  const rank =
    hurtTarget === HurtTargetType.Random ? fight.randomNumbers() : ranks[hurtTarget as HurtTargetType];
  if (rank) {
    const order = new Map(list.map((fighter) => [fighter, rank(fighter)]));
    list.sort((a, b) => (order.get(a) ?? 0) - (order.get(b) ?? 0));
  }
  return list.slice(0, Math.max(1, hurtTargetNum));
}

function candidatesOf(
  fight: Fight,
  caster: Fighter,
  target: TargetType,
  others: readonly Fighter[],
): readonly Fighter[] {
  switch (target) {
    case TargetType.Self:
      return [caster];
    case TargetType.Friend:
      return fight.inPlace.filter(({ side }) => side === caster.side);
    case TargetType.Enemy:
      return fight.inPlace.filter(({ side }) => side !== caster.side);
    case TargetType.All:
      return fight.inPlace;
    case TargetType.Target:
      return others.filter(({ setup }) => !setup.isHelper);
    default:
      return [];
  }
}
