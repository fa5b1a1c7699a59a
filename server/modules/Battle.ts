import * as BattleProto from '#proxy/proto/BattleProto';
import { demand } from '../ErrorCode';
import { findBattle, newBattle, replayBattle, showBattle } from '../game/battles/battles';
import { handlers } from '../game/handlers';
import { person, personTeam } from '../game/people/index';

const { EBattleSideAttack: Attack, EBattleSideDefence: Defence } = BattleProto.BattleSide;
const MAX_REPLAYS = 10;

export default handlers(BattleProto, {
  /** Clients report the end of a battle. Its result was decided before. */
  BattleEnd: () => ({}),

  /** A friendly fight. Players can also fight their own team. */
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
    demand(uuids.length && uuids.length <= MAX_REPLAYS);
    const battles = uuids.map((uuid) => {
      const battle = findBattle(player.world, uuid);
      demand(battle);
      return battle;
    });
    for (const battle of battles) replayBattle(player, battle);
    return {};
  },
});
