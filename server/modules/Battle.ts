import * as BattleProto from '#proxy/proto/BattleProto';
import { LAST_ROBOT } from '../accounts/Accounts';
import { demand } from '../ErrorCode';
import { findBattle, newBattle, replayBattle, showBattle } from '../game/battles/battles';
import { playerTeam, sampleTeam } from '../game/battles/teams';
import { handlers } from '../game/handlers';
import { robotLevel } from '../game/robots';

const { EBattleSideAttack: Attack, EBattleSideDefence: Defence } = BattleProto.EBattleSide_Battle_Enum;
const MOST_REPLAYS = 10;

export default handlers(BattleProto, {
  /** Whoever watches a battle to its end may say so; it has been decided long before. */
  BattleEnd: () => ({}),

  /** A friendly fight, also against oneself. */
  ChallengePlayer(player, { playerId }) {
    const { world, account, role } = player;
    const other = world.accounts.role(playerId);
    const mine = playerTeam(Attack, world, account, role);
    demand(mine.entities.length && (other || (playerId > 0 && playerId <= LAST_ROBOT)));
    const his = other
      ? playerTeam(Defence, world, other.account, other.role)
      : sampleTeam(
          Defence,
          playerId,
          robotLevel(playerId, Math.max(...mine.entities.map(({ level }) => level))),
          mine.entities.length,
        );
    demand(his.entities.length);
    showBattle(player, newBattle(player, BattleProto.EBattleType_Battle_Enum.EBattleTypePvP, [mine, his]));
    return {};
  },

  BattlePlayBack(player, { uuids }) {
    demand(uuids.length && uuids.length <= MOST_REPLAYS);
    const battles = uuids.map((uuid) => {
      const battle = findBattle(player, uuid);
      demand(battle);
      return battle;
    });
    for (const battle of battles) replayBattle(player, battle);
    return {};
  },
});
