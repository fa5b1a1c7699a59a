import { ChampionLO } from '#config/table/dungeons';
import { BattleType } from '#proxy/proto/BattleProto';
import * as ChampionProto from '#proxy/proto/ChampionProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { readJson } from '#runtime/readJson';
import { demand } from '../ErrorCode';
import { itemUses } from '../game/bag/itemUses';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { give } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import type { Player } from '../game/Player';
import { rankBy } from '../game/rankings/rankings';
import { countDeed, setDeed } from '../game/tasks/deeds';
import { chestOf, isTop, towerOf, towerTries } from '../game/tower/state';
import { winnersOf } from '../game/tower/winners';

/** Item that gives one try. */
const TRY_TICKET = 30000123;
/** Floor of players who start with everything, halfway up a tower. */
const RICH_FLOOR = 115;

const challengeInfo = (player: Player) => {
  const { count, since, bought } = towerTries.of(player);
  return { count, lRCD: count < towerTries.max() ? since : player.world.now, buyCount: bought };
};

const infoOf = (player: Player): Plain<ChampionProto.ChampionInfo_Champion_S2C> => ({
  id: towerOf(player).id,
  challengeInfo: challengeInfo(player),
  targeted: towerOf(player).claimed.map((id) => ({ id, num: 1 })),
});

const tell = (player: Player) =>
  player.push(new ChampionProto.ChampionInfoP_Champion_S2C(), { info: infoOf(player) });

rankBy(RankingType.RankingTypeChampion, (person) => towerOf(person).id - 1);

itemUses[TRY_TICKET] = (player, num) => {
  towerTries.add(player, num);
  tell(player);
  return undefined;
};

/** Sets the player's floor. All chests below count as opened. */
function jumpTo(player: Player, floor: number): void {
  const state = towerOf(player);
  state.id = floor;
  state.claimed = Array.from({ length: floor - 1 }, (_, i) => i + 1).filter(isTop);
}

command('setChampionNum', (player, extra) => {
  const floor = extra.num('num', 1);
  demand(floor <= ChampionLO.store.length + 1);
  jumpTo(player, floor);
  tell(player);
});

/** Fights the next floor without using a try or giving rewards. */
command('championTestBattle', (player) => {
  const enemies = enemyTeam(ChampionLO.get(towerOf(player).id));
  challenge(player, { type: BattleType.EBattleTypeTest, feature: Feature.Champion, enemies });
});

enrich('Champion', (player) => {
  if (towerOf(player).id === 1) jumpTo(player, RICH_FLOOR);
});

export default handlers(ChampionProto, {
  Champion: (player) => ({ info: infoOf(player) }),

  ChampionBattle(player) {
    const state = towerOf(player);
    const floor = ChampionLO.get(state.id);
    demand(floor && towerTries.left(player) > 0 && !chestOf(state));
    const fight = {
      type: BattleType.EBattleTypeChampion,
      feature: Feature.Champion,
      enemies: enemyTeam(floor),
    };
    challenge(player, fight, (isWon, _, { uuid }) => {
      towerTries.use(player);
      countDeed(player, TaskDeed.ChampionTimes);
      if (!isWon) return undefined;
      state.battles[state.id] = uuid;
      setDeed(player, TaskDeed.ChampionLayer, state.id);
      state.id++;
      return { clientReward: give(player, readJson(floor.passReward)), star: 3 };
    });
    return { info: infoOf(player) };
  },

  /** Opens the chest of a tower. */
  ChampionAchievement(player, { id }) {
    const state = towerOf(player);
    demand(id > 0 && chestOf(state) === id);
    state.claimed.push(id);
    const clientReward = give(player, readJson(ChampionLO.get(id)?.achievementReward));
    return { info: infoOf(player), clientReward };
  },

  BuyChallengeCount(player, { num }) {
    demand(ChampionLO.get(towerOf(player).id));
    const clientCost = towerTries.buy(player, num);
    return { challengeInfo: challengeInfo(player), clientCost };
  },

  GetPassInfo(player, { id }) {
    demand(ChampionLO.get(id));
    return { passInfos: winnersOf(player, id) };
  },
});
