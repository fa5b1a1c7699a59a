import type { LetterRowData } from '#component/ui/row/LetterRow';
import { MailLO } from '#config/table/messages';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { MailInfo_Mail_S2C } from '#proxy/proto/MailProto';
import { i18n } from '#runtime/i18n';
import { giftsOf, isUnread, titleOf } from './MailModule';
import { plainText } from './mailText';

const DAY = 86400;
/** Maximum width of an excerpt, in Chinese characters. */
const MAX_WIDTH = 30;

/** Text for the days until a letter expires. */
export function timeLeft({ expireTime }: MailInfo_Mail_S2C): string {
  const left = expireTime - TimerManager.getServerTime();
  return left > 0 ? i18n('剩余${0}天', Math.floor(left / DAY)) : i18n('无限期');
}

/** Shortens a text to one line. Latin letters are half as wide as Chinese characters. */
export function excerpt(words: string): string {
  const line = words.trim().replace(/\s+/g, ' ');
  let width = 0;
  for (const [place, char] of [...line].entries()) {
    width += char < '\u0100' ? 0.5 : 1;
    if (width > MAX_WIDTH) return `${[...line].slice(0, place).join('')}...`;
  }
  return line;
}

/** A letter as the mailbox lists it. */
export function letterRowData(mail: MailInfo_Mail_S2C): LetterRowData {
  const { month, day, monthName } = ServerDate.of(mail.sendTime);
  const gifts = giftsOf(mail);
  const words = gifts.length ? '' : plainText(mail);
  return {
    alterOptiId: mail.uuid,
    isUnread: isUnread(mail),
    title: MailLO.get(mail.key) ? `${i18n('${0}月${1}日', month, day, monthName)}  ${titleOf(mail)}` : '',
    gifts,
    words: excerpt(words),
    status: isUnread(mail) ? i18n('邮件未读') : i18n('邮件已读'),
    timeLeft: timeLeft(mail),
  };
}
