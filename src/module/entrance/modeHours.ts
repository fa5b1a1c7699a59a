import { EntranceTimeLO } from '#config/table/guide';
import { checkDailyHours } from '#core/utils/time/openTime/dailyHours';
import { ServerDate } from '#core/utils/time/ServerDate';
import { num2week } from '#core/utils/time/weekNames';
import { mazeTimeLeft, timeToNextMaze } from '#module/MineClearance/mazeTime';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n, listed } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { type EntranceOpenInfo, TipColor } from './EntranceConfigInterface';

const periodsOf = (feature: Feature) =>
  readJson(EntranceTimeLO.get(feature)?.timeConfig).map((rule) => checkDailyHours(rule));

/** Countdown to the end of the arena's season, on the last day of its week. */
export function seasonHours(): Partial<EntranceOpenInfo> {
  const [period] = periodsOf(Feature.SeasonArena);
  if (!period) return {};
  const today = new ServerDate();
  const lastDay = period.openDay.at(-1) ?? today.weekday;
  return {
    nextStageDtPR: i18n('赛季结束：'),
    nextStageDt: Math.ceil(today.at(period.endTime, lastDay - today.weekday) - today.time),
  };
}

/** Opening days of the maze, and the countdown until it closes or opens. */
export function mazeHours(): Partial<EntranceOpenInfo> {
  const periods = periodsOf(Feature.AbyssMaze).map(({ openDay }) => openDay);
  if (!periods.length) return {};
  const openingDays = { tip1: i18n('${0}开启', listed(periods.map(spanName))), tip2Color: TipColor.Blue };
  const left = mazeTimeLeft();
  if (left !== undefined) return { ...openingDays, tipsPreStr: i18n('距离本期结束:'), tips2Dt: left };
  const closed = { isOpen: false, forceShowTips2: true };
  return { ...openingDays, ...closed, tipsPreStr: i18n('距离下期开启:'), tips2Dt: timeToNextMaze() };
}

/** Text of a period's days, such as "周五~周日". */
function spanName(days: readonly number[]): string {
  const ends = new Set([days[0], days[days.length - 1]]);
  return [...ends].map((day) => i18n(num2week[day])).join('~');
}
