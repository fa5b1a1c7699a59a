import * as BattleProto from '#proxy/proto/BattleProto';
import { demand } from '../ErrorCode';
import { findBattle, replayBattle, showBattle } from '../game/battles/battles';
import { duel } from '../game/battles/challenge';
import { handlers } from '../game/handlers';
import { teamFor } from '../game/heroes/numberedTeams';
import { person } from '../game/people/index';

const MAX_REPLAYS = 10;

export default handlers(BattleProto, {
  /** Clients report the end of a battle. Its result was decided before. */
  BattleEnd: () => ({}),

  /** A friendly fight. Players can also fight their own team. */
  ChallengePlayer(player, { playerId }) {
    const other = person(player.world, playerId);
    demand(other && [player, other].every((who) => teamFor(who).length));
    showBattle(player, duel(BattleProto.BattleType.EBattleTypePvP, player, other));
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
