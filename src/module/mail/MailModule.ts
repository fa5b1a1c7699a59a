import { MailLO } from '#config/table/messages';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Feature } from '#proxy/proto/CommonProto';
import { type MailInfo_Mail_S2C, MailStatus } from '#proxy/proto/MailProto';
import { MailProxy } from '#proxy/proxy/MailProxy';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { type EmailEvents, EmailEventType } from './EmailEventType';
import { hearMailServer } from './hearMailServer';
import { getContentText } from './mailText';

export { EmailEventType };

type Mail = MailInfo_Mail_S2C;

export const isUnread = ({ status }: Mail): boolean => Number(status) === MailStatus.EMailStatusUnread;

/** What the letter brings. */
export function giftsOf({ attachs }: Mail): readonly EntityTriple[] {
  const gifts = tryReadJson(attachs);
  return Array.isArray(gifts) ? gifts : [];
}

/** Its own title, or that of its kind. */
export const titleOf = ({ theme, key }: Mail): string => theme || (MailLO.get(key)?.theme ?? '');

/** The player's letters, and whose letters he doesn't want. */
@MVCRegister
export class MailModule extends BaseModule<EmailEvents> {
  static get Ins(): MailModule {
    return single(MailModule);
  }

  private readonly letters = new List<Mail>();
  /** Nothing until the adventure is known. */
  private blackList: List<number> | undefined;
  /** Those that are being read; the empty text stands for all. */
  private readonly asked = new Set<string>();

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

  /** A lost answer may have changed it. The letters come anew by themselves. */
  override onUpdateData(): void {
    if (this.blackList) this.askBlackList();
  }

  override onExitGame(): void {
    this.letters.clear();
    this.blackList = undefined;
    this.asked.clear();
    NoticeMgr.Ins.removeCB(NoticeType.MailMain);
  }

  // --- letters ---

  /** Callers only read it. */
  getMailList(): List<Mail> {
    return this.letters;
  }

  setMailList(letters: Iterable<Mail> | undefined): void {
    if (!letters) return;
    const all = [...letters];
    this.letters.clear();
    this.letters.addAll(all);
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

  /** Reads a letter and claims what it brings; without a uuid all of them. */
  read(uuid = ''): void {
    if (this.asked.has(uuid)) return;
    this.asked.add(uuid);
    const done = () => this.asked.delete(uuid);
    MailProxy.Ins.ReadMailRequest({ uuid }, [new RequestWaiter(done, done)]);
  }

  /** Those that the player has read. */
  deleteRead(): void {
    MailProxy.Ins.DelMailRequest({ uuid: '' }, []);
  }

  /** Writes to another player. `onDone` hears whether the letter is on its way. */
  write(playerId: number, text: string, onDone?: (isSent: boolean) => void): void {
    const onFailure = ({ reason }: RequestFailure) => {
      // Of a refusal the player has been told.
      if (reason !== 'refused') PopMgr.Ins.show(i18n('请求失败，请重试'));
      onDone?.(false);
    };
    const waiter = new RequestWaiter(() => onDone?.(true), onFailure);
    MailProxy.Ins.AddPersonalMailRequest({ playerId, content: JSON.stringify([text]) }, [waiter]);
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
