import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { RewardList } from '#framework/service/entity/RewardList';
import { UILayerType } from '#framework/view/UIEnums';
import type { ViewRef } from '#framework/view/viewRef';
import * as common from '#module/common/views';
import { NoticeContentType } from '#module/login/NoticeContentType';
import * as login from '#module/login/views';
import { NetRecontentView } from '#module/net/views';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { LevelUpRewardP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { things } from '#tests/gallery/sampleTables';

export interface Sample {
  readonly ref: ViewRef<unknown>;
  readonly data: unknown;
  readonly layer: UILayerType;
}

/** Data as the game would open the screen with, on the layer that it belongs to. */
function sample<D>(ref: ViewRef<D>, data: NoInfer<D>, layer = UILayerType.View): Sample {
  return { ref: ref as ViewRef<unknown>, data, layer };
}

const gems = { type: 1, code: things.gems, num: 50 };
const key = { type: 3, code: things.key, num: 2 };
const chest = { type: 3, code: things.chest, num: 1 };
const rewards = (): RewardList => EntityDataLoader.Ins.getRewardList([gems, key, chest]);
const loader = () => rewards().entites[2];
const corner = { x: 160, y: 900, z: 120, w: 120 };

/** What screens are opened with by the test that opens them all. One that isn't named here opens without data. */
export const openData = (): Sample[] => [
  sample(common.CommonTipsDialog, {
    customTips: '花费',
    costTips: '兑换一次？',
    cost: [[1, things.gems, 5]],
  }),
  sample(common.CommonRewardView, { entityList: rewards() }),
  sample(common.CommonRewardPreviewView, { entityList: rewards(), tip: '随机获得其中一种' }),
  sample(common.NewHeroGetView, { code: things.lion }),
  sample(common.toyGetView, { code: things.kite }),
  sample(common.ItemDetailView, { data: loader(), showAccess: true }),
  sample(common.ItemSimpleDetailView, { data: loader(), posInfo: corner }),
  sample(common.ItemSimpleDetailView_Box, { data: loader(), posInfo: corner }),
  sample(common.ItemBuyView, {
    rewards: [[3, things.key, 1]],
    costs: [[1, things.gems, 5]],
    canMaxBuyCount: 3,
  }),
  sample(common.CommonBuyTimesPanel, {
    hasBuyNum: 0,
    targetConfig: new Map([[1, { costs: rewards() }]]),
    itemCfg: key,
  }),
  sample(common.CommonStageInfoView, { rewardList: [gems, key], challengeCB: () => {} }),
  sample(common.CommonHeroInfoDetailView, {
    hero: Object.assign(new Hero_GameDef_S2C(), { code: things.lion, uuid: 'a', level: 12, fightCap: 3650 }),
  }),
  sample(common.CommonRulerHelperView, {
    content: [['规则说明', 1], ['每天零点刷新，奖励通过邮件发放。']],
  }),
  sample(common.ModuleOpenView, { viewName: 'HangUpView' }),
  sample(common.CommonResetView, {
    tip: '重置后返还以下材料',
    reward: [gems, key],
    confirmCB: () => {},
  }),
  sample(common.PlayerLevelUpPanel, {
    s2c: Object.assign(new LevelUpRewardP_PlayerInfo_S2C(), { level: 2, oldLevel: 1 }),
  }),
  sample(login.NoticeBoardPanel, { type: NoticeContentType.Age16 }),
  sample(login.MaintainedTipsDialogView, { tipStr: '服务器正在维护，是否重新登录？' }),
  sample(NetRecontentView, { manualConnect: true }, UILayerType.Post),
];
