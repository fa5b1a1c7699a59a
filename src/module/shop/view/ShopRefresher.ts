import type { Rewards } from '#config/column/rewards';
import { amountsOf } from '#config/column/rewards';
import { constNumber } from '#config/constants';
import { ShopWorkLO } from '#config/table/shops';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { PopMgr } from '#framework/view/PopMgr';
import { CommonModule } from '#module/common/CommonModule';
import { Answer } from '#module/common/CommonTip';
import { PlayerModule } from '#module/player/PlayerModule';
import type { SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';
import { refreshCosts, refreshFeature } from '#rules/growth/shops';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { ShopModule } from '../ShopModule';

/** Refreshes a shop's goods after asking the player: for free, for a price or for an advertisement. */
export class ShopRefresher {
  /** Price of the shop's next refresh. */
  costs(type: number): Rewards | undefined {
    const bought = ShopModule.Ins.infoOf(type)?.buyCount ?? 0;
    return refreshCosts(type, bought, PlayerModule.Ins.playerVip.vipLevel);
  }

  ask(type: number): void {
    const info = ShopModule.Ins.infoOf(type);
    if (!info || ShopModule.Ins.purchaseGate.mustWait(type)) return;
    const done = () => PopMgr.Ins.show(i18n('刷新成功'));
    if (info.count > 0) {
      CommonModule.Ins.showCommonTip({
        commonTips: i18n('本次可免费刷新商品，是否进行刷新？'),
        cost: [],
        onConfirm: () => {
          // The last free one may turn out to be used, after a lost answer. Then the player has to agree to the price.
          if (ShopModule.Ins.infoOf(type)?.count) ShopModule.Ins.refeshShop(type, done);
          else this.ask(type);
        },
      });
      return;
    }
    const costs = this.costs(type);
    if (!costs) {
      LogMgr.logWarning(`t_public_buy_cost里当前兑换次数${info.buyCount}的${refreshFeature(type)}找不到配置`);
      PopMgr.Ins.show(i18n('暂时无法兑换'));
      return;
    }
    const adConfig = advertFor(info);
    CommonModule.Ins.showCommonTip({
      costTips: '，刷新一次商店吗',
      adConfig,
      noCancelBtn: adConfig !== undefined,
      cost: amountsOf(costs),
      clickCB: ({ type: answer }) => {
        if (answer === Answer.WatchAd) this.watch(type);
      },
      onConfirm: () => {
        if (costs.checkEnough()) ShopModule.Ins.buyRefreshCount(type, done);
        else PopMgr.Ins.show(i18n('刷新所需钻石不足'));
      },
    });
  }

  private watch(type: number): void {
    const info = ShopModule.Ins.infoOf(type);
    if (!info) return;
    const isCooling = info.adRefreshDt + coolDown() > TimerManager.getServerTime();
    if (isCooling || ShopModule.Ins.isAdDue(type)) {
      PopMgr.Ins.addMidMsg(i18n('正在冷却中，请稍后'));
    } else if (info.adRefreshTimes >= maxAdverts(type)) PopMgr.Ins.addMidMsg(i18n('今日次数已用完'));
    else ShopModule.Ins.watchAd(type);
  }
}

/** Seconds between two refreshes by advertisement. */
const coolDown = () => constNumber('ADRefreshShopCD');

const maxAdverts = (type: number) => ShopWorkLO.get(type)?.maxADRefreshTimes ?? 0;

/** The dialog's button for an advertisement, if the channel has them and some are left today. */
function advertFor({ type, adRefreshTimes, adRefreshDt }: SShopInfo_Shop_S2C) {
  const limit = maxAdverts(type);
  const left = limit - adRefreshTimes;
  if (SDKMgr.Ins.getPerformConfig(PerformType.AdvFunction, 0) !== 1 || left <= 0) return undefined;
  return { endTime: adRefreshDt + coolDown(), btn_lb: i18n`次数${left}/${limit}` };
}
