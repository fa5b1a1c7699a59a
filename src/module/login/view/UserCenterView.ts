import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { shownName } from '#rules/player/roleNames';
import { Hearing } from '#runtime/Hearing';
import { i18n } from '#runtime/i18n';
import { chooseAccount } from '../followLoginLink';
import type { AreaRow } from '../items/LoginAreaItem';
import { randomName } from '../randomName';
import { LoginView } from '../views';

/** The accounts of this device. A tap on one switches to it. */
export class UserCenterView extends BasePanel {
  override skinName = 'login/prefabs/view/login/userCenterView';
  private readonly ui = this.parts({ accounts: ScrollerListComponent, btn_new: CommonButtonComponent });
  /** Hears the end of a registration, even if the view has closed: the next login would take the new account. */
  private readonly registration = new Hearing(this);
  private isRegistering = false;

  override updateView(): void {
    const names = Array.from(SettingModule.Ins.userStore);
    // If the next account is refused, the one before can be chosen again.
    const isPresent = (name: string) =>
      name === AgentMgr.Ins.account && name === SettingModule.Ins.lastAccount;
    const rows = names.map((name): AreaRow => {
      const playerName = shownName(SettingModule.Ins.getPlayerName(name));
      return { name, playerName, isSelect: isPresent(name) };
    });
    this.ui.accounts.setData(rows);
  }

  override addEvents(): void {
    this.hear(this.ui.accounts, ListEvent.ItemTapped, this.onAccount);
    this.onTap(this.ui.btn_new, this.onNew);
  }

  /** A restart of the game destroys the view and drops the registration. */
  override destroy(): void {
    this.endRegistration();
    super.destroy();
  }

  private onAccount(_index: number, record: unknown): void {
    this.close();
    const row = record as AreaRow;
    if (row.isSelect) return;
    chooseAccount(row.name);
    GameMgr.Ins.restart();
  }

  private onNew(): void {
    if (this.isRegistering) return;
    this.isRegistering = true;
    this.registration.hear(AgentMgr.Ins, AgentEventType.RegisterSuccess, this.onRegistered);
    this.registration.hear(AgentMgr.Ins, AgentEventType.RegisterFaild, this.onNotRegistered);
    AgentMgr.Ins.register(randomName(12), randomName(24));
  }

  private onRegistered(name: string): void {
    chooseAccount(name);
    this.endRegistration();
    this.close();
    // A running login continues with the new account by itself.
    if (!UIMgr.Ins.isOpen(LoginView)) GameMgr.Ins.restart();
  }

  private onNotRegistered(_account: string, refusal: string): void {
    this.endRegistration();
    // A running login tells the player by itself.
    if (!UIMgr.Ins.isOpen(LoginView)) PopMgr.Ins.show(refusal || i18n('注册失败'));
  }

  private endRegistration(): void {
    this.registration.end();
    this.isRegistering = false;
  }
}
