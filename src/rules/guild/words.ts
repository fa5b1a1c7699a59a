import { ConstLO } from '#config/table/ConstLO';
import { i18n } from '#runtime/i18n';
import { shownName } from '../player/roleNames';

/** Characters of the longest name that a guild can have. */
export const LONGEST_GUILD_NAME = 24;
/** Characters of a guild's notice. */
export const longestNotice = (): number => Number(ConstLO.get('GuildNoticeWordCoutLimit')?.constValue) || 50;

/** One line that can be read, without signs that nobody sees or that mean something in rich text. */
export const isGuildName = (name: string): boolean =>
  name.trim() === name &&
  name.length > 0 &&
  name.length <= LONGEST_GUILD_NAME &&
  !/[\p{C}\p{Zl}\p{Zp}<>]/u.test(name);

/** Guilds of the server's own people speak the language of whoever reads them. An "@" would mark a text of the game. */
export const shownGuildNotice = (text = ''): string => (text.includes('@') ? text : i18n(text));

/** Any guild's name as a screen may show it. */
export const shownGuildName = (name?: string): string => shownName(shownGuildNotice(name));
