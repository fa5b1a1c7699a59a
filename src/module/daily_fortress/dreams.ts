import { type DailyFortressChapterLO, DailyFortressStageLO } from '#config/table/dungeons';

/** Data of a stage's card. */
export interface DailyFortressStageCompVo {
  readonly stageCfg: DailyFortressStageLO;
  readonly chapterCfg: DailyFortressChapterLO;
  readonly index: number;
  readonly isPass: boolean;
  /** Whether the stage is passed, or can be fought for now. */
  readonly unlock: boolean;
  /** Whether it is the next stage to pass. */
  readonly recommend: boolean;
}

/** The stages of a chapter, in order. `section` is the player's current stage of the adventure. */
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
