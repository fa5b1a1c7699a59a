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

/** The player has had a look at all that he has caught, as far as the chapters are open. */
export function lookOverAll(): void {
  const store = FishingModule.Ins;
  const unseen = store.fishingHistoryInfoMap
    .getKeys()
    .flatMap((fish) =>
      [...(store.fishCodeMapChapter.get(fish) ?? [])].flatMap(([chapter, entries]) =>
        store.isChapterUnlock(chapter)
          ? [...entries].flatMap((entry) =>
              store.isFishLookOver(chapter, entry, fish) ? [] : [[chapter, entry, fish] as const],
            )
          : [],
      ),
    );
  for (const mark of unseen) store.lookOverFish(...mark, mark === unseen.at(-1));
}
