import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import { Attr, SkillKind } from '#proxy/proto/BattleProto';
import { WHOLE } from './bounds';
import { placeOf, sideOf } from './fighterOf';
import type { FighterSetup } from './types';

/** Behind all others. Where somebody stands there already, nobody can be called. */
const PLACE = 6;

/**
 * Those whom skills may call in a fight, one on each side: doubles of their callers, with the share of their strength that
 * the skill names. They have to be there from the beginning, unseen.
 */
export function doublesOf<F extends FighterSetup>(fighters: readonly F[]): F[] {
  const doubles: F[] = [];
  for (const caller of fighters) {
    const share = caller.isHelper || caller.isCalled ? 0 : callOf(caller.skills);
    if (!share) continue;
    const id = caller.id - placeOf(caller.id) + PLACE;
    const isFree = (other: F) => other.id !== id && !(other.isCalled && sideOf(other.id) === sideOf(id));
    if ([...fighters, ...doubles].every(isFree)) doubles.push(doubleOf(caller, id, share));
  }
  return doubles;
}

/** How strong the called one is, or 0. */
function callOf(skills: readonly number[]): number {
  for (const skill of skills) {
    for (const id of SkillBaseLO.get(skill)?.skillEffect ?? []) {
      const effect = SkillEffectLO.get(id);
      if (effect?.type === SkillKind.CallEntity) return effect.ratio / WHOLE;
    }
  }
  return 0;
}

/** He can't call anybody himself. */
function doubleOf<F extends FighterSetup>(caller: F, id: number, share: number): F {
  const { attributes, skills } = caller;
  const part = (attr: Attr) => Math.max(1, Math.round((attributes[attr] ?? 0) * share));
  return {
    ...caller,
    id,
    attributes: { ...attributes, [Attr.Atk]: part(Attr.Atk), [Attr.Life]: part(Attr.Life) },
    skills: skills.filter((skill) => !callOf([skill])),
    life: undefined,
    anger: 0,
    isCalled: true,
  };
}
