import { BuffLO, BuffResLO, SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  BuffGain,
  BuffKind,
  HurtTargetType,
  NumberSource,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { blank, rows } from '../format/TableContent';
import { Buff, buffs } from './buffs';
import { range } from './curves';
import { passiveBuffs, passiveEffects, passiveSkills } from './passives';
import { say, translations } from './say';
import { shoutBuffs, shoutEffects, shoutSkills } from './shouts';

/** 100 % in ten-thousandths. */
const WHOLE = 10000;
/** Anger that an active skill costs, and that a kill brings. */
const ANGER = 100;
const KILL_ANGER = 20;
/** Heroes learn the next level of their active skill with their stars, and the last one by awakening. */
export const SKILL_LEVELS = 4;
export const AWAKENED = SKILL_LEVELS + 1;

interface Attack {
  readonly type: SkillKind;
  readonly target: TargetType;
  readonly choice: HurtTargetType;
  readonly count: number;
  /** Percentage of the attack. */
  readonly ratio: number;
  readonly desc: (percent: number) => string;
}

const hurts = { type: SkillKind.Damage, target: TargetType.Enemy };
const attacks: readonly (readonly [Profession, Attack])[] = [
  [
    Profession.Warrior,
    {
      ...hurts,
      choice: HurtTargetType.Front,
      count: 3,
      ratio: 105,
      desc: (n) =>
        say(`横扫前排3名敌人，造成${n}%攻击的伤害`, `Sweeps 3 enemies in front for ${n}% of attack`),
    },
  ],
  [
    Profession.Pastor,
    {
      ...hurts,
      choice: HurtTargetType.All,
      count: 5,
      ratio: 75,
      desc: (n) => say(`对所有敌人造成${n}%攻击的伤害`, `Hits all enemies for ${n}% of attack`),
    },
  ],
  [
    Profession.Assassinator,
    {
      ...hurts,
      choice: HurtTargetType.MinLife,
      count: 1,
      ratio: 240,
      desc: (n) =>
        say(`突袭最虚弱的敌人，造成${n}%攻击的伤害`, `Strikes the weakest enemy for ${n}% of attack`),
    },
  ],
  [
    Profession.Enchanter,
    {
      ...hurts,
      choice: HurtTargetType.Front,
      count: 2,
      ratio: 90,
      desc: (n) =>
        say(`震击前排2名敌人，造成${n}%攻击的伤害`, `Shakes 2 enemies in front for ${n}% of attack`),
    },
  ],
  [
    Profession.Assistor,
    {
      type: SkillKind.Cure,
      target: TargetType.Friend,
      choice: HurtTargetType.All,
      count: 5,
      ratio: 110,
      desc: (n) => say(`为全队恢复${n}%攻击的生命`, `Heals all allies for ${n}% of attack`),
    },
  ],
  [
    Profession.Shooter,
    {
      ...hurts,
      choice: HurtTargetType.Back,
      count: 2,
      ratio: 130,
      desc: (n) =>
        say(`射击后排2名敌人，造成${n}%攻击的伤害`, `Shoots 2 enemies in the back for ${n}% of attack`),
    },
  ],
];

interface Element {
  readonly icon: string;
  readonly hurts: Buff;
  readonly heals: Buff;
  readonly names: readonly (readonly [string, string])[];
}

/** What a race adds to the skills that hurt, and to those that heal. */
const elements: readonly (readonly [Race, Element])[] = [
  [
    Race.Fire,
    {
      icon: 'fire',
      hurts: Buff.Burn,
      heals: Buff.Might,
      names: [
        ['烈焰横扫', 'Flame Sweep'],
        ['火雨', 'Rain of Fire'],
        ['焚心一击', 'Heartflame'],
        ['熔岩震击', 'Lava Slam'],
        ['温暖之光', 'Warm Light'],
        ['火箭齐射', 'Fire Volley'],
      ],
    },
  ],
  [
    Race.Water,
    {
      icon: 'droplet',
      hurts: Buff.Freeze,
      heals: Buff.Guard,
      names: [
        ['怒涛斩', 'Breaker'],
        ['暴风雪', 'Blizzard'],
        ['冰锥突袭', 'Icicle Stab'],
        ['巨浪冲击', 'Tidal Slam'],
        ['甘露', 'Sweet Dew'],
        ['水弹连射', 'Water Bolts'],
      ],
    },
  ],
  [
    Race.Soil,
    {
      icon: 'rock',
      hurts: Buff.Stun,
      heals: Buff.Focus,
      names: [
        ['裂地斩', 'Earthsplitter'],
        ['流星石雨', 'Stone Shower'],
        ['地刺突袭', 'Spike Ambush'],
        ['山崩', 'Landslide'],
        ['大地馈赠', 'Gift of the Soil'],
        ['巨石投掷', 'Boulder Toss'],
      ],
    },
  ],
  [
    Race.Wind,
    {
      icon: 'cyclone',
      hurts: Buff.Poison,
      heals: Buff.Haste,
      names: [
        ['旋风斩', 'Whirlwind'],
        ['龙卷风暴', 'Tornado'],
        ['无影之刺', 'Unseen Sting'],
        ['狂风冲撞', 'Gale Charge'],
        ['清风拂面', 'Gentle Breeze'],
        ['穿云箭', 'Cloudpiercer'],
      ],
    },
  ],
];

/** The buff that a skill leaves on its targets. Tanks stop their enemies, whatever their element. */
function buffOf(race: Race, { hurts, heals }: Element, profession: Profession): Buff {
  if (profession === Profession.Assistor) return heals;
  if (profession !== Profession.Enchanter) return hurts;
  return race === Race.Water ? Buff.Freeze : Buff.Stun;
}
const buffRates: Partial<Record<Profession, number>> = {
  [Profession.Enchanter]: 3500,
  [Profession.Assistor]: WHOLE,
};
const BUFF_RATE = 2000;
const rateOf = (profession: Profession) => buffRates[profession] ?? BUFF_RATE;

/** The description of a skill, followed by that of its buff. */
function withBuff(words: string, left: Buff, profession: Profession): string {
  const buff = buffs.find(({ id }) => id === left);
  if (!buff) return words;
  const { gain, rounds, name, desc } = buff;
  const time = rounds === 1 ? '1 round' : `${rounds} rounds`;
  const english = (text: string) => translations.get(text);
  if (gain === BuffGain.EBuffGainTypeBuff) {
    return say(`${words}，${desc}，持续${rounds}回合`, `${english(words)}. ${english(desc)} for ${time}`);
  }
  const percent = rateOf(profession) / 100;
  return say(
    `${words}，${percent}%几率使敌人${name}${rounds}回合`,
    `${english(words)}. ${percent}% chance: ${english(name)} for ${time}`,
  );
}

/** The skill of taps on the field, and of torches. */
export const TAP_SKILL = 1000;
export const normalSkillOf = (profession: Profession) => TAP_SKILL + profession;
export const activeSkillOf = (race: Race, profession: Profession, level: number) =>
  10000 + race * 1000 + profession * 10 + level;

/** An active skill, whatever its level. */
interface Active {
  /** The id of its level 0, which has no row. Those of the levels follow. */
  readonly code: number;
  readonly name: string;
  readonly race: Race;
  readonly profession: Profession;
  readonly element: Element;
  readonly attack: Attack;
  /** Effects that follow the attack. */
  readonly after?: readonly number[];
}
const shared = elements.flatMap(([race, element]) =>
  attacks.map(([profession, attack], place): Active => {
    const name = say(...element.names[place]);
    return { code: activeSkillOf(race, profession, 0), name, race, profession, element, attack };
  }),
);

/** Strength of a double, in ten-thousandths of its caller. */
const DOUBLE_STRENGTH = 3000;
/** The effect that calls a double. Codes of the skills with it follow. */
const CALL = 20000;
/** A weaker strike than that of other assassins, as the double does damage, too. */
const strikeAndCall: Attack = {
  ...hurts,
  choice: HurtTargetType.MinLife,
  count: 1,
  ratio: 155,
  desc: (n) =>
    say(
      `突袭最虚弱的敌人，造成${n}%攻击的伤害，并唤来一个分身`,
      `Strikes the weakest enemy for ${n}% of attack and calls a double`,
    ),
};
/** Skills of single fighters, by the names of their models. */
const callers = new Map(
  (
    [
      ['fox', Race.Fire, 'fox', '狐影分身', 'Fox Shadow'],
      ['clown_face', Race.Wind, 'top-hat', '帽子戏法', 'Hat Trick'],
    ] as const
  ).map(([model, race, icon, name, english], place): [string, Active] => {
    const code = CALL + 10 * (place + 1);
    const element = { ...elementOf(race), icon };
    const profession = Profession.Assassinator;
    const skill = { code, name: say(name, english), race, profession, element };
    return [model, { ...skill, attack: strikeAndCall, after: [CALL] }];
  }),
);
export const callingSkills: readonly number[] = [...callers.values()].map(({ code }) => code);
/** The id of an active skill. Some models have a skill of their own. */
export const skillOf = (model: string, race: Race, profession: Profession, level: number): number =>
  (callers.get(model)?.code ?? activeSkillOf(race, profession, 0)) + level;

function elementOf(race: Race): Element {
  const [, element] = elements.find(([key]) => key === race) ?? elements[0];
  return element;
}

const actives = [...shared, ...callers.values()];

const effects = [
  ...[TAP_SKILL, ...attacks.map(([profession]) => normalSkillOf(profession))].map((id) => ({
    id,
    type: SkillKind.Damage,
    targetType: TargetType.Enemy,
    hurtTarget: HurtTargetType.Front,
    hurtTargetNum: 1,
    // Taps ignore the defence: they do the damage that the summoner's screens name.
    source: id === TAP_SKILL ? NumberSource.AtkP : NumberSource.Atk,
    ratio: WHOLE,
    buffs: [],
    buffRate: 0,
  })),
  ...actives.flatMap(({ code, race, profession, element, attack }) =>
    range(1, AWAKENED).map((level) => ({
      id: code + level,
      type: attack.type,
      targetType: attack.target,
      hurtTarget: attack.choice,
      hurtTargetNum: attack.count,
      source: NumberSource.Atk,
      ratio: percentAt(attack, level) * 100,
      buffs: [buffOf(race, element, profession)],
      buffRate: rateOf(profession),
    })),
  ),
  {
    ...blank(SkillEffectLO),
    id: CALL,
    type: SkillKind.CallEntity,
    targetType: TargetType.Friend,
    hurtTargetNum: 1,
    ratio: DOUBLE_STRENGTH,
  },
];

function percentAt({ ratio }: Attack, level: number): number {
  return Math.round(ratio * (1 + 0.12 * (level - 1)));
}

const simple = {
  ...blank(SkillBaseLO),
  desc: say('攻击前方的一名敌人', 'Attacks one enemy in front'),
  iconName: 'attack',
  action: SkillActionType.Normal,
  level: 1,
};
const tap = {
  ...simple,
  id: TAP_SKILL,
  name: say('点击攻击', 'Tap'),
  subType: TAP_SKILL,
  conduct: TAP_SKILL,
  skillEffect: [TAP_SKILL],
};
const normal = attacks.map(([profession]) => ({
  ...simple,
  id: normalSkillOf(profession),
  name: say('普通攻击', 'Attack'),
  subType: normalSkillOf(profession),
  conduct: normalSkillOf(profession),
  skillEffect: [normalSkillOf(profession)],
  killRecover: KILL_ANGER,
}));

const active = actives.flatMap(({ code, name, race, profession, element, attack, after = [] }) =>
  range(1, AWAKENED).map((level) => ({
    ...blank(SkillBaseLO),
    id: code + level,
    name,
    subType: code,
    conduct: code,
    desc: withBuff(attack.desc(percentAt(attack, level)), buffOf(race, element, profession), profession),
    iconName: element.icon,
    action: SkillActionType.Action,
    angerCost: ANGER,
    level,
    skillEffect: [code + level, ...after],
    killRecover: KILL_ANGER,
    nextCode: level < SKILL_LEVELS ? code + level + 1 : 0,
  })),
);

// --- how battles show buffs ---

const shown = [...buffs, ...passiveBuffs].filter(
  (row, place, all) => all.findIndex(({ type }) => type === row.type) === place,
);

/** The `effectPosition` over the head. */
const HEAD = 1;
const helpless = new Set([BuffKind.Benumb, BuffKind.Frozen, BuffKind.Petrified]);
/** Stars turn over the heads of fighters who cannot act. Shields have a display of their own. */
const lasting = (type: number) => (helpless.has(type) ? { modelId: 'stun', effectPosition: HEAD } : {});

export default [
  rows(SkillBaseLO, [tap, ...normal, ...active, ...passiveSkills, ...shoutSkills]),
  rows(SkillEffectLO, [...effects, ...passiveEffects, ...shoutEffects]),
  rows(BuffLO, [...buffs, ...passiveBuffs, ...shoutBuffs]),
  rows(
    BuffResLO,
    shown.map(({ type, icon, name }) => ({
      ...blank(BuffResLO),
      type,
      icon,
      jumpName: name,
      ...lasting(type),
    })),
  ),
];
