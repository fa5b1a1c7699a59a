import * as BattleProto from '#proxy/proto/BattleProto';
import { demand } from '../ErrorCode';
import { findBattle, newBattle, replayBattle, showBattle } from '../game/battles/battles';
import { handlers } from '../game/handlers';
import { person, personTeam } from '../game/people/index';

const { EBattleSideAttack: Attack, EBattleSideDefence: Defence } = BattleProto.BattleSide;
const MOST_REPLAYS = 10;

export default handlers(BattleProto, {
  /** Whoever watches a battle to its end may say so; it has been decided long before. */
  BattleEnd: () => ({}),

  /** A friendly fight, also against oneself. */
  ChallengePlayer(player, { playerId }) {
    const { world } = player;
    const other = person(world, playerId);
    demand(other);
    const teams = [personTeam(Attack, player), personTeam(Defence, other)];
    demand(teams.every(({ entities }) => entities.length));
    showBattle(player, newBattle(world, BattleProto.BattleType.EBattleTypePvP, teams));
    return {};
  },

  BattlePlayBack(player, { uuids }) {
    demand(uuids.length && uuids.length <= MOST_REPLAYS);
    const battles = uuids.map((uuid) => {
      const battle = findBattle(player.world, uuid);
      demand(battle);
      return battle;
    });
    for (const battle of battles) replayBattle(player, battle);
    return {};
  },
});
