import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { type EntranceBar, RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { hasNewGroupGift } from '#module/activity/duties/GroupBuyingSeen';
import { NoticeType } from '#module/notice/NoticeType';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { EEntityType_Common_Enum as Entity } from '#proxy/proto/CommonProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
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

/** What a shop takes, beside the diamonds. */
function barOf(code: number): EntranceBar | undefined {
  const part = ActivityModule.Ins.read(code, exchange);
  const token = part && tokenOf(part.config);
  if (!token) return undefined;
  const diamonds = [Entity.EEntityTypeMoney, Currency.EPropertyTypeDiamond, true] as const;
  return { data: [diamonds, [token[0], token[1], false]], gap: 35 };
}

RegisterActConfig(Activity.DiamondGifts, { view: ActView88, rule: exchange });

const { ExchangeShop, Act1122: Envoy } = Activity;
/** The two tabs of the bazaar, and the dots on them. The icon has the dot of both. */
const dots: Readonly<Partial<Record<number, number>>> = {
  [ExchangeShop]: NoticeType.ACT_122_REDPOINT,
  [Envoy]: NoticeType.ACT_1122_REDPOINT,
};

function hasFree(code: number): boolean {
  const part = ActivityModule.Ins.read(code, exchange);
  return !!part && [...(exchange.ready?.(part.config, part.data) ?? [])].length > 0;
}

const onTab = {
  rule: exchange,
  moduleInfo: {
    noticeFunc: (code: number) => hasFree(code) || (code === ExchangeShop && hasFree(Envoy)),
    afterDataUpdate(code: number) {
      const dot = dots[code];
      if (dot) NoticeMgr.Ins.updateNotice(dot);
      if (code === Envoy) ActivityModule.Ins.updateDot(ExchangeShop);
    },
  },
  setNoticeTree(code: number) {
    const dot = dots[code];
    if (dot) NoticeMgr.Ins.registerCB(dot, () => hasFree(code), ActivityModule.Ins);
  },
};
RegisterActConfig(ExchangeShop, {
  ...{ ...onTab, view: ActView122 },
  setActentranceTopProp: () => barOf(ExchangeShop),
});
RegisterActConfig(Activity.FestivalEnvoy, {
  ...{ ...onTab, view: ActView29 },
  setActentranceTopProp: () => barOf(Envoy) ?? barOf(Activity.FestivalEnvoy),
});
RegisterActConfig(PERIODIC_EXCHANGE, { view: ActView89, rule: periodicExchange });
RegisterActConfig(Activity.FestivalExchangeShop, { view: ActView28, rule: exchange });
RegisterActConfig(Activity.HalloweenExchangeShop, { view: ActView2122, rule: exchange });
RegisterActConfig(Activity.Act3028, {
  ...{ view: ActView3028, rule: exchange },
  setActentranceTopProp: () => barOf(Activity.Act3028),
});
RegisterActConfig(Activity.LanternFestivalEnvoy, { view: ActView43, rule: exchange });
RegisterActConfig(Activity.DiamondGifts2, { view: ActView38, rule: tabbedExchange });

RegisterActConfig(Activity.GroupBuying, {
  ...{ view: ActView342, rule: groupBuying, moduleInfo: { noticeFunc: hasNewGroupGift } },
});
RegisterActConfig(Activity.Replacement, { view: ActView338, rule: runeSwap });

/** New goods can be had for nothing. */
const hasFreeRefresh = () =>
  (ActivityModule.Ins.read(Activity.LiveRefreshShop, liveShop)?.data.refreshTimes ?? 0) > 0;
RegisterActConfig(Activity.LiveRefreshShop, {
  ...{ view: ActViewLiveStream, rule: liveShop },
  // The dot is for the page's own button: who isn't there is called for gifts only.
  moduleInfo: { afterDataUpdate: () => NoticeMgr.Ins.updateNotice(NoticeType.ACT_344_REDPOINT) },
  setNoticeTree: () =>
    NoticeMgr.Ins.registerCB(NoticeType.ACT_344_REDPOINT, hasFreeRefresh, ActivityModule.Ins),
});
