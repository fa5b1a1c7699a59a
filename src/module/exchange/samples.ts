import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { EEntityType_Common_Enum as Entity } from '#proxy/proto/CommonProto';
import { PERIODIC_EXCHANGE } from '#rules/activities/exchange';
import { i18n } from '#runtime/i18n';
import * as views from './views';

const of = (activityCode: number) => () => ({ activityCode });
const [TICKET, STAR] = [30000016, 30000156];

export default samples(
  views,
  {
    ActView28: of(Activity.FestivalExchangeShop),
    ActView29: of(Activity.FestivalEnvoy),
    ActView38: of(Activity.DiamondGifts2),
    ActView43: of(Activity.LanternFestivalEnvoy),
    ActView88: of(Activity.DiamondGifts),
    Actview88UseView: () => ({
      ...{ activityCode: Activity.ExchangeShop, id: 2, title: i18n('伙伴的邀请'), key: 2, max: 10 },
      ...{ rewards: [[Entity.EEntityTypeItem, TICKET, 1]], ext: [[Entity.EEntityTypeItem, STAR, 12]] },
    }),
    ActView89: of(PERIODIC_EXCHANGE),
    ActView122: of(Activity.ExchangeShop),
    ActView122_item_BuyVIew: () => ({
      data: EntityDataLoader.Ins.getDataLoaderByTypeCode(Entity.EEntityTypeItem, TICKET) as never,
      ...{ buyCostInfo: { type: Entity.EEntityTypeItem, code: STAR, num: 12 }, shopID: 2 },
    }),
    ActView338: of(Activity.Replacement),
    ActView338RuneSelect: () => ({ pos: 0, heroUUid: '', runeSelectType: 0 }),
    ActView342: of(Activity.GroupBuying),
    ActViewLiveStream: of(Activity.LiveRefreshShop),
    ActViewLiveStreamPreview: () =>
      [1, 2, 3, 5, 10, 20, 30, 50].map((num) => ({
        ...{ id: 1, reward: [[Entity.EEntityTypeItem, num % 2 ? TICKET : STAR, num]] },
      })),
    ActViewLiveStreamRefresh: of(Activity.LiveRefreshShop),
    ActView2122: of(Activity.HalloweenExchangeShop),
    ActView3028: of(Activity.Act3028),
  },
  { ActView122_item_BuyVIew: UILayerType.Tooltip },
);
