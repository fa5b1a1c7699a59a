import { constNumber } from '#config/constants';
import { i18n } from '#runtime/i18n';
import { shownName } from '../player/roleNames';

/** Characters of the longest name that a guild can have. */
export const LONGEST_GUILD_NAME = 24;
/** Maximum number of characters in a guild's notice. */
export const longestNotice = (): number => constNumber('GuildNoticeWordCoutLimit', 50);

/** Whether a name is one readable line, without invisible characters or those of rich text. */
export const isGuildName = (name: string): boolean =>
  name.trim() === name &&
  name.length > 0 &&
  name.length <= LONGEST_GUILD_NAME &&
  !/[\p{C}\p{Zl}\p{Zp}<>]/u.test(name);

/** Shows texts of simulated guilds in the reader's language. Others with "@" stay whole: translating would cut them. */
export const shownGuildNotice = (text = ''): string => (text.includes('@') ? text : i18n(text));

/** A notice without its line breaks, for places with room for two lines: more would shrink to an unreadable size. */
export const guildNoticeInBrief = (text?: string): string =>
  shownGuildNotice(text).replace(/\s+/g, ' ').trim();

/** Any guild's name as a screen may show it. */
export const shownGuildName = (name?: string): string => shownName(shownGuildNotice(name));
