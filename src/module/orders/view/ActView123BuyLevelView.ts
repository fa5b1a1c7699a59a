import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { currentOrder, levelOrder, levelSteps } from '#rules/activities/warOrders';
import { sumUp } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { gainsBetween } from '../orderGains';
import { topLevel } from './LevelBoard';

/** Sells levels of the Daily Pass to players who have bought its premium side. */
export class ActView123BuyLevelView extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView123BuyLevelView';
  private readonly ui = this.parts({
    lb_use: Label,
    saleGains: Node,
    gp_allRewards: ListView,
    btn_buy: ColorCostBtnComponent,
    mult_opt_group: MultOptGroup,
  });
  private price: Triple | undefined;

  override initRunData(): void {
    this.ui.mult_opt_group.num = 1;
  }

  override updateView(params?: ActivityOpenData): void {
    this.code ||= ActivityType.ExperienceWarOrder;
    super.updateView(params);
    const part = this.part;
    if (!part) return;
    this.ui.mult_opt_group.max = Math.max(1, topLevel(part.order) - part.data.level);
    this.drawChoice();
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(this.ui.mult_opt_group, MultOptGroupTypes.NumberChanged, this.drawChoice);
    this.onTap(this.ui.btn_buy, this.onBuy);
  }

  private get part() {
    const part = this.act.read(levelOrder);
    return part && { data: part.data, order: currentOrder(part.config, part.data.orderCode) };
  }

  private drawChoice(): void {
    const { ui, part } = this;
    if (!part) return;
    const { order, data } = part;
    const target = data.level + ui.mult_opt_group.num;
    const levels = (order?.levels ?? []).filter(({ level }) => level > data.level && level <= target);
    [this.price] = sumUp(levels.flatMap(({ price }) => price));
    ui.btn_buy.cost = this.price;
    ui.lb_use.string = i18n('${0}级', target);
    const gains = gainsBetween(levelSteps(order, data), data.level, target);
    // Some levels have no gifts.
    ui.saleGains.active = gains.length > 0;
    ui.gp_allRewards.setData(gains);
  }

  private onBuy(): void {
    const { price, part } = this;
    const loader = price && EntityDataLoader.Ins.getDataLoader(price);
    if (!part || !loader) return;
    if (loader.hasNum < price[2]) {
      PopMgr.Ins.show(i18n('${0}不足', loader.name));
      return;
    }
    this.act.operate({ num: this.ui.mult_opt_group.num, orderCode: part.data.orderCode || undefined });
    this.close();
  }
}
