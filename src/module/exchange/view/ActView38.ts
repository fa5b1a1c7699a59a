import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { EventHead } from '#module/activity/component/EventHead';
import { hearHeld } from '#module/bag/hearHeld';
import { tabbedExchange } from '#rules/activities/exchange';
import { timesOf } from '#rules/activities/giftLists';
import { i18n } from '#runtime/i18n';
import { offerRows, tapOffer } from '../offerRows';

const DOT_SCALE = 0.8;

const cornerOf = ({ width, height }: Node) => ({ x: width / 2 - 14, y: height / 2 - 12 });

/** Market: a shop with a tab for each kind of price. */
export class ActView38 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView38';
  private readonly ui = this.parts({
    tabBar_actview: TabBarComponent,
    lb_cost_num: Label,
    sp_cost_icon: GameSprite,
    list: ScrollerListComponent,
  });
  private tab = 0;
  private token: BaseEntityDataLoader | undefined;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    if (params) this.tab = 0;
    this.drawTabs();
    this.updateList(params !== undefined);
    this.updateRed();
  }

  override addEvents(): void {
    super.addEvents();
    const { tabBar_actview, sp_cost_icon } = this.ui;
    tabBar_actview.onItemSelectCallback = (index) => {
      if (index === this.tab) return;
      this.tab = index;
      this.updateList(true);
    };
    this.hear(sp_cost_icon.node, TouchType.TOUCH_END, () => this.token?.showDetails(EntityActionType.Detial));
    const updateAmounts = () => {
      this.showToken();
      this.updateRed();
    };
    hearHeld(this, updateAmounts);
  }

  override removeEvents(): void {
    super.removeEvents();
    this.tab = 0;
  }

  private get part() {
    return this.act.read(tabbedExchange);
  }

  private drawTabs(): void {
    const bar = this.ui.tabBar_actview;
    bar.currentIndex = this.tab;
    bar.setData((this.part?.config ?? []).map(({ name }, index) => ({ index, text: i18n(name) })));
  }

  private updateList(isNew: boolean): void {
    this.getComponent('eventHead', EventHead)?.showTab(this.tab);
    const { list } = this.ui;
    const { config = [], data } = this.part ?? {};
    const { offers = [] } = config[this.tab] ?? {};
    const [price] = offers[0]?.price ?? [];
    this.token = price && EntityDataLoader.Ins.getDataLoader(price);
    this.showToken();
    const rows = offerRows(this.code, offers, data?.targeted ?? [], (row) => tapOffer(this.act, row));
    list.setData(rows, { keepPlace: !isNew });
  }

  private showToken(): void {
    const { token, ui } = this;
    ui.sp_cost_icon.source = token?.icon ?? '';
    ui.lb_cost_num.string = token ? NumberFormatUtils.formatNumStyle1(token.hasNum) : '';
  }

  /** Shows a red dot on each tab in which the player can afford an offer. */
  private updateRed(): void {
    const { part } = this;
    if (!part) return;
    this.ui.tabBar_actview.node.children.forEach((node, index) => {
      const canAfford = part.config[index]?.offers.some(
        ({ code, price, most }) =>
          timesOf(part.data.targeted, code) < most && EntityDataLoader.Ins.checkEnough(price.slice(0, 1)),
      );
      if (canAfford) NoticeMgr.Ins.addNoticeImg(node, cornerOf(node), DOT_SCALE);
      else NoticeMgr.Ins.removeNoticeImg(node);
    });
  }
}
