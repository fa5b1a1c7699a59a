import { FishingModule } from './FishingModule';

/** Whether there is something in a chapter that the player should see. */
export function hasNews(chapterId: number): boolean {
  const store = FishingModule.Ins;
  return (
    store.checkIsNewFishAndNotLookByChapterCode(chapterId) || store.isHandBookChapterRewardAchieve(chapterId)
  );
}

export function isCaught(fishCode: number): boolean {
  return (FishingModule.Ins.fishingHistoryInfoMap.get(fishCode)?.num ?? 0) > 0;
}
