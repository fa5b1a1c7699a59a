import { GuildDailyActNumRewardLO } from '#config/table/guild';
import { MailType } from '#proxy/proto/MailProto';
import { dayOf, renew } from '../days';
import { amountsOf, sums } from '../entities';
import type { Player } from '../Player';
import { sendMail } from '../world/index';
import { own } from './records';
import { guildOf } from './state';

/**
 * The members' deeds of a day fill chests for all. Those that were full by the end of the last day on which he played, and
 * that he hasn't opened, follow him.
 */
export function sendChests(player: Player): void {
  const state = own(player);
  const { day, claimed } = state;
  if (!renew(state, 'day', dayOf(player.world.now), { claimed: [] })) return;
  const activity = guildOf(player)?.activity[day] ?? 0;
  const due = GuildDailyActNumRewardLO.store
    .getValues()
    .filter(({ code, actNum }) => actNum <= activity && !claimed.includes(code));
  const amounts = sums(due.flatMap(({ rewards }) => amountsOf(rewards)));
  if (amounts.length) sendMail(player, MailType.EMailTypeDailyTaskExpReward, amounts);
}
