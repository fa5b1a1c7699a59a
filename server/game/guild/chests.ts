import { GuildDailyActNumRewardLO } from '#config/table/guild';
import { MailType } from '#proxy/proto/MailProto';
import { dayOf, renew } from '../days';
import { amountsOf, sums } from '../entities';
import type { Player } from '../Player';
import { sendMail } from '../world/index';
import { guildStateOf } from './records';
import { activityOn, type Guild, guildOf } from './state';

/**
 * Mails a player the guild's activity chests that he had earned but not opened: on the last day on which he played, or
 * before he left the guild. To be called before the day's chests are read.
 */
export function sendChests(player: Player): void {
  const state = guildStateOf(player);
  const { day, claimed } = state;
  const guildId = guildOf(player)?.id ?? 0;
  const { home = guildId } = state;
  state.home = guildId;
  const isNewDay = renew(state, 'day', dayOf(player.world.now), { claimed: [] });
  if (!isNewDay && home === guildId) return;
  const codes = mailChests(player, activityOn(player, home, day), claimed);
  if (!isNewDay) claimed.push(...codes);
}

/** Does the same for a player who is about to leave his guild, which may be gone afterwards. */
export function sendLastChests(player: Player, { activity }: Guild): void {
  const { claimed } = guildStateOf(player);
  claimed.push(...mailChests(player, activity[dayOf(player.world.now)] ?? 0, claimed));
}

/** Returns the codes of the mailed chests. */
function mailChests(player: Player, activity: number, claimed: readonly number[]): number[] {
  const due = GuildDailyActNumRewardLO.store
    .getValues()
    .filter(({ code, actNum }) => actNum <= activity && !claimed.includes(code));
  const amounts = sums(due.flatMap(({ rewards }) => amountsOf(rewards)));
  if (amounts.length) sendMail(player, MailType.EMailTypeDailyTaskExpReward, amounts);
  return due.map(({ code }) => code);
}
