import { i18n } from '#runtime/i18n';
import { checkDailyHours, hoursText } from './openTime/dailyHours';
import { checkDayIntervals } from './openTime/dayIntervals';
import { EntranceWindows } from './openTime/EntranceWindows';
import { checkServerCycle, type ServerCycle } from './openTime/serverCycle';
import { WeeklySchedule } from './openTime/WeeklySchedule';
import { checkWeeklyRun, type OpenWindow } from './openTime/weeklyRun';
import { ServerClock } from './ServerClock';
import { DAY, ServerDate, type TimeOfDay, twoDigits } from './ServerDate';
import { TimerList } from './TimerList';
import { num2week, num2weekDay } from './weekNames';

/** Whole days, hours, minutes and seconds. */
const split = (seconds: number) => ({
  days: Math.floor(seconds / DAY),
  hours: Math.floor((seconds % DAY) / 3600),
  minutes: Math.floor((seconds % 3600) / 60),
  rest: Math.floor(seconds % 60),
});

/**
 * The server's time for screens and stores: as seconds, as the texts that players read, and as the rules by which
 * features open.
 */
class ServerTimes extends TimerList {
  /** The one instance: calls may go through this or straight to `TimerManager`. */
  get Ins(): this {
    return this;
  }

  readonly num2weekDay = num2weekDay;
  readonly num2week = num2week;
  /** The latest result of `getOpenServerTime`. */
  _openServerTime = 0;
  private readonly entrances = new EntranceWindows();

  /** Seconds of the server clock, or with false of the shifted clock, which `ServerDate` reads. */
  getServerTime(utc = true): number {
    return ServerClock.Ins.serverTime(utc);
  }

  /** A countdown: "01:02:05". Hours go on beyond 24. */
  getFormatBySecond1(seconds = 0, separator = ':'): string {
    const { days, hours, minutes, rest } = split(Math.max(0, seconds));
    return [days * 24 + hours, minutes, rest].map(twoDigits).join(separator);
  }

  /** A rough duration: "1天1时", "2个月". */
  getFormatBySecond2(seconds = 0): string {
    if (seconds <= 0) return i18n('0天0小时');
    const { days, hours, minutes } = split(seconds);
    if (days > 30) return i18n`${Math.floor(days / 30)}个月`;
    if (days > 0) return hours > 0 ? i18n`${days}天${hours}时` : i18n`${days}天`;
    if (hours > 0) return minutes > 0 ? i18n`${hours}时${minutes}分` : i18n`${hours}时`;
    return minutes > 0 ? i18n`${minutes}分钟` : i18n('小于1分钟');
  }

  /** A countdown in its two greatest units: "1时0分". Empty when it is over. */
  getFormatBySecond3(seconds = 0): string {
    if (seconds <= 0) return '';
    const { days, hours, minutes, rest } = split(seconds);
    if (days > 0) return i18n`${days}天${hours}时`;
    if (hours > 0) return i18n`${hours}时${minutes}分`;
    return minutes > 0 ? i18n`${minutes}分${rest}秒` : i18n`${rest}秒`;
  }

  /** The date of a server timestamp: "2024年01月05日". */
  getFormatBySecond4(timestamp = 0): string {
    if (timestamp <= 0) return '';
    const { year, month, day } = ServerDate.of(timestamp);
    return i18n`${year}年${twoDigits(month)}月${twoDigits(day)}日`;
  }

  /** Date and time of a server timestamp: "2024-01-05 08:00:00". */
  getFormatBySecond5(timestamp = 0): string {
    if (timestamp <= 0) return '';
    const { year, month, day, hour, minute, second } = ServerDate.of(timestamp);
    return `${[year, ...[month, day].map(twoDigits)].join('-')} ${[hour, minute, second].map(twoDigits).join(':')}`;
  }

  /** How long ago something was, such as a player's last visit: below two seconds the player counts as online. */
  getTimeLeftDescBySecond(seconds = 0): string {
    const { days, hours, minutes, rest } = split(seconds);
    if (days >= 30) return Math.floor(days / 30) + i18n('个月前');
    if (days > 0) return days + i18n('天前');
    if (hours > 0) return hours + i18n('小时前');
    if (minutes > 0) return minutes + i18n('分钟前');
    return rest > 1 ? i18n('1分钟前') : i18n('在线');
  }

  /** How long a player has been offline. */
  getOfflineDescBySecond(seconds = 0): string {
    const { minutes, rest } = split(seconds);
    const hours = Math.floor(seconds / 3600);
    if (hours > 720) return i18n`离线：${Math.floor(hours / 24 / 30)}月`;
    if (hours > 24) return i18n`离线: ${Math.floor(hours / 24)}天`;
    if (hours > 0) return i18n`离线：${hours}小时`;
    if (minutes > 0) return i18n`离线：${minutes}分钟`;
    return rest > 1 ? i18n('离线：1分钟') : i18n('在线');
  }

  /** Seconds until a time of the server's day; below 0 once it has passed. [24, 0, 0] is the next midnight. */
  getLeftTime(time: TimeOfDay): number {
    return this.getLeftTime2(this.getServerTime(false), time);
  }

  /** Seconds until the server's next day. */
  untilMidnight(): number {
    return this.getLeftTime([24]);
  }

  /** Seconds from a shifted time to a time of the same day. */
  getLeftTime2(from: number, time: TimeOfDay): number {
    return new ServerDate(from).at(time) - from;
  }

  /** The start of the server's opening day, a shifted time. */
  getOpenServerTime(): number {
    this._openServerTime = ServerDate.of(ServerClock.Ins.serverOpenDt).at([0]);
    return this._openServerTime;
  }

  getTimeInDaysAfterServerOpen(days: number): number {
    return this.getOpenServerTime() + DAY * days;
  }

  /** The number of today, counted from the server's opening day, which is 1. */
  getServerOpenDays(): number {
    return Math.floor((this.getServerTime(false) - this.getOpenServerTime()) / DAY) + 1;
  }

  /** The start of the next day, a shifted time. */
  getNextDayTime(time: number): number {
    return new ServerDate(time).at([0], 1);
  }

  isOddWeek(time?: number): boolean {
    return new ServerDate(time).isOddWeek;
  }

  /** The number of the running period since a server time: 0 up to the start itself, then 1, 2, ... */
  caculateRound(start: number, period: number): number {
    return Math.max(0, Math.ceil((this.getServerTime() - start) / period));
  }

  readonly checkIsOpen_FormatA = checkDailyHours;
  readonly getPopTipsByOpenTime = hoursText;
  readonly checkIsOpen_FormatB = checkWeeklyRun;
  readonly checkIsOpen_FormatC = checkDayIntervals;

  /** Cycles counted in days since the server's opening. */
  checkIsOpenForSingleServer(rule: ServerCycle | string): OpenWindow {
    return checkServerCycle(rule, this.getServerOpenDays());
  }

  createWeeklySchedule<S extends string | number>(): WeeklySchedule<S> {
    return new WeeklySchedule<S>();
  }

  /** Updates the list of today's entrance windows. */
  updateEntranceTimeList(): void {
    this.entrances.update();
  }

  /** Opens and closes entrances. Must be called every second. */
  checkEntranceTime(): void {
    this.entrances.tick();
  }
}

export const TimerManager = new ServerTimes();
