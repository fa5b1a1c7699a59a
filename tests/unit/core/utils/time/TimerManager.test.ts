import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { clock } from '#runtime/Clock';
import { logInAt, read, stamp } from './wallClock';

const HOUR = 3600;
const DAY = 86400;

describe('durations', () => {
  beforeEach(() => logInAt('2026-03-09 12:00:00'));

  it.each([
    [0, '00:00:00', '0天0小时', '', '在线', '在线'],
    [1, '00:00:01', '小于1分钟', '1秒', '在线', '在线'],
    [59, '00:00:59', '小于1分钟', '59秒', '1分钟前', '离线：1分钟'],
    [61, '00:01:01', '1分钟', '1分1秒', '1分钟前', '离线：1分钟'],
    [HOUR, '01:00:00', '1时', '1时0分', '1小时前', '离线：1小时'],
    [1.5 * HOUR, '01:30:00', '1时30分', '1时30分', '1小时前', '离线：1小时'],
    [DAY, '24:00:00', '1天', '1天0时', '1天前', '离线：24小时'],
    [25 * HOUR, '25:00:00', '1天1时', '1天1时', '1天前', '离线: 1天'],
    [30 * DAY, '720:00:00', '30天', '30天0时', '1个月前', '离线: 30天'],
    [31 * DAY, '744:00:00', '1个月', '31天0时', '1个月前', '离线：1月'],
  ])('%d seconds', (seconds, ...texts) => {
    const timer = TimerManager.Ins;
    expect([
      timer.getFormatBySecond1(seconds),
      timer.getFormatBySecond2(seconds),
      timer.getFormatBySecond3(seconds),
      timer.getTimeLeftDescBySecond(seconds),
      timer.getOfflineDescBySecond(seconds),
    ]).toEqual(texts);
  });
});

describe("the server's calendar", () => {
  const devices = [
    'Asia/Shanghai',
    'UTC',
    'America/New_York',
    'America/St_Johns',
    'Australia/Lord_Howe',
    'Pacific/Kiritimati',
    'Pacific/Pago_Pago',
  ];
  // Between the login and the checked time, one of the devices changes to or from daylight saving time.
  const cases = devices.flatMap((device) => [
    {
      device,
      zone: '+08',
      login: '2026-03-08 14:59:30',
      wait: 9 * HOUR,
      now: '2026-03-08 23:59:30',
      day: 67,
    },
    { device, zone: '-05', login: '2026-04-04 09:00:00', wait: DAY, now: '2026-04-05 09:00:00', day: 95 },
    { device, zone: '+0530', login: '2026-10-03 20:00:00', wait: DAY, now: '2026-10-04 20:00:00', day: 277 },
    { device, zone: '+08', login: '2026-11-01 13:30:00', wait: HOUR, now: '2026-11-01 14:30:00', day: 305 },
  ]);

  it.each(cases)(
    'on a device in $device, for $zone at $now',
    async ({ device, zone, login, wait, now, day }) => {
      logInAt(login, { device, zone });
      ServerClock.Ins.serverOpenDt = stamp('2026-01-01 23:30:00', zone);
      await clock.advance(wait * 1000);
      const timer = TimerManager.Ins;
      expect(timer.getServerTime()).toBe(stamp(now, zone));
      expect(timer.getFormatBySecond5(timer.getServerTime())).toBe(now);
      expect(new ServerDate().weekday).toBe(7);
      expect(timer.getServerOpenDays()).toBe(day);

      const left = stamp(`${now.slice(0, 10)} 23:59:59`, zone) + 1 - stamp(now, zone);
      expect(timer.getLeftTime([24, 0, 0])).toBe(left);
      expect(timer.getNextDayTime(timer.getServerTime(false))).toBe(timer.getServerTime(false) + left);
    },
  );

  it.each([
    ['+08', 28800, 'UTC+8', '+08'],
    ['-05', -18000, 'UTC-5', '-05'],
    ['+0530', 19800, 'UTC+5:30', '+05'],
    ['-03:30', -12600, 'UTC-3:30', '-03'],
  ])('reads the zone %s', (zone, offset, name, short) => {
    process.env.TZ = 'UTC';
    const server = new ServerClock();
    server.sync(1000, zone);
    expect([server.timeZoneOffset, server.Timezone_Name, server.Timezone_NumName]).toEqual([
      offset,
      name,
      short,
    ]);
  });

  it("uses the device's zone until the server has sent its own, and keeps the time if none is sent", () => {
    process.env.TZ = 'Asia/Tokyo';
    clock.takeOver(1_000_200);
    const server = new ServerClock();
    expect(server.serverTime(false)).toBe(server.serverTime());
    server.sync(1006);
    vi.spyOn(console, 'warn').mockReturnValueOnce();
    server.sync(0, 'nowhere');
    expect([server.serverTime(), server.timeZoneOffset]).toEqual([1006, 0]);
  });

  it('counts days from the opening day, each from its first second', async () => {
    logInAt('2026-03-09 00:00:00');
    ServerClock.Ins.serverOpenDt = stamp('2026-03-09 10:00:00');
    const days = [TimerManager.Ins.getServerOpenDays()];
    for (const seconds of [DAY - 1, 1]) {
      await clock.advance(seconds * 1000);
      days.push(TimerManager.Ins.getServerOpenDays());
    }
    expect(days).toEqual([1, 1, 2]);
    expect(read(TimerManager.Ins.getTimeInDaysAfterServerOpen(3))).toBe('Thu 12 00:00');
  });

  it('counts periods from a start', () => {
    logInAt('2026-03-09 12:00:00');
    const now = TimerManager.Ins.getServerTime();
    const since = (seconds: number) => TimerManager.Ins.caculateRound(now - seconds, DAY);
    expect([-1, 0, 1, DAY, DAY + 1].map(since)).toEqual([0, 0, 1, 1, 2]);
  });

  it('changes the parity of the week on Monday, also at the turn of the year', () => {
    logInAt('2026-12-27 23:59:59');
    const odd = (days: number) =>
      TimerManager.Ins.isOddWeek(TimerManager.Ins.getServerTime(false) + days * DAY + 1);
    const first = odd(0);
    expect([0, 6, 7, 13, 14].map(odd)).toEqual([first, first, !first, !first, first]);
    expect(TimerManager.Ins.isOddWeek()).toBe(!first);
  });
});
