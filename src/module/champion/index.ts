import './views';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { addGuideWords } from '#module/guide/GuideConditions';
import { UnlockType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { ChampionModule } from './ChampionModule';

UnlockMgr.Ins.registerCondition(UnlockType.ChampionNum, ([value]) => {
  const floor = Number(value ?? 0);
  const { passedFloors } = ChampionModule.Ins;
  const ext = { tips: i18n('通关${0}层解锁', floor) };
  return { allow: passedFloors >= floor, isCurLevelUnlock: passedFloors === floor, ext };
});

addGuideWords({ getCurChampionID: () => ChampionModule.Ins.championInfo?.id });
