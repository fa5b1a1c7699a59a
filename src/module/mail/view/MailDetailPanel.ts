import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { CHAT_JUBAO_TYPE } from '#core/constant/gameCodes';
import { ServerDate } from '#core/utils/time/ServerDate';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ScrollView } from '#engine/ui/ScrollView';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { reportWords } from '#module/chat/reportWords';
import { type MailInfo_Mail_S2C, MailType } from '#proxy/proto/MailProto';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import { EmailEventType, giftsOf, isUnread, MailModule, titleOf } from '../MailModule';
import { timeLeft } from '../mailRow';
import { onPaper } from '../mailText';
import { MailPrivateSendPanel } from '../views';

export interface MailDetailData {
  uuid: string;
}

/** Sender of a personal letter; old letters don't name one. */
interface Sender {
  readonly fromPlayer?: number;
  readonly fromPlayerName?: string;
}

/** Height of the text with gifts below it, with only buttons below it, and with neither. */
const [HEIGHT_ABOVE_GIFTS, HEIGHT_ABOVE_BUTTONS, FULL_HEIGHT] = [374, 740, 856];
const GIFTS_PER_LINE = 5;
/** Height of the card with one line of gifts, and with two. */
const [ONE_LINE_HEIGHT, TWO_LINES_HEIGHT] = [142, 262];

/** A letter and its gifts. */
export class MailDetailPanel extends BasePanel<MailDetailData> {
  override skinName = 'mail/prefabs/mailDetailPanel';
  private readonly ui = this.parts({
    letter: Node,
    icon: Node,
    senderHead: PlayerHeadDataComponent,
    lb_theme: Label,
    lb_date: GameRichText,
    lb_time: Label,
    lb_tip: Label,
    ScrollListView_content: ScrollView,
    rt_content: GameRichText,
    gifts: Node,
    giftCard: Node,
    giftScroll: ScrollView,
    list_item: ListView,
    achieveImg: Node,
    btn_ope: CommonButtonComponent,
    btn_reply: CommonButtonComponent,
    btn_jubao: CommonButtonComponent,
  });
  private mail: MailInfo_Mail_S2C | undefined;

  override initRunData({ uuid }: MailDetailData): void {
    this.mail = this.find(uuid);
  }

  override updateView(): void {
    const { ui, mail } = this;
    if (!mail) return;
    const gifts = giftsOf(mail);
    const isPersonal = mail.key === MailType.EMailTypePersonalMessage;
    const { fromPlayer } = this.sender;
    ui.icon.active = !isPersonal || !fromPlayer;
    ui.senderHead.node.active = !ui.icon.active;
    if (ui.senderHead.node.active) ui.senderHead.data = { playerId: fromPlayer };
    ui.lb_theme.string = titleOf(mail);
    ui.lb_date.string = ServerDate.of(mail.sendTime).localeDate;
    ui.lb_time.string = timeLeft(mail);
    ui.lb_tip.node.active = !isPersonal;
    ui.rt_content.string = onPaper(MailModule.Ins.getContentText(mail.key, mail.propertys, mail.content));
    ui.ScrollListView_content.scrollToTop();
    ui.letter.height = gifts.length ? HEIGHT_ABOVE_GIFTS : isPersonal ? HEIGHT_ABOVE_BUTTONS : FULL_HEIGHT;
    ui.gifts.active = gifts.length > 0;
    ui.giftCard.height = gifts.length > GIFTS_PER_LINE ? TWO_LINES_HEIGHT : ONE_LINE_HEIGHT;
    ui.list_item.setData(gifts);
    ui.giftScroll.scrollToTop();
    ui.achieveImg.active = !isUnread(mail);
    ui.btn_ope.node.active = gifts.length > 0 && isUnread(mail);
    ui.btn_reply.node.active = isPersonal;
    ui.btn_jubao.node.active = isPersonal;
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.btn_ope, () => this.mail && MailModule.Ins.read(this.mail.uuid));
    this.onTap(ui.btn_reply, this.onReply);
    this.onTap(ui.btn_jubao, this.onReport);
    // The list also tells of the gifts if the answer to the claim was lost.
    this.hear(MailModule.Ins, EmailEventType.UpdateEmailList, () => {
      const { mail } = this;
      const updated = mail && this.find(mail.uuid);
      if (!updated || !isUnread(mail) || isUnread(updated)) return;
      this.mail = updated;
      this.close();
    });
    this.hear(MailModule.Ins, EmailEventType.ReadMailSuccess, () => {
      const { mail } = this;
      if (!mail || !isUnread(mail) || this.find(mail.uuid)) return;
      // The server sends the gifts again, in a new letter.
      PopMgr.Ins.show(i18n('邮件已过期'));
      this.mail = undefined;
      this.close();
    });
  }

  /** A letter without gifts counts as read once it was open. */
  override onClose(): void {
    super.onClose();
    const { mail } = this;
    if (mail && isUnread(mail) && !giftsOf(mail).length) MailModule.Ins.read(mail.uuid);
  }

  private find(uuid: string): MailInfo_Mail_S2C | undefined {
    return MailModule.Ins.getMailList().find((mail) => mail.uuid === uuid);
  }

  private get sender(): Sender {
    return tryReadJson<Sender>(this.mail?.ext) ?? {};
  }

  private onReply(): void {
    const { fromPlayer: playerId } = this.sender;
    if (playerId) UIMgr.Ins.open(MailPrivateSendPanel, UILayerType.View, { playerId });
    else PopMgr.Ins.show(i18n('旧版本邮件不支持直接回复'));
  }

  private onReport(): void {
    const { mail } = this;
    if (!mail) return;
    const { fromPlayer = 0, fromPlayerName } = this.sender;
    const from = { id: fromPlayer, name: fromPlayerName || mail.theme };
    reportWords({ type: CHAT_JUBAO_TYPE.Mail, content: mail.content, from });
  }
}
