import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { PERIODIC_EXCHANGE } from '#rules/activities/exchange';
import { i18n } from '#runtime/i18n';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });
const [TICKET, STAR] = [30000016, 30000156];

export default samples(
  views,
  {
    ActView28: of(ActivityType.FestivalExchangeShop),
    ActView29: of(ActivityType.FestivalEnvoy),
    ActView38: of(ActivityType.DiamondGifts2),
    ActView43: of(ActivityType.LanternFestivalEnvoy),
    ActView88: of(ActivityType.DiamondGifts),
    Actview88UseView: () => ({
      activityCode: ActivityType.ExchangeShop,
      id: 2,
      title: i18n('英雄的邀请'),
      key: 2,
      max: 10,

      rewards: [[EntityType.EEntityTypeItem, TICKET, 1]],
      ext: [[EntityType.EEntityTypeItem, STAR, 12]],
    }),
    ActView89: of(PERIODIC_EXCHANGE),
    ActView122: of(ActivityType.ExchangeShop),
    ActView122_item_BuyVIew: () => ({
      data: EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeItem, TICKET) as never,
      buyCostInfo: { type: EntityType.EEntityTypeItem, code: STAR, num: 12 },
      shopID: 2,
    }),
    ActView338: of(ActivityType.Replacement),
    ActView338RuneSelect: () => ({ pos: 0, heroUUid: '', runeSelectType: 0 }),
    ActView342: of(ActivityType.GroupBuying),
    ActViewLiveStream: of(ActivityType.LiveRefreshShop),
    ActViewLiveStreamPreview: () =>
      [1, 2, 3, 5, 10, 20, 30, 50].map((num) => ({
        id: 1,
        reward: [[EntityType.EEntityTypeItem, num % 2 ? TICKET : STAR, num]],
      })),
    ActViewLiveStreamRefresh: of(ActivityType.LiveRefreshShop),
    ActView2122: of(ActivityType.HalloweenExchangeShop),
    ActView3028: of(ActivityType.Act3028),
  },
  { ActView122_item_BuyVIew: UILayerType.Tooltip },
);
