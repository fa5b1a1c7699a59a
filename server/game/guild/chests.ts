import { GuildDailyActNumRewardLO } from '#config/table/guild';
import { MailType } from '#proxy/proto/MailProto';
import { dayOf, renew } from '../days';
import { amountsOf, sums } from '../entities';
import type { Player } from '../Player';
import { sendMail } from '../world/index';
import { guildStateOf } from './records';
import { findGuild, guildOf } from './state';

/**
 * Mails a player the guild's activity chests that he had earned but not opened on the last day on which he played. To
 * be called before the day's chests are read.
 */
export function sendChests(player: Player): void {
  const state = guildStateOf(player);
  const { day, claimed, home = guildOf(player)?.id ?? 0 } = state;
  state.home = guildOf(player)?.id ?? 0;
  if (!renew(state, 'day', dayOf(player.world.now), { claimed: [] })) return;
  const activity = findGuild(player, home)?.activity[day] ?? 0;
  const due = GuildDailyActNumRewardLO.store
    .getValues()
    .filter(({ code, actNum }) => actNum <= activity && !claimed.includes(code));
  const amounts = sums(due.flatMap(({ rewards }) => amountsOf(rewards)));
  if (amounts.length) sendMail(player, MailType.EMailTypeDailyTaskExpReward, amounts);
}
