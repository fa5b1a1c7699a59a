import { FishingGroundLO } from '#config/table/fishing';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { NoticeType } from '#module/notice/NoticeType';
import type { FishHistoryInfo_Fishing_S2C } from '#proxy/proto/FishingProto';
import { Dictionary } from '#runtime/Dictionary';
import { FishBook } from './FishBook';
import { FishingEventType } from './FishingEventType';
import { FishingStock } from './FishingStock';

type History = FishHistoryInfo_Fishing_S2C;

/** The fishing store's handbook: caught fish and completed entries. A chapter has the id of its fishing ground. */
export abstract class FishingHandBook extends FishingStock {
  /** Records of caught fish, by fish code. A catch that is still to be sold or kept isn't counted. */
  readonly fishingHistoryInfoMap = new Dictionary<number, History>();
  private readonly book = new FishBook();
  private hasHistory = false;
  private hasMarkedOld = false;

  override onLoad(): void {
    super.onLoad();
    this.book.load();
  }

  override onExitGame(): void {
    super.onExitGame();
    this.fishingHistoryInfoMap.clear();
    this.book.seen.clear();
    this.hasHistory = false;
    this.hasMarkedOld = false;
  }

  /** The entries of each chapter. */
  get fishHandBookMap() {
    return this.book.chapters;
  }
  get fishCodeMapChapter() {
    return this.book.places;
  }
  get fishingHandBookLookFish() {
    return this.book.seen;
  }

  updateFishingHistoryList(list: Iterable<History>): void {
    this.fishingHistoryInfoMap.clear();
    for (const record of list) this.fishingHistoryInfoMap.add(record.code, record);
    this.hasHistory = true;
    this.markOldCatches();
    this.announceHistory();
  }

  updateFishingHistoryInfo(record: History): void {
    this.fishingHistoryInfoMap.add(record.code, record);
    this.announceHistory();
  }

  isChapterUnlock(chapterId: number): boolean {
    const row = chapterId ? FishingGroundLO.get(chapterId) : undefined;
    return row !== undefined && row.unlockLevel <= (this.fishingInfo?.fishingLevel ?? -1);
  }

  isFishLookOver(chapterId: number, entryCode: number, fishCode: number): boolean {
    return this.book.isSeen([chapterId, entryCode, fishCode]);
  }

  lookOverFish(chapterId: number, entryCode: number, fishCode: number, notify = true): void {
    this.book.markSeen([chapterId, entryCode, fishCode]);
    if (notify) this.announceSeen();
  }

  /** Marks all caught fish of the unlocked chapters as seen. */
  lookOverAll(): void {
    for (const code of this.fishingHistoryInfoMap.getKeys()) {
      for (const place of this.book.placesOf(code))
        if (this.isChapterUnlock(place[0])) this.book.markSeen(place);
    }
    this.announceSeen();
  }

  checkIsNewFishAndNotLookByCode(chapterId: number, entryCode: number, fishCode: number): boolean {
    return (
      this.fishingHistoryInfoMap.contains(fishCode) && !this.isFishLookOver(chapterId, entryCode, fishCode)
    );
  }

  checkIsNewFishAndNotLookByChapterCode(chapterId: number): boolean {
    return (
      this.isChapterUnlock(chapterId) &&
      this.entriesOf(chapterId).some(({ code, fishCfg }) =>
        fishCfg.some((fish) => this.checkIsNewFishAndNotLookByCode(chapterId, code, fish)),
      )
    );
  }

  /** Whether a chapter has new fish or a chest to open. */
  hasNews(chapterId: number): boolean {
    return (
      this.checkIsNewFishAndNotLookByChapterCode(chapterId) || this.isHandBookChapterRewardAchieve(chapterId)
    );
  }

  isCaught(fishCode: number): boolean {
    return (this.fishingHistoryInfoMap.get(fishCode)?.num ?? 0) > 0;
  }

  getHandBookProgressValueByChapterCode(chapterId: number): { curValue: number; maxValue: number } {
    const fish = this.entriesOf(chapterId).flatMap(({ fishCfg }) => [...fishCfg]);
    return { curValue: fish.filter((code) => this.isCaught(code)).length, maxValue: fish.length };
  }

  isHandBookChapterRewardAchieve(chapterId: number): boolean {
    const { curValue, maxValue } = this.getHandBookProgressValueByChapterCode(chapterId);
    const isClaimed = this.fishingInfo?.targetList.contains(chapterId) ?? true;
    return this.isChapterUnlock(chapterId) && !isClaimed && maxValue > 0 && curValue >= maxValue;
  }

  checkHandBookCanActive(chapterId: number): boolean {
    const active = this.fishingInfo?.handbookRecord;
    return this.entriesOf(chapterId).some(
      ({ code, fishCfg }) => !active?.contains(code) && fishCfg.every((fish) => this.isCaught(fish)),
    );
  }

  /** Once after the login, marks the fish of earlier sessions as seen, so that no red dot shows for them. */
  protected markOldCatches(): void {
    if (this.hasMarkedOld || !this.hasHistory || !this.fishingInfo) return;
    this.hasMarkedOld = true;
    this.lookOverAll();
  }

  private entriesOf(chapterId: number) {
    return [...(this.book.chapters.get(chapterId) ?? [])];
  }

  private announceSeen(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHandBookEntranceNew);
    this.dispatchEvent(FishingEventType.FishLookOverFishUpdate);
  }

  private announceHistory(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHandBookEntranceNew);
    this.dispatchEvent(FishingEventType.FishingHistoryUpdate);
  }
}
