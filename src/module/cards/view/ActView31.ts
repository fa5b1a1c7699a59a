import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { PopMgr } from '#framework/view/PopMgr';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { ActCommonListView } from '#module/activity/view/ActCommonListView';
import { weekCard } from '#rules/activities/cards';
import { i18n } from '#runtime/i18n';
import { weekDaysOf } from '../weekCardRows';

/** Gift Week: a card with a gift for each day of its activity, including the days before the purchase. */
export class ActView31 extends ActCommonListView {
  override skinName = 'activity/prefabs/views/ActView31';
  private readonly shop = this.parts({ buyNode: Node, ColorBtn_buy: CommonButtonComponent, tip_buy: Label });

  override getDataList(): ActivityRow[] {
    this.showPrice();
    return weekDaysOf(this.code).map(({ day, btnLabel, ...row }) => ({
      ...row,
      activityCode: this.code,
      id: day,
      alterOptiId: day,
      title: i18n('第${0}天奖励', day),
      btnLabel: i18n(btnLabel),
      btnFunc: (tapped) => this.onBtnTap(tapped),
    }));
  }

  override onBtnTap({ id, status }: ActivityRow): void {
    if (status === REWARD_STATUS.AVAILABLE) this.act.claim({ day: id });
    else PopMgr.Ins.show(i18n(status === REWARD_STATUS.RECEIVED ? '已领取' : '未满足条件'));
  }

  private showPrice(): void {
    const { buyNode, ColorBtn_buy: button, tip_buy } = this.shop;
    const part = this.act.read(weekCard);
    buyNode.active = part !== undefined;
    if (!part) return;
    const { goods } = part.config;
    const { isBuy } = part.data;
    const price = this.act.priceOf(goods);
    const isOnSale = !isBuy && price !== undefined;
    button.string = isBuy ? i18n('已购买') : isOnSale ? i18n('${0}元', price) : '···';
    button.color = isOnSale ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    tip_buy.string = isOnSale ? i18n('购买后可领取当前及之前的所有奖励') : '';
    this._funBuy = () => {
      if (isBuy) PopMgr.Ins.show(i18n('已购买'));
      else this.act.buy(goods, this.code, undefined, String(this.code));
    };
  }
}
