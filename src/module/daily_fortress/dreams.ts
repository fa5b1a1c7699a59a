import { type DailyFortressChapterLO, DailyFortressStageLO } from '#config/table/dungeons';

/** A stage on its chapter's ladder, as its card shows it. */
export interface DailyFortressStageCompVo {
  readonly stageCfg: DailyFortressStageLO;
  readonly chapterCfg: DailyFortressChapterLO;
  readonly index: number;
  readonly isPass: boolean;
  /** Passed, or next and opened by the adventure. */
  readonly unlock: boolean;
  /** The next one to pass. */
  readonly recommend: boolean;
}

/** The ladder of a chapter. `section` is the stage of the adventure that is fought now. */
export function ladderOf(
  chapterCfg: DailyFortressChapterLO,
  passed: readonly number[],
  section: number,
): DailyFortressStageCompVo[] {
  const codes = [...(chapterCfg.stageL ?? [])];
  return codes.flatMap((code, index) => {
    const stageCfg = DailyFortressStageLO.get(code);
    if (!stageCfg) return [];
    const isPass = passed.includes(code);
    const isReached = stageCfg.hangUpSystemId < section && (index === 0 || passed.includes(codes[index - 1]));
    return [
      { stageCfg, chapterCfg, index, isPass, unlock: isPass || isReached, recommend: isReached && !isPass },
    ];
  });
}
