import { CommonEffectViewArgTyep } from '#component/effect/CommonEffectEntry';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { LevelUpRewardP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { i18n } from '#runtime/i18n';
import * as views from './views';

const [GEMS, HONEY, GIFT, PHOENIX, TEDDY] = [1, 30000001, 30000501, 41000101, 90000101];

const gems = { type: EntityType.EEntityTypeMoney, code: GEMS, num: 50 };
const honey = { type: EntityType.EEntityTypeItem, code: HONEY, num: 200 };
const gift = { type: EntityType.EEntityTypeItem, code: GIFT, num: 1 };
const rewards = () => EntityDataLoader.Ins.getRewardList([gems, honey, gift]);
const loader = () => rewards().entites[2];
const corner = { x: 160, y: 900, z: 120, w: 120 };

const fightUp = { add: 120, total: 3650 };
const fightUpEffect = 'player/prefabs/effect/fightUpEffect';

export default samples(
  views,
  {
    CommonEffectView: () => ({
      effectList: [{ type: CommonEffectViewArgTyep.prefab, source: fightUpEffect, param: fightUp }],
    }),
    CommonTipsDialog: () => ({
      customTips: i18n('是否花费'),
      costTips: i18n('，兑换一次挑战次数？'),
      cost: [[1, GEMS, 5]],
    }),
    CommonRewardView: () => ({ entityList: rewards() }),
    CommonRewardPreviewView: () => ({ entityList: rewards(), tip: i18n('随机获得其中一种') }),
    NewHeroGetView: () => ({ code: PHOENIX }),
    toyGetView: () => ({ code: TEDDY }),
    ItemDetailView: () => ({ data: loader(), showAccess: true }),
    ItemSimpleDetailView: () => ({ data: loader(), posInfo: corner }),
    ItemSimpleDetailView_Box: () => ({ data: loader(), posInfo: corner }),
    ItemBuyView: () => ({ rewards: [[3, HONEY, 1]], costs: [[1, GEMS, 5]], canMaxBuyCount: 3 }),
    CommonBuyTimesPanel: () => ({
      hasBuyNum: 0,
      targetConfig: new Map([[1, { costs: rewards() }]]),
      itemCfg: gift,
    }),
    CommonStageInfoView: () => ({
      rewardList: [gems, honey],
      challengeCB: () => {},
      isShowFormationBtn: true,
      formationModuleId: Feature.DailyFortress,
    }),
    CommonHeroInfoDetailView: () => ({
      hero: Object.assign(new Hero_GameDef_S2C(), { code: PHOENIX, uuid: 'a', level: 12, fightCap: 3650 }),
    }),
    CommonRulerHelperView: () => ({ moduleId: Feature.Gashapon }),
    ModuleOpenView: () => ({ viewName: 'HangUpView' }),
    CommonResetView: () => ({ tip: i18n('重置后返还以下材料'), reward: [gems, honey], confirmCB: () => {} }),
    PlayerLevelUpPanel: () => ({
      s2c: Object.assign(new LevelUpRewardP_PlayerInfo_S2C(), { level: 2, oldLevel: 1 }),
    }),
  },
  { CommonEffectView: UILayerType.PopTip },
);
