import { VipUpgradeLO } from '#config/table/shops';
import { AgentConfig } from '#core/agent/AgentConfig';
import { Label } from '#engine/text/Label';
import { i18n } from '#framework/runtime/i18n';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { Market } from '../GoodsInfo';
import { RechargeMgr } from '../RechargeMgr';
import { RechargeModule, RechargeModuleEventType } from '../RechargeModule';

/** Diamonds for money, and how far the next VIP level is. */
export class RechargeView extends BasePanel {
  override skinName = 'recharge/prefabs/RechargeSkin';
  private readonly ui = this.parts({
    content: ScrollerListComponent,
    pb_vipExp: commonProgressBar,
    lb_vipitem_current: Label,
    lb_1: Label,
    lb_test: Label,
  });

  override updateView(): void {
    RechargeMgr.Ins.getGoodList();
    this.ui.lb_test.node.active = !AgentConfig.Ins.useThirdSystem;
    this.showVip();
    this.showGoods();
  }

  override addEvents(): void {
    this.hear(RechargeModule.Ins, RechargeModuleEventType.GoodListUpdated, this.showGoods);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.VipExpUpdate, this.showVip);
  }

  private showVip(): void {
    const { vipLevel, exp } = PlayerModule.Ins.playerVip;
    const next = VipUpgradeLO.get(vipLevel + 1);
    this.ui.lb_vipitem_current.string = `VIP ${vipLevel}`;
    this.ui.pb_vipExp.init(exp, next?.exp ?? exp);
    this.ui.lb_1.string = next
      ? i18n('升级到VIP${0}还需${1}经验', next.level, Math.ceil(next.exp - exp))
      : i18n('已满级');
  }

  private showGoods(): void {
    this.ui.content.dataProvider = RechargeModule.Ins.goodList
      .filter((goods) => goods.is_show === 1 && goods.module_id === Market.Points)
      .sort((a, b) => b.code_id - a.code_id);
  }
}
