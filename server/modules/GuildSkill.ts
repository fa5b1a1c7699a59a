import { GuildSkillResetLO } from '#config/table/guild';
import { HeroLO } from '#config/table/heroes';
import * as GuildSkillProto from '#proxy/proto/GuildSkillProto';
import type { Profession } from '#proxy/proto/HeroProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { isUnlocked, skillAttributes, skillRow } from '#rules/guild/skills';
import { demand } from '../ErrorCode';
import { amountsOf, give, sums, take } from '../game/entities';
import { demandPlace } from '../game/guild/operations';
import { handlers } from '../game/handlers';
import { addToHeroes } from '../game/heroes/hero';
import { heroesOf } from '../game/heroes/state';
import { heroesChanged } from '../game/heroes/strength';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { countDeed } from '../game/tasks/deeds';

const PROFESSIONS = [1, 2, 3, 4, 5, 6];
const MAX_LEVELS_AT_ONCE = 5;

/** Players keep their skills when they change guilds. */
const own = part('GuildSkill', () => ({
  /** Skill levels, by profession and skill. */
  levels: {} as Record<number, Record<number, number>>,
  resets: 0,
}));

const infoOf = (player: Player) => {
  const { levels, resets } = own(player);
  return {
    skillList: PROFESSIONS.map((professionType) => ({
      professionType,
      skill: JSON.stringify(levels[professionType] ?? {}),
    })),
    resetNum: resets,
  };
};

addToHeroes((owner, { code }) => {
  const profession = HeroLO.get(code)?.profession ?? 0;
  return skillAttributes(profession, own(owner).levels[profession] ?? {});
});

function tellHeroes(player: Player, profession: Profession): void {
  const touched = heroesOf(player).heroes.filter(({ code }) => HeroLO.get(code)?.profession === profession);
  heroesChanged(
    player,
    touched.map(({ uuid }) => uuid),
  );
}

/** Total costs of the levels after `from`, up to `to`. */
const costsOf = (profession: Profession, type: number, from: number, to: number) =>
  sums(
    Array.from({ length: to - from }, (_, i) => skillRow(profession, type, from + i + 1)).flatMap((row) =>
      amountsOf(row?.costs),
    ),
  );

export default handlers(GuildSkillProto, {
  GetGuildSkillInfo: infoOf,

  LearnGuildSkill(player, { professionType, type, num }) {
    demandPlace(player);
    const { levels } = own(player);
    const known = levels[professionType] ?? {};
    const level = known[type] ?? 0;
    const next = skillRow(professionType, type, level + 1);
    demand(num >= 1 && num <= MAX_LEVELS_AT_ONCE && next && skillRow(professionType, type, level + num));
    demand(level > 0 || isUnlocked(next, known));
    const clientCost = take(player, costsOf(professionType, type, level, level + num));
    levels[professionType] = { ...known, [type]: level + num };
    countDeed(player, TaskDeed.GuildSkillLearnTimes, num);
    tellHeroes(player, professionType);
    return { ...infoOf(player), clientCost };
  },

  /** Refunds all costs of the skills. */
  ResetGuildSkill(player, { professionType }) {
    demandPlace(player);
    const state = own(player);
    const spent = sums(
      Object.entries(state.levels[professionType] ?? {}).flatMap(([type, level]) =>
        costsOf(professionType, Number(type), 0, level),
      ),
    );
    demand(spent.length);
    const price = GuildSkillResetLO.get(Math.min(state.resets + 1, GuildSkillResetLO.store.length));
    const clientCost = take(player, amountsOf(price?.costs));
    delete state.levels[professionType];
    state.resets++;
    tellHeroes(player, professionType);
    return { ...infoOf(player), clientCost, clientReward: give(player, spent) };
  },
});
