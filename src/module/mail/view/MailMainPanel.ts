import { ConstLO } from '#config/table/ConstLO';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { showDot } from '#framework/service/notice/showDot';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { NoticeType } from '#module/notice/NoticeType';
import type { MailInfo_Mail_S2C } from '#proxy/proto/MailProto';
import { i18n } from '#runtime/i18n';
import { EmailEventType, giftsOf, isUnread, MailModule } from '../MailModule';
import { letterRowData } from '../mailRow';
import { MailDetailPanel } from '../views';

/** Sorts letters with unclaimed gifts first, then other unread ones, then the rest. */
const groupOf = (mail: MailInfo_Mail_S2C) => (isUnread(mail) ? (giftsOf(mail).length ? 0 : 1) : 2);

/** The mailbox. */
export class MailMainPanel extends BasePanel {
  override skinName = 'mail/prefabs/mailMainPanel';
  private readonly ui = this.parts({
    list_item: ScrollerListComponent,
    lb_capacity: GameRichText,
    btn_deleteAll: CommonButtonComponent,
    btn_getAll: CommonButtonComponent,
  });
  private letters: readonly MailInfo_Mail_S2C[] = [];

  override updateView(): void {
    const { ui } = this;
    this.sortLetters();
    ui.list_item.setData(this.letters.map(letterRowData));
    this.drawFoot();
  }

  override addEvents(): void {
    const { ui } = this;
    showDot(this, NoticeType.MailMain, ui.btn_getAll.node, { showNum: false });
    this.hear(MailModule.Ins, EmailEventType.UpdateEmailList, () => {
      this.sortLetters();
      ui.list_item.setData(this.letters.map(letterRowData), { keepPlace: true });
      this.drawFoot();
    });
    this.onTap(ui.btn_getAll, () => {
      if (this.letters.some(isUnread)) MailModule.Ins.readAll();
      else PopMgr.Ins.show(i18n('没有未读邮件'));
    });
    this.onTap(ui.btn_deleteAll, () => MailModule.Ins.deleteAll());
    this.hear(ui.list_item, ListEvent.ItemTapped, (index) => {
      const { uuid } = this.letters[index];
      UIMgr.Ins.open(MailDetailPanel, UILayerType.View, { uuid });
    });
  }

  private sortLetters(): void {
    this.letters = [...MailModule.Ins.getMailList()].sort(
      (a, b) => groupOf(a) - groupOf(b) || b.sendTime - a.sendTime,
    );
  }

  private drawFoot(): void {
    const { btn_getAll, btn_deleteAll, lb_capacity } = this.ui;
    const room = ConstLO.get('maxMailNum')?.constValue ?? '';
    lb_capacity.string = i18n(
      '<color=#62451c><color=#277671>${0}/${1}</color>  邮箱可容纳<color=#277671>${2}</color>封邮件，注意查收</color>',
      this.letters.length,
      room,
      room,
    );
    btn_getAll.isGrey = !this.letters.some(isUnread);
    btn_deleteAll.node.active = this.letters.length > 0;
    btn_getAll.node.active = this.letters.length > 0;
  }
}
