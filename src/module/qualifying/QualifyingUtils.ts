import { QualifyingLevelLO } from '#config/table/ladder';
import { TimerManager } from '#core/utils/time/TimerManager';
import { leagueOf } from '#rules/ladder/levels';
import { i18n } from '#runtime/i18n';
import { QualifyingStage } from './QualifyingEnum';
import { seasonCalendar } from './seasonCalendar';

export interface QualifyingOpenInfo {
  stage: QualifyingStage;
  /** Start of the first season, a shifted time. */
  initTime: number;
  /** Seconds until the current season ends; 0 if there is none. */
  leftEndTime: number;
  /** Seconds until the next season begins, during the break before it; else 0. */
  leftNextOpenTime: number;
}

let lastLevel = 0;
let maxStarsOfLeagues: Map<number, number> | undefined;

const rows = () => QualifyingLevelLO.store.getValues();

/** The ladder's seasons, and the names, leagues and stars of its levels, also above the last one of the table. */
export const QualifyingUtils = {
  getQualifyingOpenInfo(): QualifyingOpenInfo {
    const { initTime, cycleTime, intervalTime } = seasonCalendar();
    const info = { stage: QualifyingStage.Unopen, initTime, leftEndTime: 0, leftNextOpenTime: 0 };
    const since = TimerManager.getServerTime(false) - initTime;
    if (!cycleTime || since < 0) return info;
    const period = cycleTime + intervalTime;
    const phase = since % period;
    if (phase < cycleTime) return { ...info, stage: QualifyingStage.Open, leftEndTime: cycleTime - phase };
    return { ...info, stage: QualifyingStage.WaitOpen, leftNextOpenTime: period - phase };
  },

  /** Last level of the table; players can rise above it. */
  get maxCfgLevel(): number {
    lastLevel ||= rows().at(-1)?.code ?? 0;
    return lastLevel;
  },

  /** The league of a level: 1 is the lowest. */
  getStageByLevel: leagueOf,

  /** Maximum number of stars in the level's league. */
  getMaxStarByLevel(level: number): number {
    if (!maxStarsOfLeagues) {
      maxStarsOfLeagues = new Map();
      for (const { stage, stars } of rows())
        maxStarsOfLeagues.set(stage, Math.max(stars, maxStarsOfLeagues.get(stage) ?? 0));
    }
    return maxStarsOfLeagues.get(QualifyingUtils.getStageByLevel(level)) ?? 0;
  },

  /** Row of a level. Each level above the table's last one has one more star than the level below it. */
  getLevelCfg(level: number): QualifyingLevelLO | undefined {
    const { maxCfgLevel } = QualifyingUtils;
    const row = QualifyingLevelLO.get(Math.min(level, maxCfgLevel));
    if (!row || level <= maxCfgLevel) return row;
    const stars = row.stars + level - maxCfgLevel;
    const strName = row.strName.replace(String(row.stars), String(stars));
    return Object.create(row, {
      code: { value: level, enumerable: true },
      stars: { value: stars, enumerable: true },
      strName: { value: strName, enumerable: true },
    }) as QualifyingLevelLO;
  },

  /** "黄金 4星" */
  getLevelName(level: number): string {
    const row = QualifyingUtils.getLevelCfg(level);
    if (!row) return i18n('未知段位');
    return QualifyingUtils.getMaxStarByLevel(level) > 0
      ? `${row.strName} ${i18n('${0}星', row.stars)}`
      : row.strName;
  },

  clearCache(): void {
    maxStarsOfLeagues = undefined;
  },
};
