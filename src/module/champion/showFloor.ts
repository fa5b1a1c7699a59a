import type { ChampionLO } from '#config/table/dungeons';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { CommonStageInfoData } from '#module/common/view/CommonStageInfoView';
import { CommonStageInfoView } from '#module/common/views';
import { readJson } from '#runtime/readJson';
import { ChampionPassInfoView } from './views';

/** Opens the panel of a floor: enemies, rewards and a button to its winners. `more` can add a button to the fight. */
export function showFloor(cfg: ChampionLO, more: CommonStageInfoData = {}): void {
  const { id, creep1, creep2, creep3, creep4, creep5, fightCapacity } = cfg;
  const creeps = [creep1, creep2, creep3, creep4, creep5];
  const rewardList = readJson(cfg.passReward);
  UIMgr.Ins.open(CommonStageInfoView, UILayerType.View, {
    creeps: new Map(creeps.map((creep, i) => [i + 1, creep])),
    fightCapacity,
    rewardList,
    isShowLevelInfoBtn: true,
    clickChalListBtnCb: () =>
      UIMgr.Ins.open(ChampionPassInfoView, UILayerType.View, { rewardList, championStageId: id }),
    ...more,
  });
}
