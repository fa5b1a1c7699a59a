import { ServerDate, twoDigits } from '#core/utils/time/ServerDate';
import { type EntranceOpenInfo, TipColor } from '#module/entrance/EntranceConfigInterface';
import { captioned, i18n } from '#runtime/i18n';
import { QualifyingStage } from './QualifyingEnum';
import { QualifyingUtils } from './QualifyingUtils';

/** Texts of the ladder's entrance: the time of the season, and the number of battles left. */
export function entranceLines(battles: number): Partial<EntranceOpenInfo> {
  const { stage, initTime, leftEndTime, leftNextOpenTime } = QualifyingUtils.getQualifyingOpenInfo();
  if (stage === QualifyingStage.Open) {
    const lines = { nextStageDtPR: i18n('赛季结束：'), nextStageDt: leftEndTime };
    return { ...lines, tip2: captioned(i18n('可挑战次数：'), battles), tip2Color: TipColor.Blue };
  }
  if (stage === QualifyingStage.WaitOpen) {
    return { isOpen: false, nextStageDtPR: i18n('赛季开始：'), nextStageDt: leftNextOpenTime };
  }
  if (!initTime) return { isOpen: false, tip1: i18n('暂未开启') };
  const { year, month, day, hour, minute } = new ServerDate(initTime);
  const date = `${[year, twoDigits(month), twoDigits(day)].join('-')} ${twoDigits(hour)}:${twoDigits(minute)}`;
  return { isOpen: false, tip1: i18n('${0}开启', date) };
}
