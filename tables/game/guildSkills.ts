import type { Pair } from '#config/column/columns';
import { GuildSkillLO, GuildSkillResetLO } from '#config/table/guild';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { Profession } from '#proxy/proto/HeroProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, gold, merit } from './codes';
import { price, range, round } from './curves';
import { say } from './say';

const TOP_LEVEL = 10;

/** `value`: what each level adds, in ten-thousandths. */
type Skill = readonly [icon: string, name: string, english: string, attr: number, value: number];

/** Skills of the first grade, learned one after the other. The second grade opens when all of them are at the top. */
const junior: readonly Skill[] = [
  ['crossed-swords', '强攻训练', 'Attack Drill', Attr.Atk + AttrForm.Share, 40],
  ['red-heart', '体魄训练', 'Fitness', Attr.Life + AttrForm.Share, 40],
  ['shield', '铁壁训练', 'Iron Guard', Attr.Defence + AttrForm.Share, 40],
  ['bullseye', '精准训练', 'Good Aim', Attr.Hit + AttrForm.Share, 10],
  ['collision', '弱点研究', 'Weak Spots', Attr.Crit + AttrForm.Share, 10],
  ['dashing-away', '闪避训练', 'Footwork', Attr.Miss + AttrForm.Share, 10],
  ['hammer', '重击训练', 'Heavy Blows', Attr.CritHurt + AttrForm.Share, 20],
  ['brick', '韧性训练', 'Toughness', Attr.Toughness + AttrForm.Share, 10],
];
const senior: readonly Skill[] = [
  ['dagger', '大师强攻', 'Master Attack', Attr.Atk + AttrForm.Share, 80],
  ['sparkling-heart', '大师体魄', 'Master Fitness', Attr.Life + AttrForm.Share, 80],
  ['castle', '大师铁壁', 'Master Guard', Attr.Defence + AttrForm.Share, 80],
  ['fire', '怒火战术', 'Fiery Tactics', Attr.HurtRate + AttrForm.Share, 20],
  ['snowflake', '冷静战术', 'Cool Tactics', Attr.FreeHurtRate + AttrForm.Share, 20],
  ['crown', '宗师之道', 'Mastery', Attr.Atk + AttrForm.Share, 100],
];
const skills = [...junior, ...senior];

const professions = [
  Profession.Warrior,
  Profession.Enchanter,
  Profession.Assassinator,
  Profession.Pastor,
  Profession.Assistor,
  Profession.Shooter,
];

/** Skills and levels that a skill requires: some levels of the one before, or the whole first grade. */
function needsOf(type: number): readonly Pair[] | '' {
  if (type === 1) return '';
  if (type === junior.length + 1) return range(1, junior.length).map((each): Pair => [each, TOP_LEVEL]);
  return [[type - 1, type > junior.length ? 5 : 3]];
}

const DESC = say('属于该职业的所有英雄获得属性提升', 'Makes all heroes of this class stronger');

export default [
  rows(
    GuildSkillLO,
    blank(GuildSkillLO),
    professions.flatMap((professionType) =>
      skills.flatMap(([icon, name, english, attr, value], place) =>
        range(1, TOP_LEVEL).map((level) => {
          const type = place + 1;
          const costFactor = type > junior.length ? 3 : 1;
          return {
            id: professionType * 10_000 + type * 100 + level,
            type,
            level,
            professionType,
            icon,
            name: say(name, english),
            desc: DESC,
            condition: needsOf(type),
            guildLevel: 1,
            costs: [
              merit(round(costFactor * (6 + 2 * price(level)))),
              gold(round(costFactor * 1500 * price(level))),
            ],
            attrAdd: [[attr, value * level] as const],
          };
        }),
      ),
    ),
  ),
  rows(
    GuildSkillResetLO,
    [50, 100, 200, 300].map((cost, place) => ({ times: place + 1, costs: [diamonds(cost)] })),
  ),
];
