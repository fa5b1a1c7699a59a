import { BattleType } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as GuildTranscriptProto from '#proxy/proto/GuildTranscriptProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { bossRounds } from '#rules/boss/tries';
import { BOSS_TICKET, bossTries } from '#rules/guild/bossTries';
import { demand, ErrorCode } from '../ErrorCode';
import { damageOf } from '../game/battles/battles';
import { challenge } from '../game/battles/challenge';
import { enemyTeam } from '../game/battles/teams';
import { command } from '../game/dev/commands';
import { amountsOf, give, take } from '../game/entities';
import { bossFights, bossInfo, bossOf, bossRow, fightInfo, tellOfBoss } from '../game/guild/boss';
import { hitBoss, tellMembers } from '../game/guild/lives';
import { demandPlace } from '../game/guild/operations';
import { guildOf } from '../game/guild/state';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { countDeed } from '../game/tasks/deeds';

/**
 * Uses a try, or takes the price of one if none is left. After a number of sold tries a day, tickets are needed. Midnight
 * may have brought new tries since the client showed a price.
 */
function payForFight(player: Player, isPaid: boolean): SClientCost_GameDef_S2C {
  if (bossFights.left(player) > 0) {
    bossFights.use(player);
    return new SClientCost_GameDef_S2C();
  }
  demand(isPaid, ErrorCode.NotEnough);
  if (bossFights.of(player).bought >= bossTries().forSale)
    return take(player, [[EntityType.EEntityTypeItem, BOSS_TICKET, 1]]);
  const cost = bossFights.buy(player, 1);
  bossFights.use(player);
  return cost;
}

command('addGuildTranscriptChallengeTimes', (player) => {
  bossFights.of(player).used = 0;
});
command('addGuildTranscriptHuntTimes', (player, extra) => {
  bossFights.of(player).used -= extra.num('times', 1);
});

export default handlers(GuildTranscriptProto, {
  GetGuildTranscriptInfo(player) {
    const guild = guildOf(player);
    return guild ? { info: fightInfo(player) } : {};
  },

  GetGuildTranscriptDetailInfo(player, { id }) {
    const guild = guildOf(player);
    return { bossInfo: guild && bossInfo(player, guild, id) };
  },

  ChallengeGuildTranscript(player, { id, num }) {
    const { guild, member } = demandPlace(player);
    const row = bossRow(guild);
    // Other members may have defeated the boss since the client showed it.
    demand(row?.id === id, ErrorCode.BossBeaten);
    const clientCost = payForFight(player, num > 0);
    const { life, maxLife } = bossOf(player, guild);
    const enemies = enemyTeam(row);
    for (const boss of enemies.entities) Object.assign(boss, { life, lifeMax: maxLife });
    const record = challenge(player, {
      type: BattleType.EBattleTypeGuildTranscript,
      feature: Feature.GuildTranscript,
      enemies,
      maxRound: bossRounds(),
    });
    hitBoss(player, guild, member, damageOf(record), player.world.now);
    tellOfBoss(player, guild, id);
    tellMembers(player, guild);
    countDeed(player, TaskDeed.GuildTranscriptTimes);
    countDeed(player, TaskDeed.GuildBoss);
    return {
      info: fightInfo(player),
      bossInfo: bossInfo(player, guild, id),
      clientReward: give(player, amountsOf(row.challengeRewards)),
      clientCost,
    };
  },
});
