import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { RefreshShopLO, ShopLO, ShopWorkLO } from '#config/table/shops';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { openRules } from '#module/common/openRules';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { ShopType, ShopWorkType } from '#proxy/proto/ShopProto';
import { refreshFeature } from '#rules/growth/shops';
import { i18n } from '#runtime/i18n';
import type { ShopUIItemData } from '../items/ShopUIItem';
import { ShopModule, ShopModuleEventType } from '../ShopModule';
import { shopConfig } from '../shopTabs';
import { AutoBuyGroup } from './AutoBuyGroup';
import { ShopRefresher } from './ShopRefresher';

const UI = 'shop/ui/';
/** Distance from the panel's top to the goods, with and without tabs. */
const [TOP_WITH_TABS, TOP_WITHOUT_TABS] = [344, 248];

/** Shops whose goods change, with a tab for each and a button that refreshes the goods. */
export class ShopRefreshView extends BasePanel<{ shopType: number }> {
  override skinName = 'shop/prefabs/view/ShopRefreshViewSkin';
  private readonly ui = this.parts({
    list_items: ScrollerListComponent,
    tabbar: TabBarComponent,
    resourceBar: ResourceBarComponent,
    btn_refresh: ColorCostBtnComponent,
    btn_help: GameButton,
    lb_refresh_left: Label,
    lb_time: TimerComponent,
    Image_fresh: Node,
    title: Label,
  });
  private readonly refresher = new ShopRefresher();
  private readonly autoBuy = new AutoBuyGroup();
  private type: number = ShopType.ShopTypeRefresh;
  /** Type of the shop whose goods are in the list; -1: none. */
  private shown = -1;

  override init(root: Node): void {
    this.autoBuy.init(root);
    this.ui.tabbar.setData(
      shopConfig.map(({ name, icon }, index) => ({
        index,
        text: i18n(name),
        icon: `${UI}${icon}`,
        backgroundSelected: `${UI}huodong_img_yqdi2`,
        background: `${UI}huodong_img_yqdi1`,
      })),
    );
  }

  override initRunData({ shopType }: { shopType: number }): void {
    const tab = shopConfig.findIndex(({ type }) => type === shopType);
    this.type = shopType;
    this.shown = -1;
    this.ui.tabbar.currentIndex = Math.max(0, tab);
    // Other shops are shown without tabs.
    this.ui.tabbar.node.active = tab >= 0;
    const place = this.ui.list_items.node.getComponent(Widget);
    if (place) place.top = tab >= 0 ? TOP_WITH_TABS : TOP_WITHOUT_TABS;
    this.ui.title.string = tab >= 0 ? i18n('黑 市') : i18n(ShopWorkLO.get(shopType)?.shopName ?? '');
  }

  override updateView(): void {
    const { ui, type } = this;
    const info = ShopModule.Ins.infoOf(type);
    const isMarket = type === ShopType.ShopTypeRefresh;
    ui.Image_fresh.active = isMarket;
    ui.btn_help.node.active = !isMarket;
    // Hidden until the reply arrives, as an empty list says that there are no goods.
    ui.list_items.node.active = info !== undefined;
    this.showRefresh();
    const goods = this.goods();
    this.autoBuy.draw(type, info, goods);
    if (!info) return;
    if (isMarket) ShopModule.Ins.markSeen();
    ui.list_items.setData(goods, { keepPlace: this.shown === type });
    this.shown = type;
    const costs = goods.flatMap(({ data }) => data.costs.entites.slice(0, 1));
    const currencies = new Map(costs.map(({ type, code }) => [`${type}_${code}`, [type, code, 0] as const]));
    ui.resourceBar.setData({ data: currencies.values() });
  }

  override addEvents(): void {
    const { ui } = this;
    ui.tabbar.onItemSelectCallback = (index) => this.onTab(index);
    this.onTap(ui.btn_refresh, () => this.refresher.ask(this.type));
    this.onTap(ui.btn_help, () => {
      openRules(refreshFeature(this.type));
    });
    this.hear(ShopModule.Ins, ShopModuleEventType.SHOP_INFO_UPDATE, ({ type }) => {
      if (type === this.type) this.updateView();
    });
    this.autoBuy.start();
  }

  override removeEvents(): void {
    this.ui.lb_time.stopTimer();
    this.autoBuy.stop();
  }

  private onTab(index: number): void {
    const shopType = shopConfig[index]?.type;
    if (shopType === undefined) return;
    // A tap on the open tab repeats the request if there was no answer.
    if (shopType === this.type && ShopModule.Ins.infoOf(shopType)) return;
    ShopModule.Ins.getShopInfo(shopType);
    // Opening the screen again would bring it in front of a dialog that still loads.
    this.initRunData({ shopType });
    this.updateView();
  }

  /** The shop's goods in the order of their slots, without those that the player hasn't unlocked. */
  private goods(): ShopUIItemData[] {
    const { type } = this;
    const section = HangUpModule.Ins.section;
    const work = ShopWorkLO.get(type)?.workType ?? ShopWorkType.None;
    const isHidden = (id: number) => {
      const { showUnlock = 0 } = (work !== ShopWorkType.None && RefreshShopLO.get(id)) || {};
      return showUnlock > 0 && section <= showUnlock;
    };
    const limitTips = type === ShopType.ShopTypeHonour ? i18n('赛季限购') : '';
    return [...(ShopModule.Ins.infoOf(type)?.buyRecords ?? [])]
      .sort((a, b) => a.grid - b.grid)
      .flatMap(({ id, grid, num: buyNum }): ShopUIItemData[] => {
        const data = ShopLO.get(id);
        if (!data || isHidden(id)) return [];
        return [{ data, shopType: type, grid, buyNum, effect: Boolean(data.isSpecial), limitTips }];
      });
  }

  private showRefresh(): void {
    const { ui, type } = this;
    const info = ShopModule.Ins.infoOf(type);
    const hasRefresh = ShopWorkLO.get(type)?.workType === ShopWorkType.FreeAndBuyRefresh;
    // Whether the next refresh is free is unknown until the reply arrives.
    const canRefresh = hasRefresh && info !== undefined;
    const isFree = (info?.count ?? 0) > 0;
    ui.btn_refresh.node.active = canRefresh;
    ui.lb_refresh_left.node.active = canRefresh;
    ui.btn_refresh.string = i18n(isFree ? '免费刷新' : '刷新');
    const cost = isFree ? undefined : this.refresher.costs(type)?.entites[0];
    ui.btn_refresh.cost = cost;
    ui.lb_refresh_left.string = i18n(isFree ? '免费刷新@left' : '刷新时间');
    const isWaiting = canRefresh && !isFree;
    ui.lb_refresh_left.node.y = isWaiting ? 14 : 0;
    ui.lb_time.startTimer(isWaiting ? TimerManager.untilMidnight() : -1);
  }
}
