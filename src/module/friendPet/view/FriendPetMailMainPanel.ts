import { constNumber } from '#config/constants';
import { TimerManager } from '#core/utils/time/TimerManager';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { PetMailInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { friendPetRequests } from '../friendPetRequests';
import { isUnread, petMailRow } from '../petMailRow';
import { FriendPetMailDetailPanel } from '../views';

const DEFAULT_CAPACITY = 100;

/** The mailbox with letters about fights for pets. */
export class FriendPetMailMainPanel extends BasePanel {
  override skinName = 'friendPet/prefabs/friendPetMailMainPanel';
  private readonly ui = this.parts({
    list_item: ScrollerListComponent,
    lb_capacity: GameRichText,
    btn_deleteAll: CommonButtonComponent,
    btn_getAll: CommonButtonComponent,
  });
  private letters: readonly PetMailInfo_FriendPet_S2C[] = [];

  override updateView(): void {
    friendPetRequests.letters();
    this.draw(true);
  }

  override addEvents(): void {
    const { ui } = this;
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.PetMailListUpdate, () => this.draw());
    this.onTap(ui.btn_getAll, () => {
      if (this.letters.some(isUnread)) friendPetRequests.readAllLetters();
      else PopMgr.Ins.show(i18n('没有未读邮件'));
    });
    this.onTap(ui.btn_deleteAll, () => {
      if (this.letters.length) friendPetRequests.deleteAllLetters();
    });
    this.hear(ui.list_item, ListEvent.ItemTapped, (index) => {
      const { uuid, expireTime } = this.letters[index];
      if (!uuid) return;
      if (expireTime > TimerManager.getServerTime()) {
        UIMgr.Ins.open(FriendPetMailDetailPanel, UILayerType.View, { uuid });
      } else PopMgr.Ins.show(i18n('邮件已过期'));
    });
  }

  private draw(isNew = false): void {
    const { ui } = this;
    const order = (mail: PetMailInfo_FriendPet_S2C) => Number(!isUnread(mail));
    this.letters = [...FriendPetModule.Ins.mailDic]
      .map(([, mail]) => mail)
      .sort((a, b) => order(a) - order(b) || b.sendTime - a.sendTime);
    const rows = this.letters.map(petMailRow);
    ui.list_item.setData(rows, { keepPlace: !isNew });
    const capacity = constNumber('FriendPetMailCount', DEFAULT_CAPACITY);
    ui.lb_capacity.string = i18n(
      '<color=#62451c><color=#277671>${0}/${1}</color>  可容纳<color=#277671>${2}</color>条记录，注意查收</color>',
      this.letters.length,
      capacity,
      capacity,
    );
    ui.btn_getAll.isGrey = !this.letters.some(isUnread);
    ui.btn_deleteAll.node.active = this.letters.length > 0;
    ui.btn_getAll.node.active = this.letters.length > 0;
  }
}
