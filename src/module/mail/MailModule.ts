import type { Triple } from '#config/column/columns';
import { MailLO } from '#config/table/messages';
import { RequestGate } from '#extension/socket/RequestGate';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import { type MailInfo_Mail_S2C, MailStatus } from '#proxy/proto/MailProto';
import { MailProxy } from '#proxy/proxy/MailProxy';
import { BaseModule } from '#runtime/BaseModule';
import { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { type EmailEvents, EmailEventType } from './EmailEventType';
import { hearMailServer } from './hearMailServer';
import { getContentText } from './mailText';

export { EmailEventType };

type Mail = MailInfo_Mail_S2C;

export const isUnread = ({ status }: Mail): boolean => status === MailStatus.EMailStatusUnread;

/** The items attached to a letter. */
export function giftsOf({ attachs }: Mail): readonly Triple[] {
  const gifts = tryReadJson(attachs);
  return Array.isArray(gifts) ? gifts : [];
}

/** The letter's own title, or that of its type. */
export const titleOf = ({ theme, key }: Mail): string => theme || (MailLO.get(key)?.theme ?? '');

/** The player's letters, and the black list of players. */
@MVCRegister
export class MailModule extends BaseModule<EmailEvents> {
  static get Ins(): MailModule {
    return single(MailModule);
  }

  private readonly letters = new List<Mail>();
  /** Undefined until the adventure's data has arrived. */
  private blackList: List<number> | undefined;
  private readonly reading = new RequestGate();

  override onLoad(): void {
    hearMailServer(this);
  }

  override onEnterGame(): void {
    MailProxy.Ins.GetMailListRequest([]);
    NoticeMgr.Ins.registerCB(NoticeType.MailMain, () => this.letters.some(isUnread), this, Feature.Mail);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, () => {
      if (this.blackList) return;
      this.blackList = new List<number>();
      this.askBlackList();
    });
  }

  /** Requests the black list again, which a lost reply may have changed. The letters are reloaded automatically. */
  override onUpdateData(): void {
    if (this.blackList) this.askBlackList();
  }

  override onExitGame(): void {
    this.letters.clear();
    this.blackList = undefined;
  }

  // --- letters ---

  /** The store's own list: callers must not change it. */
  getMailList(): List<Mail> {
    return this.letters;
  }

  setMailList(letters: Iterable<Mail> | undefined): void {
    if (!letters) return;
    const newLetters = [...letters];
    this.letters.clear();
    this.letters.addAll(newLetters);
    this.tellChange();
  }

  updateMailList(letters: Iterable<Mail> | undefined): void {
    if (!letters) return;
    for (const letter of letters) this.put(letter);
    this.tellChange();
  }

  AddEmail(letter: Mail | undefined): void {
    if (letter) this.updateMailList([letter]);
  }

  readMailSuccess(letters: Iterable<Mail> | undefined): void {
    if (!letters) return;
    this.updateMailList(letters);
    this.dispatchEvent(EmailEventType.ReadMailSuccess);
  }

  delEmailSuccess(uuids: Iterable<string> | undefined): void {
    if (!uuids) return;
    for (const uuid of uuids) this.letters.removeAt(this.letters.findIndex((letter) => letter.uuid === uuid));
    NoticeMgr.Ins.updateNotice(NoticeType.MailMain);
    this.dispatchEvent(EmailEventType.DelMailSuccess);
    this.dispatchEvent(EmailEventType.UpdateEmailList);
  }

  getContentText(key = 0, propertys = '', content = ''): string {
    return getContentText(key, propertys, content);
  }

  /** Reads a letter and claims its items. */
  read(uuid: string): void {
    askForGains(this.reading, (args) => MailProxy.Ins.ReadMailRequest({ uuid }, args), undefined, uuid);
  }

  /** Reads all letters and claims their items, after those that are being read. */
  readAll(): void {
    this.reading.whenFree(() => {
      if (!this.letters.some(isUnread)) return;
      askForGains(this.reading, (args) => MailProxy.Ins.ReadMailRequest({ uuid: '' }, args));
    });
  }

  /** Empties the mailbox. The server decides which letters stay, such as unread ones. */
  deleteAll(): void {
    MailProxy.Ins.DelMailRequest({ uuid: '' }, []);
  }

  /** Writes to another player. A `RequestWaiter` in `args` is told whether the server has accepted the letter. */
  write(playerId: number, text: string, args: unknown[]): void {
    MailProxy.Ins.AddPersonalMailRequest({ playerId, content: JSON.stringify([text]) }, args);
  }

  // --- the black list ---

  isInBlackList(playerId: number): boolean {
    return this.blackList?.contains(playerId) ?? false;
  }

  updateBlackList(playerIds?: List<number>): void {
    this.blackList = playerIds ?? new List<number>();
    this.dispatchEvent(EmailEventType.BlackListUpdate);
    PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.TiesUpdate);
  }

  block(blackId: number): void {
    MailProxy.Ins.JoinMailBlackListRequest({ blackId }, []);
  }

  unblock(blackId: number): void {
    MailProxy.Ins.TickOutMailBlackListRequest({ blackId }, []);
  }

  private askBlackList(): void {
    if (UnlockMgr.Ins.checkPass(Feature.PersonalMail).allow) MailProxy.Ins.GetMailBlackListRequest([]);
  }

  private put(letter: Mail): void {
    const place = this.letters.findIndex(({ uuid }) => uuid === letter.uuid);
    if (place < 0) this.letters.add(letter);
    else this.letters[place] = letter;
  }

  private tellChange(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.MailMain);
    this.dispatchEvent(EmailEventType.UpdateEmailList);
  }
}
