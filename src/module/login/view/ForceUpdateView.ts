import { SDKMgr } from '#core/sdk/SDKMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';

/** Tells the player that a newer client is available. The only choice is to restart with it. */
export class ForceUpdateView extends BasePanel {
  override skinName = ResPathUtils.getPrefabPath('view/net/forceUpdatePanel');
  override isClickMaskerToClose = false;
  private readonly ui = this.parts({ btn_confirm: CommonButtonComponent });

  override addEvents(): void {
    this.onTap(this.ui.btn_confirm, this.onConfirm);
  }

  private onConfirm(): void {
    SDKMgr.Ins.sdk.restart();
  }
}
