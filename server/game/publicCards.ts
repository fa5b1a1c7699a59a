import { EBattleSide_Battle_Enum as Side } from '#proxy/proto/BattleProto';
import type { BaseInfo_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { LAST_ROBOT } from '../accounts/Accounts';
import { own as adventureOf } from './adventure/state';
import { sampleTeam } from './battles/teams';
import { cardOf } from './card';
import type { Plain } from './handlers';
import { heroesOf } from './heroes/state';
import { heroInfo, type OwnHero } from './heroRules';
import type { Player } from './Player';
import { rankedRobots, robotLevel } from './robots';

interface PublicCard {
  baseInfo: Plain<BaseInfo_GameDef_S2C>;
  heroList: Plain<Hero_GameDef_S2C>[];
}

const inTeam = ({ pos }: OwnHero) => pos > 0;

/** Another player with his team, as everybody may see him. */
export function publicCard(player: Player, id: number): PublicCard | undefined {
  const found = player.world.accounts.role(id);
  if (!found) return id > 0 && id <= LAST_ROBOT ? robotCard(player, id) : undefined;
  const { account, role } = found;
  // A role that has never been played has no heroes yet.
  const { heroes = [] } = (role.parts.Hero ?? {}) as { heroes?: readonly OwnHero[] };
  return {
    baseInfo: cardOf(player.world, account, role),
    heroList: heroes.filter(inTeam).map((hero) => heroInfo({ role }, hero)),
  };
}

/** The same team that a friendly fight would bring. */
function robotCard(player: Player, id: number): PublicCard {
  const mine = heroesOf(player).heroes.filter(inTeam);
  const level = robotLevel(id, Math.max(1, ...mine.map((hero) => hero.level)));
  const { baseInfo, entities } = sampleTeam(Side.EBattleSideDefence, id, level, mine.length);
  const robot = { role: { ...player.role, parts: {} } };
  const heroList = Array.from(entities, (hero, i) =>
    heroInfo(robot, { uuid: `${id}_${i}`, code: hero.code, level, section: 0, pos: i + 1 }),
  );
  // Those with a place in the rankings are shown as they stand there.
  const { section, avatar = '' } = rankedRobots()[id - 1] ?? adventureOf(player);
  return { baseInfo: { ...(baseInfo as Plain<BaseInfo_GameDef_S2C>), riskLayer: section, avatar }, heroList };
}
