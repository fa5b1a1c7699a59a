import type { WrittenRow } from '#config/column/Column';
import type { TableClass } from '#config/row/Table';
import { BuffLO, SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  ESkillActionType_Battle_Enum as Action,
  EAttrType_Battle_Enum as Attr,
  EBuffDispelType_Battle_Enum as Dispel,
  EBuffGainType_Battle_Enum as Gain,
  ESkillType_Battle_Enum as Kind,
  EBuffOverlayType_Battle_Enum as Overlay,
  ETargetType_Battle_Enum as Target,
} from '#proxy/proto/BattleProto';
import {
  HeroProfessionType_Hero_Enum as Profession,
  HeroRaceType_Hero_Enum as Race,
} from '#proxy/proto/HeroProto';
import { Fight, type FighterSetup, type FightResult, type FightSetup, StepKind } from '#rules/fight/index';
import { fillTable } from '../../config/fillTable';

type Row<T extends TableClass> = T extends TableClass<infer C> ? Partial<WrittenRow<C>> : never;

export const [ATTACK, UNLEASH, PASSIVE] = [1, 2, 3];

/** Skills and buffs for one test. Whatever a row doesn't say is a plain blow at the one in front. */
export function fillSkills(
  effects: Record<number, Row<typeof SkillEffectLO>>,
  buffs: Record<number, Row<typeof BuffLO>> = {},
  skills: Record<number, Row<typeof SkillBaseLO>> = {},
): void {
  const all = { [ATTACK]: {}, ...effects };
  const [blow, debuff] = [
    {
      type: Kind.Damage,
      targetType: Target.Enemy,
      hurtTarget: 3,
      hurtTargetNum: 1,
      ratio: 10000,
      buffRate: 10000,
    },
    {
      icon: 'fire',
      gain: Gain.EBuffGainTypeDebuff,
      rounds: 2,
      overlay: Overlay.No,
      dispel: Dispel.EBuffDispelOk,
      ratio: 1000,
    },
  ];
  const list = (rows: Record<number, object>, common: object) =>
    Object.entries(rows).map(([id, row]) => ({ id: Number(id), ...common, ...row }));
  fillTable(SkillEffectLO, list(all, blow));
  fillTable(BuffLO, list(buffs, debuff));
  const action: Record<number, Action> = { [ATTACK]: Action.Normal, [UNLEASH]: Action.Action };
  fillTable(
    SkillBaseLO,
    Object.keys(all).map((key) => {
      const id = Number(key);
      const costs = { angerCost: id === UNLEASH ? 100 : 0, killRecover: 20 };
      return { id, action: action[id] ?? Action.Passive, skillEffect: [id], ...costs, ...skills[id] };
    }),
  );
}

/** Somebody who never misses, never crits and always hits as hard as he can be expected to. */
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
