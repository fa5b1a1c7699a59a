import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { GameButton } from '#extension/game/GameButton';
import { GameLabel } from '#extension/game/GameLabel';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { captioned, i18n } from '#runtime/i18n';
import { bindingGift } from '../bindingGift';

/** Thanks for binding a phone, and shows where the reward can be had. */
export class BindPhonePanelResult extends BasePanel {
  override skinName = 'player/prefabs/bindPhoneView1';
  private readonly ui = this.parts({ rewardList: ListView, tipsTxt2_QQ: GameLabel, buyBtn: GameButton });

  override updateView(): void {
    this.ui.rewardList.setData(bindingGift());
    const contact = SDKMgr.Ins.getPerformConfig(PerformType.BindPhoneKefu, '');
    this.ui.tipsTxt2_QQ.string = captioned(i18n('客服QQ：'), contact);
  }

  override addEvents(): void {
    this.onTap(this.ui.buyBtn, () => this.close());
  }
}
