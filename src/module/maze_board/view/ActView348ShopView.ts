import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { GoodsCellData } from '#component/ui/row/GoodsCell';
import { RowState } from '#component/ui/row/RowState';
import type { Triple } from '#config/column/columns';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { openOrder } from '#module/exchange/openOrder';
import { ActivityType, MagpieBuff } from '#proxy/proto/ActivityProto';
import { buffLeft, discountFactor, factorOf, maze, reduced, type Stock } from '#rules/activities/maze';
import { i18n } from '#runtime/i18n';
import { ActView348DoEvent, discountTexts } from '../mazeDeeds';

/** Shop on a cell of the Skyway, open while the player stands there. */
export class ActView348ShopView extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/348/ActView348ShopView';
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    list: ScrollerListComponent,
    time_0: Label,
    times_1: Label,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.code ||= ActivityType.NewMagpie;
    const part = this.act.read(maze);
    if (!part) return;
    const { config, data } = part;
    const { ui } = this;
    ui.time_0.string = i18n('剩余${0}折购买次数:', ...discountTexts(discountFactor(config)));
    ui.times_1.string = i18n('${0}次', buffLeft(data.buffs, MagpieBuff.ShopDiscount));
    ui.list.setData(data.shop.map((stock) => this.goods(stock, factorOf(config, data.buffs, stock))));
    const [[type, code] = []] = data.shop[0]?.price ?? [];
    if (type && code) ui.resourceBar.setData({ data: [[type, code, true]], gap: 35 });
  }

  private goods(stock: Stock, factor: number): GoodsCellData {
    const { bought, most } = stock;
    const [good] = stock.gifts;
    const [[costType, costCode, price]] = stock.price;
    const cost: Triple = [costType, costCode, reduced(price, factor)];
    const isOver = bought !== undefined && most !== undefined && bought >= most;
    return {
      state: isOver ? RowState.Done : RowState.Open,
      good,
      cost,
      discount: factor < 1000 ? i18n('${0}折', ...discountTexts(factor)) : '',
      note: bought !== undefined && most !== undefined ? `${bought}/${most}` : '',
      action: isOver ? undefined : i18n('兑换'),
      onTap: () => (isOver ? PopMgr.Ins.show(i18n('该商品已无兑换次数')) : this.offer(stock, cost)),
    };
  }

  /** Opens the dialog for a purchase. Each request buys one piece. */
  private offer({ name, gifts, bought: key = 0, most: max = 0 }: Stock, cost: Triple): void {
    const loader = EntityDataLoader.Ins.getDataLoader(cost);
    if (!loader || loader.hasNum < cost[2]) {
      PopMgr.Ins.show(i18n('${0}不足', loader?.name ?? ''));
      return;
    }
    const { shopBuy: id } = ActView348DoEvent;
    openOrder({
      activityCode: this.code,
      max,
      key,
      atOnce: 1,
      rewards: gifts.slice(0, 1),
      ext: [cost],
      buyFun_Actview88UseView: () => this.act.operate({ id, num: 1, info: JSON.stringify(name) }),
    });
  }
}
