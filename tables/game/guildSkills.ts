import type { Pair } from '#config/column/columns';
import { GuildSkillLO, GuildSkillResetLO } from '#config/table/guild';
import { Attr } from '#proxy/proto/BattleProto';
import { Profession } from '#proxy/proto/HeroProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, gold, merit } from './codes';
import { price, range, round, SHARE } from './curves';
import { say } from './say';

const TOP_LEVEL = 10;

/** What each level adds, in ten-thousandths. */
type Skill = readonly [icon: string, name: string, english: string, attr: number, value: number];

/** The first grade, one after another; the second one opens when all of them are learned to the end. */
const junior: readonly Skill[] = [
  ['crossed-swords', '强攻训练', 'Attack Drill', Attr.Atk + SHARE, 40],
  ['red-heart', '体魄训练', 'Fitness', Attr.Life + SHARE, 40],
  ['shield', '铁壁训练', 'Iron Guard', Attr.Defence + SHARE, 40],
  ['bullseye', '精准训练', 'Good Aim', Attr.Hit + SHARE, 10],
  ['collision', '弱点研究', 'Weak Spots', Attr.Crit + SHARE, 10],
  ['dashing-away', '闪避训练', 'Footwork', Attr.Miss + SHARE, 10],
  ['hammer', '重击训练', 'Heavy Blows', Attr.CritHurt + SHARE, 20],
  ['brick', '韧性训练', 'Toughness', Attr.Toughness + SHARE, 10],
];
const senior: readonly Skill[] = [
  ['dagger', '大师强攻', 'Master Attack', Attr.Atk + SHARE, 80],
  ['sparkling-heart', '大师体魄', 'Master Fitness', Attr.Life + SHARE, 80],
  ['castle', '大师铁壁', 'Master Guard', Attr.Defence + SHARE, 80],
  ['fire', '怒火战术', 'Fiery Tactics', Attr.HurtRate + SHARE, 20],
  ['snowflake', '冷静战术', 'Cool Tactics', Attr.FreeHurtRate + SHARE, 20],
  ['crown', '宗师之道', 'Way of the Master', Attr.Atk + SHARE, 100],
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

/** Each skill asks for a little of the one before, the second grade for all of the first. */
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
          const worth = type > junior.length ? 3 : 1;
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
            costs: [merit(round(worth * (6 + 2 * price(level)))), gold(round(worth * 1500 * price(level)))],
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
