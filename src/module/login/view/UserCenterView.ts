import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { SettingModule } from '#module/setting/SettingModule';
import type { AreaRow } from '../items/LoginAreaItem';
import { randomName } from '../randomName';
import { LoginView } from '../views';

/** The accounts of this device. A tap on one goes on with it. */
export class UserCenterView extends BasePanel {
  private readonly ui = this.parts({ accounts: ScrollerListComponent, btn_new: CommonButtonComponent });

  constructor() {
    super();
    this.skinName = 'login/prefabs/view/login/userCenterView';
  }

  override updateView(): void {
    const names = Array.from(SettingModule.Ins.userStore);
    const present = AgentMgr.Ins.account;
    this.ui.accounts.dataProvider = names.map((name): AreaRow => ({ name, isSelect: name === present }));
  }

  override addEvents(): void {
    AgentMgr.Ins.addListener(AgentEventType.RegisterSuccess, this.onRegistered, this);
    this.ui.accounts.addItemTouchEvent(this.onAccount, this);
    this.ui.btn_new.addListener(BtnEventType.OnTouchTap, this.onNew, this);
  }

  override removeEvents(): void {
    AgentMgr.Ins.removeListener(AgentEventType.RegisterSuccess, this.onRegistered, this);
    this.ui.accounts.removeItemTouchEvent(this.onAccount, this);
    this.ui.btn_new.removeListener(BtnEventType.OnTouchTap, this.onNew, this);
  }

  /** The login takes the account that was used last. */
  private onAccount(_sender: ScrollerListComponent, [, row]: [number, AreaRow]): void {
    this.close();
    if (row.isSelect) return;
    SettingModule.Ins.addAccountRecord(row.name);
    GameMgr.Ins.restart();
  }

  private onNew(): void {
    AgentMgr.Ins.register(randomName(12), randomName(24));
  }

  private onRegistered(): void {
    this.close();
    // A login that is under way goes on with the new account by itself.
    if (!UIMgr.Ins.isOpen(LoginView)) GameMgr.Ins.restart();
  }
}
