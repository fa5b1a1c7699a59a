import { AgentConfig } from '#core/agent/AgentConfig';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import type { RechargePage } from '#module/common/ResourceBarConfig';
import { Market } from '#rules/recharge/goods';
import { i18n } from '#runtime/i18n';
import type { RechargeItemData } from '../items/RechargeItem';
import { RechargeMgr } from '../RechargeMgr';
import { RechargeModule, RechargeModuleEventType } from '../RechargeModule';

/** Markets in the order of the tabs. */
const markets = [
  { id: Market.Points, title: '点券市场' },
  { id: Market.Vouchers, title: '金券市场' },
];
/** Height that the tabs take from the list. */
const TAB_BAR_HEIGHT = 92;

/** Sells diamonds, and gold vouchers while their sale is on. */
export class RechargeView extends BasePanel<{ index: RechargePage }> {
  override skinName = 'recharge/prefabs/RechargeSkin';
  private readonly ui = this.parts({
    content: ScrollerListComponent,
    tabbar: TabBarComponent,
    lb_title: Label,
    gp_1: Node,
    gp_2: Node,
    lb_3: Label,
    lb_test: Label,
    btn_oppr: CommonButtonComponent,
    img_close: GameButton,
  });
  private market = -1;
  private listTop: number | undefined;

  override initRunData({ index }: { index: RechargePage }): void {
    RechargeMgr.Ins.getGoodList();
    this.ui.lb_test.node.active = !AgentConfig.Ins.useThirdSystem;
    this.ui.btn_oppr.node.active = RechargeMgr.Ins.isVipViewOpen;
    this.showMarket(index);
    this.ui.tabbar.currentIndex = index;
    this.showTabs();
  }

  override addEvents(): void {
    const { ui } = this;
    ui.tabbar.onItemSelectCallback = (index) => {
      if (index !== this.market && markets[index]) this.showMarket(index);
    };
    this.onTap(ui.img_close, () => this.close());
    this.onTap(ui.btn_oppr, () => RechargeMgr.Ins.openVipView());
    this.hear(RechargeModule.Ins, RechargeModuleEventType.GoodListUpdated, this.onGoods);
    this.hear(RechargeModule.Ins, RechargeModuleEventType.RechargeActivityChanged, this.showTabs);
  }

  private showMarket(index: number): void {
    const { ui } = this;
    this.market = index;
    ui.lb_title.string = i18n(markets[index].title);
    ui.gp_1.active = index === 0;
    ui.gp_2.active = index === 1;
    this.showSale();
    ui.content.setData(this.goods);
  }

  /** Shows the tabs only during a sale of vouchers, as there is a single market without it. */
  private showTabs(): void {
    const { tabbar, content } = this.ui;
    const isOn = RechargeModule.Ins.isRechargeVouchersOpen();
    tabbar.setData(
      markets.map(({ title }, index) => ({
        index,
        text: i18n(title),
        backgroundSelected: 'recharge/ui/cz_img_yeqian1',
        background: 'recharge/ui/cz_img_yeqian2',
      })),
    );
    tabbar.node.active = isOn;
    const place = content.getComponent(Widget);
    if (typeof place?.top !== 'number') return;
    this.listTop ??= place.top;
    place.top = this.listTop + (isOn ? TAB_BAR_HEIGHT : 0);
  }

  private showSale(): void {
    const { vouchersInfo } = RechargeModule.Ins;
    if (!vouchersInfo) return;
    const [start, end] = vouchersInfo.map((time) => TimerManager.getFormatBySecond4(time));
    this.ui.lb_3.string = i18n('开始时间：${0}-${1}（可购买）', start, end);
  }

  private onGoods(): void {
    this.showSale();
    this.ui.content.setData(this.goods, { keepPlace: true });
  }

  private get goods(): RechargeItemData[] {
    const { id } = markets[this.market];
    return RechargeModule.Ins.goodList
      .filter(({ is_show, module_id }) => is_show === 1 && module_id === id)
      .sort((a, b) => b.code_id - a.code_id)
      .map((info, index) => ({ info, code: info.code_id, index, alterOptiId: info.id }));
  }
}
