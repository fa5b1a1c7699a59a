import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonModule } from '#module/common/CommonModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { bestTier, harvest } from '#rules/activities/harvest';
import { i18n } from '#runtime/i18n';
import type { HarvestRow } from '../items/ActView19Component';
import { minutesOf } from '../minutesOf';

const { AVAILABLE, UNAVAILABLE } = REWARD_STATUS;

/** Tools of the Moonlit Harvest and of the Lantern Wishes. They shorten the time between two gifts. */
export class ActView19 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/midAutumn/ActView19';
  private readonly ui = this.parts({
    lb_title: Label,
    list: ScrollerListComponent,
    lb_efficiency: Label,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.decorateTitle(this.ui.lb_title);
    const part = this.act.read(harvest);
    if (!part) return;
    const { cdCodeL, rechargeAmounts } = part.data;
    const { tiers, prices } = part.config;
    const best = bestTier(tiers, cdCodeL);
    const rows = tiers.map((tier): HarvestRow => {
      const { code: id, interval: cd, priceCode: costCode, yuan: max, icon, color } = tier;
      // A slower one than the best would bring nothing, so it isn't for sale.
      const isForSale = costCode > 0 && (!best || cd < best.interval);
      const cost = isForSale ? prices.findLast(({ code }) => code === costCode)?.price[0] : undefined;
      return {
        activityCode: this.code,
        id,
        title: '',
        rewards: [],
        key: rechargeAmounts,
        max,
        tip: tier.name,
        status: cdCodeL.includes(id) ? AVAILABLE : UNAVAILABLE,
        ext: { isBest: tier === best, cost, cd, costCode, icon, color, desc: tier.description },
        btnFunc: (row) => this._btnFunc(row as HarvestRow),
      };
    });
    this.ui.list.setData(rows);
    this.ui.lb_efficiency.string = this.intervalText(best?.interval);
  }

  private intervalText(seconds: number | undefined): string {
    if (seconds === undefined) return i18n('激活后自动收获礼物');
    const minutes = minutesOf(seconds);
    return this.code === ActivityType.LanternPray
      ? i18n('当前祈福间隔:${0}分钟', minutes)
      : i18n('当前砍树间隔:${0}分钟', minutes);
  }

  private _btnFunc({ status, ext, max, tip = '' }: HarvestRow): void {
    const { cost, costCode, desc } = ext;
    if (status === AVAILABLE) PopMgr.Ins.show(i18n('已激活@harvest'));
    else if (cost && !max) {
      // The last order may have activated this tier, or a better one.
      if (this.act.mustWait()) return;
      CommonModule.Ins.showCommonTip({
        activityCode: this.code,
        costTips: i18n('激活${0}', i18n(tip)),
        cost: [cost],
        onConfirm: () => this.act.operate({ operType: 1, costCode }),
      });
    } else if (max && !cost) PopMgr.Ins.show(i18n('累充${0}元激活', max));
    else PopMgr.Ins.show(i18n(desc));
  }
}
