import type { Flag } from '#component/guild/flagPictures';
import type { Triple } from '#config/column/columns';
import { constAmounts } from '#config/constants';
import { ConstLO } from '#config/table/ConstLO';
import { GuildRandomNameLO } from '#config/table/guild';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { Feature } from '#proxy/proto/CommonProto';
import { isGuildName, longestNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { RandomUtils } from '#runtime/RandomUtils';

const randomWord = (words: readonly string[]): string =>
  words[RandomUtils.getRandomInt(0, words.length - 1)] ?? '';

/** A random adjective and a random noun. */
export function randomGuildName(): string {
  const rows = GuildRandomNameLO.store.getValues();
  const words = (part: 'adjective' | 'noun') => rows.map((row) => row[part]).filter(Boolean);
  return randomWord(words('adjective')) + randomWord(words('noun'));
}

/** What a new guild costs. */
export const foundingCosts = (): readonly Triple[] => constAmounts('CreateGuildCosts');

/** Message for a name that `isGuildName` refuses. */
export const BAD_NAME = '名称不能包含<、>或不可见字符';

/** Message for the player if a new guild can't have this name or declaration. */
export function faultOfWords(name: string, declaration: string): string | undefined {
  if (!name) return i18n('名称不能为空');
  if (!isGuildName(name)) return i18n(BAD_NAME);
  if (!declaration) return i18n('宣言不能为空');
  const maxLength = longestNotice();
  return declaration.length > maxLength ? i18n('宣言字数不得超过${0}个', maxLength) : undefined;
}

/** The request for a new guild: anyone who has unlocked guilds may apply, and its officers decide. */
export const foundingOf = (name: string, declaration: string, { icon = '', avatar = '' }: Flag) => ({
  name,
  icon,
  avatar,
  notice: declaration,
  requireInfo: {
    agreeAll: false,
    requireFightCap: 0,
    requireLevel: UnlockMgr.Ins.checkPass(Feature.Guild).ext.requestLevel ?? 0,
  },
  inviteContent: i18n(ConstLO.get('GuildDefaultInviteContent')?.constValue ?? ''),
});
