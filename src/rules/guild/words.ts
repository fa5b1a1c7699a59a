import { ConstLO } from '#config/table/ConstLO';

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
