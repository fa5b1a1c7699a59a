import type { SkillEffectLO } from '#config/table/skills';
import {
  EAttrType_Battle_Enum as Attr,
  EHurtTargetType_Battle_Enum as Choice,
  ESkillType_Battle_Enum as SkillKind,
  ETargetType_Battle_Enum as Target,
} from '#proxy/proto/BattleProto';
import type { Fight } from './Fight';
import type { Fighter } from './Fighter';

type Test = (fighter: Fighter) => boolean;
type Rank = (fighter: Fighter) => number;

/** Whom an effect can meet: the living, but for a few. */
const awaited: Partial<Record<SkillKind, Test>> = {
  [SkillKind.Revive]: ({ isHere, life }) => isHere && life <= 0,
  [SkillKind.CallEntity]: ({ isHere }) => !isHere,
};

/** Who comes first: those of whom these are lowest. */
const ranks: Partial<Record<Choice, Rank>> = {
  [Choice.MinLife]: ({ life }) => life,
  [Choice.MaxLife]: ({ life }) => -life,
  [Choice.MinRatioLife]: ({ life, lifeMax }) => life / lifeMax,
  [Choice.MaxRatioLife]: ({ life, lifeMax }) => -life / lifeMax,
  [Choice.MinAttack]: (fighter) => fighter.value(Attr.Atk),
  [Choice.MaxAttack]: (fighter) => -fighter.value(Attr.Atk),
  [Choice.MinSpeed]: (fighter) => fighter.value(Attr.Speed),
  [Choice.MaxSpeed]: (fighter) => -fighter.value(Attr.Speed),
  [Choice.MinAnger]: ({ anger }) => anger,
  [Choice.MaxAnger]: ({ anger }) => -anger,
  [Choice.Back]: ({ place }) => -place,
};

/** Whom an effect meets. `others` are those whom the effect before it met, or who set the skill off. */
export function chooseTargets(
  fight: Fight,
  caster: Fighter,
  effect: SkillEffectLO,
  others: readonly Fighter[],
): Fighter[] {
  const { type, hurtTarget, hurtTargetNum } = effect;
  const isAwaited = awaited[type as SkillKind] ?? (({ lives }) => lives);
  let list = whose(fight, caster, effect.targetType, others).filter(isAwaited);
  if (hurtTarget === Choice.NotSelf || hurtTarget === Choice.AllNotSelf) {
    list = list.filter((fighter) => fighter !== caster);
  }
  if (hurtTarget === Choice.All || hurtTarget === Choice.AllNotSelf) return list;
  if (hurtTarget === Choice.Row) {
    const front = list.filter((fighter) => fight.isInFront(fighter));
    return front.length ? front : list;
  }
  const rank = hurtTarget === Choice.Random ? fight.lots() : ranks[hurtTarget as Choice];
  if (rank) {
    const order = new Map(list.map((fighter) => [fighter, rank(fighter)]));
    list.sort((a, b) => (order.get(a) ?? 0) - (order.get(b) ?? 0));
  }
  return list.slice(0, Math.max(1, hurtTargetNum));
}

function whose(
  fight: Fight,
  caster: Fighter,
  target: Target,
  others: readonly Fighter[],
): readonly Fighter[] {
  switch (target) {
    case Target.Self:
      return [caster];
    case Target.Friend:
      return fight.inPlace.filter(({ side }) => side === caster.side);
    case Target.Enemy:
      return fight.inPlace.filter(({ side }) => side !== caster.side);
    case Target.All:
      return fight.inPlace;
    case Target.Target:
      return others.filter(({ setup }) => !setup.isHelper);
    default:
      return [];
  }
}
