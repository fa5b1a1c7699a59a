/** Passive skills, which give their bearer a buff when a battle begins. */
import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  BattleCondition,
  BuffDispel,
  BuffGain,
  BuffKind,
  HurtTargetType,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { blank } from '../format/TableContent';
import { buff } from './buffs';
import { range } from './curves';
import { say, translations } from './say';

/** 100 % in ten-thousandths. */
const WHOLE = 10000;
/** Ids of passive skills begin here. */
const PASSIVE = 30000;
/** Rounds for which passive buffs last: longer than any battle. */
const ALL_ROUNDS = 99;

const passives = [
  {
    buff: BuffKind.AttackAdd,
    icon: 'attack',
    name: say('好斗', 'Feisty'),
    percent: 10,
    attribute: say('攻击', 'Attack'),
  },
  {
    buff: BuffKind.DefenceAdd,
    icon: 'defence',
    name: say('厚皮', 'Thick Skin'),
    percent: 15,
    attribute: say('防御', 'Defence'),
  },
  {
    buff: BuffKind.SpeedAdd,
    icon: 'speed',
    name: say('敏捷', 'Nimble'),
    percent: 8,
    attribute: say('速度', 'Speed'),
  },
  {
    buff: BuffKind.CritAdd,
    icon: 'bullseye',
    name: say('锐眼', 'Keen Eye'),
    percent: 10,
    attribute: say('暴击率', 'Critical chance'),
  },
  {
    buff: BuffKind.ParryAdd,
    icon: 'boxing-glove',
    name: say('招架', 'Parry'),
    percent: 10,
    attribute: say('格挡率', 'Parry chance'),
  },
  {
    buff: BuffKind.BeCrueAdd,
    icon: 'heal',
    name: say('善心', 'Kind Heart'),
    percent: 15,
    attribute: say('受到的治疗', 'Healing received'),
  },
  {
    buff: BuffKind.MissAdd,
    icon: 'wind',
    name: say('灵巧', 'Slippery'),
    percent: 8,
    attribute: say('闪避率', 'Dodge chance'),
  },
  {
    buff: BuffKind.HurtAdd,
    icon: 'power',
    name: say('强袭', 'Onslaught'),
    percent: 8,
    attribute: say('伤害', 'Damage'),
  },
];

/** Offset from the id of a passive skill to its awakened form, which is twice as good. */
const AWAKENED_OFFSET = 100;
/** Number of skills that artifacts can teach, with a level for each star. They add to the same skill of the hero. */
export const TAUGHT_PASSIVES = 4;
const TAUGHT_LEVELS = 6;
const taughtPassive = (place: number, level: number) => PASSIVE + 200 + 10 * place + level;
export const taughtLevels = (place: number): number[] =>
  range(1, TAUGHT_LEVELS).map((level) => taughtPassive(place, level));
/** Levels of the talents that the whole team learns in the canyon, besides the skills of each hero. */
const TALENT_LEVELS = 3;
const talentCode = (place: number, level: number) => PASSIVE + 300 + 10 * place + level;
export const talents = passives.flatMap((_, place) =>
  range(1, TALENT_LEVELS).map((level) => ({ subType: place + 1, level, skill: talentCode(place, level) })),
);
const forms = passives.flatMap((skill, place) => [
  { ...skill, place, id: PASSIVE + place + 1, level: 1 },
  { ...skill, place, id: PASSIVE + AWAKENED_OFFSET + place + 1, level: 2, percent: 2 * skill.percent },
  ...(place < TAUGHT_PASSIVES ? range(1, TAUGHT_LEVELS) : []).map((level) => ({
    ...skill,
    place,
    id: taughtPassive(place, level),
    level,
    percent: Math.round(skill.percent * (0.3 + 0.2 * level)),
  })),
  ...range(1, TALENT_LEVELS).map((level) => ({
    ...skill,
    place,
    id: talentCode(place, level),
    level,
    percent: level * skill.percent,
  })),
]);

const idOf = (place: number) => PASSIVE + (place % passives.length) + 1;
/** A hero's three passive skills, which follow from its kind. */
export const passivesOf = (kind: number): [number, number, number] => [
  idOf(kind),
  idOf(kind + 1 + (kind % 3)),
  idOf(kind + 5),
];
export const awakenedPassive = (id: number): number => id + AWAKENED_OFFSET;

const isTalent = (id: number) => talents.some(({ skill }) => skill === id);
/** The text of a talent is short, as players choose it between two waves. */
const passiveText = ({ id, attribute, percent }: (typeof forms)[number]) =>
  isTalent(id)
    ? say(`${attribute} +${percent}%`, `${translations.get(attribute)} +${percent}%`)
    : say(
        `战斗开始时，${attribute}提升${percent}%`,
        `${translations.get(attribute)} +${percent}% from the start of a battle`,
      );
export const passiveBuffs = forms.map((form) => ({
  ...buff(
    form.id,
    form.buff,
    BuffGain.EBuffGainTypeBuff,
    ALL_ROUNDS,
    form.percent * 100,
    // No icon: twenty of them at the start of each battle would be in the way.
    '',
    form.name,
    passiveText(form),
  ),
  dispel: BuffDispel.EBuffDispelNone,
  // A hero can learn the same talent in the laboratory and in the canyon, and gains by both.
  layers: isTalent(form.id) ? 2 : 1,
}));
export const passiveEffects = forms.map(({ id }) => ({
  ...blank(SkillEffectLO),
  id,
  type: SkillKind.ReleaseBuff,
  targetType: TargetType.Self,
  hurtTarget: HurtTargetType.All,
  hurtTargetNum: 1,
  buffs: [id],
  buffRate: WHOLE,
}));
export const passiveSkills = forms.map((form) => ({
  ...blank(SkillBaseLO),
  id: form.id,
  name: form.name,
  subType: idOf(form.place),
  desc: passiveText(form),
  iconName: form.icon,
  action: SkillActionType.Passive,
  level: form.level,
  skillEffect: [form.id],
  tiggerCondition: [BattleCondition.BeginBattle],
  times: 1,
}));
