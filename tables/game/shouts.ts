/** The summoner's own skills: one is called out to the team when a round begins. */
import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  HurtTargetType,
  NumberSource,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { blank } from '../format/TableContent';
import { Buff, buffs } from './buffs';
import { range } from './curves';
import { say, translations } from './say';

/** Ids of these skills begin here. */
const SHOUT = 40000;
const LEVELS = 2;
/** What each level adds to a skill, as a part of its first level. */
const GROWTH = 0.6;

interface Shout {
  readonly icon: string;
  readonly name: string;
  /** At level 1. */
  readonly percent: number;
  /** What it raises, and by which buff; without it the shout heals. */
  readonly raises?: readonly [attribute: string, buff: Buff];
}

const shouts: readonly Shout[] = [
  {
    icon: 'attack',
    name: say('冲锋号', 'Charge!'),
    percent: 5,
    raises: [say('攻击', 'Attack'), Buff.Might],
  },
  { icon: 'heal', name: say('打起精神', 'Chin Up!'), percent: 3 },
  {
    icon: 'bullseye',
    name: say('看准了打', 'Take Aim!'),
    percent: 5,
    raises: [say('暴击率', 'Critical chance'), Buff.Focus],
  },
  {
    icon: 'defence',
    name: say('站稳脚跟', 'Stand Firm!'),
    percent: 10,
    raises: [say('防御', 'Defence'), Buff.Guard],
  },
];

export const SHOUTS = shouts.length;
export const shoutOf = (place: number, level: number): number => SHOUT + 10 * (place + 1) + level;

const forms = shouts.flatMap(({ icon, name, percent: first, raises }, place) =>
  range(1, LEVELS).map((level) => {
    const percent = Math.round(first * (1 + GROWTH * (level - 1)));
    const raised = raises && buffs.find(({ id }) => id === raises[1]);
    const id = shoutOf(place, level);
    const [attribute = ''] = raises ?? [];
    return {
      id,
      level,
      icon,
      name,
      subType: shoutOf(place, 0),
      percent,
      buff: raised && {
        ...raised,
        id,
        ratio: 100 * percent,
        desc: say(`${attribute}提升${percent}%`, `${translations.get(attribute)} +${percent}%`),
      },
    };
  }),
);

export const shoutBuffs = forms.flatMap(({ buff }) => buff ?? []);
export const shoutEffects = forms.map(({ id, percent, buff }) => ({
  ...blank(SkillEffectLO),
  id,
  type: buff ? SkillKind.ReleaseBuff : SkillKind.Cure,
  targetType: TargetType.Friend,
  hurtTarget: HurtTargetType.All,
  source: NumberSource.TMaxLife,
  ratio: buff ? 0 : 100 * percent,
  buffs: buff ? [id] : [],
  buffRate: 10000,
}));
export const shoutSkills = forms.map(({ id, level, icon, name, subType, percent, buff }) => ({
  ...blank(SkillBaseLO),
  id,
  level,
  name,
  subType,
  desc: buff
    ? say(
        `全队${buff.desc}，持续${buff.rounds}回合`,
        `All allies: ${translations.get(buff.desc)} for ${buff.rounds} rounds`,
      )
    : say(`为全队恢复${percent}%的最大生命`, `Heals all allies by ${percent}% of their life`),
  iconName: icon,
  action: SkillActionType.Action,
  skillEffect: [id],
}));
