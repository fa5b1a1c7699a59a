import { SDKMgr } from '#core/sdk/SDKMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';

/** A newer client is there. Nothing but its start leads on. */
export class ForceUpdateView extends BasePanel {
  private readonly ui = this.parts({ btn_confirm: CommonButtonComponent });

  constructor() {
    super();
    this.skinName = ResPathUtils.getPrefabPath('view/net/forceUpdatePanel');
    this.isClickMaskerToClose = false;
  }

  override addEvents(): void {
    this.ui.btn_confirm.addListener(BtnEventType.OnTouchTap, this.onConfirm, this);
  }

  override removeEvents(): void {
    this.ui.btn_confirm.removeListener(BtnEventType.OnTouchTap, this.onConfirm, this);
  }

  private onConfirm(): void {
    SDKMgr.Ins.sdk.restart();
  }
}
