import { HeroLO } from '#config/table/heroes';
import { CAN_LEVEL_TO_MODULEID, HERO_Race_SORT_ORDER } from '#core/constant/ClientEnum';
import { TeamFormationModule } from '#module/formation/TeamFormationModule';
import { HeroModule } from '#module/hero/HeroModule';
import { loaderOf } from '#module/hero/loaderOf';
import { Attr } from '#proxy/proto/BattleProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { inBattle } from '#rules/growth/heroAttributes';
import { FriendModule } from './FriendModule';

type Hero = Hero_GameDef_S2C;

/** The player's heroes who may fight for a can of this level: all but those who guard a can of another level. */
export function heroesFor(level: number): Hero[] {
  const busy = new Set(
    FriendModule.Ins.selfCans
      .filter(({ canInfo }) => canInfo.level !== level)
      .flatMap(({ canInfo }) => {
        const team = TeamFormationModule.Ins.getTeamInfoByModuleId(CAN_LEVEL_TO_MODULEID[canInfo.level] ?? 0);
        return [...(team?.heroList ?? [])].map(({ uuid }) => uuid);
      }),
  );
  return HeroModule.Ins.heroList.filter(({ uuid }) => !busy.has(uuid)).sort(compare);
}

/** The main team comes first, in the order of its positions, then the better heroes. */
function compare(a: Hero, b: Hero): number {
  const [rowA, rowB] = [HeroLO.get(a.code), HeroLO.get(b.code)];
  const raceOrder = (row: HeroLO | undefined) => HERO_Race_SORT_ORDER[row?.race ?? 0] ?? 0;
  return (
    (a.pos || Number.MAX_VALUE) - (b.pos || Number.MAX_VALUE) ||
    b.starLevel - a.starLevel ||
    (rowA?.tier ?? 0) - (rowB?.tier ?? 0) ||
    b.level - a.level ||
    raceOrder(rowB) - raceOrder(rowA) ||
    a.code - b.code
  );
}

/** Total life of a team in battle. */
export const lifeOf = (heroes: readonly Hero[]): number =>
  heroes.reduce(
    (sum, { attr }) => sum + (inBattle({ [Attr.Life]: attr.get(Attr.Life) ?? 0 })[Attr.Life] ?? 0),
    0,
  );

/** Picture and name of the first hero with the highest level; undefined for an empty team. */
export function leaderOf(heroes: readonly Hero[]): { icon: string; name: string } | undefined {
  const highest = Math.max(0, ...heroes.map(({ level }) => level));
  const leader = highest ? heroes.find(({ level }) => level === highest) : undefined;
  if (!leader || !HeroLO.get(leader.code)) return undefined;
  const loader = loaderOf({ code: leader.code });
  if (!loader) return undefined;
  loader.showAvatar = leader.dermaCode;
  return { icon: loader.icon, name: loader.name };
}
