import { setRewardMaker } from '#config/column/rewards';
import { EntranceTimeLO, UnlockLO } from '#config/table/guide';
import { GameMgr } from '#core/manager/GameMgr';
import { checkDailyHours } from '#core/utils/time/openTime/dailyHours';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { RewardList } from '#framework/service/entity/RewardList';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { type UnlockCondition, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { NoticeImg } from '#module/notice/NoticeImg';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { PoolMgr } from '#runtime/PoolMgr';
import { readJson } from '#runtime/readJson';

declare module '#config/column/rewards' {
  interface RewardColumn {
    list: RewardList;
  }
}

/** Connects the services of the framework to the game's tables and widgets. */
export function setUpServices(): void {
  const [notices, unlocks] = [NoticeMgr.Ins, UnlockMgr.Ins];
  notices.makeDot = () => PoolMgr.impl(NoticeImg);
  notices.isFeatureOpen = (feature) => unlocks.checkPass(feature).allow;
  ModuleMgr.Ins.isOpen = notices.isFeatureOpen;
  unlocks.conditionOf = (feature) => readJson<UnlockCondition>(UnlockLO.get(feature)?.condition);
  unlocks.isPeriodOpen = (feature) => {
    const hours = readJson(EntranceTimeLO.get(feature)?.timeConfig);
    return !hours.length || hours.some((rule) => checkDailyHours(rule).isOpen);
  };
  unlocks.showTip = (text) => PopMgr.Ins.show(text);
  setRewardMaker((records) => EntityDataLoader.Ins.getRewardList(records));
  // The next account must not see data of the previous one.
  GameMgr.Ins.afterExit.push(() => {
    notices.clearAllNoticeData();
    unlocks.clearCache();
    WalletModule.Ins.clear();
  });
}
