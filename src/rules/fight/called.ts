import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import { Attr, SkillKind } from '#proxy/proto/BattleProto';
import { WHOLE } from './bounds';
import { placeOf, sideOf } from './fighterOf';
import type { FighterSetup } from './types';

/** Place of called fighters, behind all others. While it is taken, no fighter can be called. */
const CALLED_PLACE = 6;

/**
 * Fighters whom skills may call during a fight, one on each side: copies of their callers with the share of their
 * strength that the skill names. They belong to the setup from the beginning, and stay hidden until they are called.
 */
export function doublesOf<F extends FighterSetup>(fighters: readonly F[]): F[] {
  const doubles: F[] = [];
  for (const caller of fighters) {
    const share = caller.isHelper || caller.isCalled ? 0 : doubleShareOf(caller.skills);
    if (!share) continue;
    const id = caller.id - placeOf(caller.id) + CALLED_PLACE;
    const isFree = (other: F) => other.id !== id && !(other.isCalled && sideOf(other.id) === sideOf(id));
    if ([...fighters, ...doubles].every(isFree)) doubles.push(doubleOf(caller, id, share));
  }
  return doubles;
}

/** Strength of the double that one of these skills calls, as a share of the caller's; 0 if none calls one. */
function doubleShareOf(skills: readonly number[]): number {
  for (const skill of skills) {
    for (const id of SkillBaseLO.get(skill)?.skillEffect ?? []) {
      const effect = SkillEffectLO.get(id);
      if (effect?.type === SkillKind.CallEntity) return effect.ratio / WHOLE;
    }
  }
  return 0;
}

/** A copy of the caller without the skill that calls it. */
function doubleOf<F extends FighterSetup>(caller: F, id: number, share: number): F {
  const { attributes, skills } = caller;
  const part = (attr: Attr) => Math.max(1, Math.round((attributes[attr] ?? 0) * share));
  return {
    ...caller,
    id,
    attributes: { ...attributes, [Attr.Atk]: part(Attr.Atk), [Attr.Life]: part(Attr.Life) },
    skills: skills.filter((skill) => !doubleShareOf([skill])),
    life: undefined,
    anger: 0,
    isCalled: true,
  };
}
