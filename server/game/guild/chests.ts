import { GuildDailyActNumRewardLO } from '#config/table/guild';
import { MailType } from '#proxy/proto/MailProto';
import { dayOf, isCurrent, renew } from '../days';
import { amountsOf } from '../entities';
import type { Player } from '../Player';
import type { Person } from '../people/index';
import { sendGifts } from '../world/index';
import { guildStateOf } from './records';
import { guildOf, memberOf } from './state';

/**
 * Mails a member the guild's activity chests that were earned but not opened on the member's last day in the game. To
 * be called before the member leaves the guild, or is expelled.
 */
export function sendChests(person: Person): void {
  const { day, claimed } = guildStateOf(person);
  const guild = guildOf(person);
  const member = guild && memberOf(guild, person.role.id);
  // A new member has earned nothing before joining.
  if (!member || dayOf(member.since) > day) return;
  const due = GuildDailyActNumRewardLO.store
    .getValues()
    .filter(({ code, actNum }) => actNum <= (guild.activity[day] ?? 0) && !claimed.includes(code));
  const gifts = due.flatMap(({ rewards }) => amountsOf(rewards));
  sendGifts(person, MailType.EMailTypeDailyTaskExpReward, gifts);
  // Saved with the letter, also for a player who is away.
  claimed.push(...due.map(({ code }) => code));
}

/** To be called before the day's chests are read. */
export function renewChests(player: Player): void {
  const state = guildStateOf(player);
  const today = dayOf(player.world.now);
  if (isCurrent(state, 'day', today)) return;
  sendChests(player);
  renew(state, 'day', today, { claimed: [] });
}
