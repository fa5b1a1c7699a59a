import type { LetterRowData } from '#component/ui/row/LetterRow';
import { excerpt } from '#module/mail/mailRow';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { PetMailInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetMailStatus } from '#proxy/proto/FriendProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { FriendPetUtil } from './FriendPetUtil';

type Mail = PetMailInfo_FriendPet_S2C;

export const isUnread = ({ status }: Mail): boolean => status === PetMailStatus.Unread;

/** Title and text of a letter, worded for the reader's role. */
export function wordsOf(mail: Mail): { title: string; desc: string } {
  const { type, result } = mail;
  const identity = FriendPetUtil.getMailIdentity(mail);
  const words = FriendPetUtil.getMailTxt(type, result || BattleOutcome.EBattleResultWin, identity);
  return words ?? { title: i18n('未知标题'), desc: '' };
}

export const namesIn = ({ pet, master, otherMaster }: Mail) => ({
  pet: pet?.name,
  master: master?.name,
  other: otherMaster?.name,
});

/** Row of a letter in the mailbox: plain text without tags. */
export function petMailRow(mail: Mail): LetterRowData {
  const { title, desc } = wordsOf(mail);
  const names: Readonly<Record<string, string | undefined>> = namesIn(mail);
  return {
    alterOptiId: mail.uuid,
    title,
    isUnread: isUnread(mail),
    words: excerpt(
      desc.replace(/<[^>]*>/g, '').replace(/\{(\w+)\}/g, (_, who: string) => shownName(names[who])),
    ),
    status: i18n(isUnread(mail) ? '邮件未读' : '邮件已读'),
    timeLeft: FriendPetUtil.getMailSurplusTimeTxt(mail),
  };
}
