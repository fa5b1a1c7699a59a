import type { WrittenRow } from '#config/column/Column';
import type { TableClass } from '#config/row/Table';
import { BuffLO, SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  Attr,
  BuffDispel,
  BuffGain,
  BuffOverlay,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { Fight, type FighterSetup, type FightResult, type FightSetup, StepKind } from '#rules/fight/index';
import { fillTable } from '../../config/fillTable';

type Row<T extends TableClass> = T extends TableClass<infer C> ? Partial<WrittenRow<C>> : never;

export const [ATTACK, UNLEASH, PASSIVE] = [1, 2, 3];

/** Skills and buffs for one test. Missing columns make a plain hit on the enemy in front. */
export function fillSkills(
  effects: Record<number, Row<typeof SkillEffectLO>>,
  buffs: Record<number, Row<typeof BuffLO>> = {},
  skills: Record<number, Row<typeof SkillBaseLO>> = {},
): void {
  const all = { [ATTACK]: {}, ...effects };
  const [blow, debuff] = [
    {
      type: SkillKind.Damage,
      targetType: TargetType.Enemy,
      hurtTarget: 3,
      hurtTargetNum: 1,
      ratio: 10000,
      buffRate: 10000,
    },
    {
      icon: 'fire',
      gain: BuffGain.EBuffGainTypeDebuff,
      rounds: 2,
      overlay: BuffOverlay.No,
      dispel: BuffDispel.EBuffDispelOk,
      ratio: 1000,
    },
  ];
  const list = (rows: Record<number, object>, common: object) =>
    Object.entries(rows).map(([id, row]) => ({ id: Number(id), ...common, ...row }));
  fillTable(SkillEffectLO, list(all, blow));
  fillTable(BuffLO, list(buffs, debuff));
  const action: Record<number, SkillActionType> = {
    [ATTACK]: SkillActionType.Normal,
    [UNLEASH]: SkillActionType.Action,
  };
  fillTable(
    SkillBaseLO,
    Object.keys(all).map((key) => {
      const id = Number(key);
      const costs = { angerCost: id === UNLEASH ? 100 : 0, killRecover: 20 };
      return {
        id,
        action: action[id] ?? SkillActionType.Passive,
        skillEffect: [id],
        ...costs,
        ...skills[id],
      };
    }),
  );
}

/** A fighter with round numbers. Without further attributes, its hits never miss and are never critical. */
export function fighter(id: number, attributes: object = {}, more: Partial<FighterSetup> = {}): FighterSetup {
  const plain = { [Attr.Atk]: 100, [Attr.Life]: 1000, [Attr.Speed]: 100, [Attr.Toughness]: 10000 };
  const [race, profession] = [Race.Common, Profession.Warrior];
  return { id, race, profession, skills: [ATTACK], attributes: { ...plain, ...attributes }, ...more };
}

export function fightOf(fighters: readonly FighterSetup[], more: Partial<FightSetup> = {}): Fight {
  return new Fight({ seed: 1, maxRound: 10, fighters, ...more });
}

/** The results of the next action. */
export function nextAction(fight: Fight): readonly FightResult[] {
  for (let step = fight.next(); step; step = fight.next())
    if (step.kind === StepKind.Action) return step.results;
  return [];
}
