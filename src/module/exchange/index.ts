import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { type EntranceBar, RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { hasNewGroupGift } from '#module/activity/duties/GroupBuyingSeen';
import { NoticeType } from '#module/notice/NoticeType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { exchange, PERIODIC_EXCHANGE, periodicExchange, tabbedExchange } from '#rules/activities/exchange';
import { groupBuying } from '#rules/activities/groupBuying';
import { liveShop } from '#rules/activities/liveShop';
import { runeSwap } from '#rules/activities/runeSwap';
import { tokenOf } from './offerRows';
import {
  ActView28,
  ActView29,
  ActView38,
  ActView43,
  ActView88,
  ActView89,
  ActView122,
  ActView338,
  ActView342,
  ActView2122,
  ActView3028,
  ActViewLiveStream,
} from './views';

/** Resource bar with diamonds and the item or currency that a shop takes. */
function barOf(code: number): EntranceBar | undefined {
  const part = ActivityModule.Ins.read(code, exchange);
  const token = part && tokenOf(part.config);
  if (!token) return undefined;
  const diamonds = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, true] as const;
  return { data: [diamonds, [token[0], token[1], false]], gap: 35 };
}

RegisterActConfig(ActivityType.DiamondGifts, { view: ActView88, rule: exchange });

const showsToken = { rule: exchange, setActentranceTopProp: barOf };
RegisterActConfig(ActivityType.ExchangeShop, { view: ActView122, ...showsToken });
RegisterActConfig(ActivityType.FestivalEnvoy, { view: ActView29, ...showsToken });
RegisterActConfig(ActivityType.Act3028, { view: ActView3028, ...showsToken });
RegisterActConfig(PERIODIC_EXCHANGE, { view: ActView89, rule: periodicExchange });
RegisterActConfig(ActivityType.FestivalExchangeShop, { view: ActView28, rule: exchange });
RegisterActConfig(ActivityType.HalloweenExchangeShop, { view: ActView2122, rule: exchange });
RegisterActConfig(ActivityType.LanternFestivalEnvoy, { view: ActView43, rule: exchange });
RegisterActConfig(ActivityType.DiamondGifts2, { view: ActView38, rule: tabbedExchange });

RegisterActConfig(ActivityType.GroupBuying, {
  view: ActView342,
  rule: groupBuying,
  moduleInfo: { noticeFunc: hasNewGroupGift },
});
RegisterActConfig(ActivityType.Replacement, { view: ActView338, rule: runeSwap });

/** Whether the player can get new goods for free. */
const hasFreeRefresh = () =>
  (ActivityModule.Ins.read(ActivityType.LiveRefreshShop, liveShop)?.data.refreshTimes ?? 0) > 0;
RegisterActConfig(ActivityType.LiveRefreshShop, {
  view: ActViewLiveStream,
  rule: liveShop,
  // This dot is on the page's refresh button. The entrance's dot shows for free gifts only.
  moduleInfo: { afterDataUpdate: () => NoticeMgr.Ins.updateNotice(NoticeType.ACT_344_REDPOINT) },
  setNoticeTree: () =>
    NoticeMgr.Ins.registerCB(NoticeType.ACT_344_REDPOINT, hasFreeRefresh, ActivityModule.Ins),
});
