import { describe, expect, it } from 'vitest';
import type { DailyHours } from '#core/utils/time/openTime/dailyHours';
import { ENTRANCE_CONFIG } from '#core/utils/time/openTime/EntranceWindows';
import { ServerClock } from '#core/utils/time/ServerClock';
import { TimerManager } from '#core/utils/time/TimerManager';
import { clock } from '#runtime/Clock';
import { logInAt, read, stamp } from './wallClock';

// 9 March 2026 is a Monday, in an odd week.

describe('daily hours', () => {
  const hours = '[[10,0,0],[22],';

  it.each([
    [`${hours}null]`, '09 12:00', true, true, '每天', 'Mon 9 10:00', 'Mon 9 22:00'],
    [`${hours}[1,2,3,4,5,6,7]]`, '09 23:00', false, false, '每天', 'Tue 10 10:00', 'Tue 10 22:00'],
    [`${hours}[3]]`, '09 12:00', false, false, '每周三', 'Wed 11 10:00', 'Wed 11 22:00'],
    [`${hours}[3]]`, '11 09:00', false, true, '每周三', 'Wed 11 10:00', 'Wed 11 22:00'],
    [`${hours}[3]]`, '11 23:00', false, false, '每周三', 'Wed 18 10:00', 'Wed 18 22:00'],
    [`${hours}[0,1]]`, '15 22:00', true, true, '每周一、周日', 'Sun 15 10:00', 'Sun 15 22:00'],
    [`${hours}[5,4,1,3]]`, '13 22:01', false, false, '每周一、周三到周五', 'Mon 16 10:00', 'Mon 16 22:00'],
  ])('%s on %s', (rule, now, isOpen, isWillOpenToday, openDayTip, open, end) => {
    logInAt(`2026-03-${now}:00`);
    const state = TimerManager.Ins.checkIsOpen_FormatA(rule);
    expect(state).toMatchObject({ isOpen, isWillOpenToday, openDayTip });
    expect([read(state.openTimeDt), read(state.endTimeDt)]).toEqual([open, end]);
    expect(TimerManager.Ins.getPopTipsByOpenTime(state)).toBe(`${openDayTip}10:00:00-22:00:00`);
  });
});

describe('several days in a row', () => {
  it.each([
    // Monday to Wednesday, each week.
    ['[1,3,[[10,0],[22,0]]]', '09 09:00', false, 'Mon 9 10:00', 'Wed 11 22:00'],
    ['[1,3,[[10,0],[22,0]]]', '10 03:00', true, '-', 'Wed 11 22:00'],
    ['[1,3,[[10,0],[22,0]]]', '11 22:00', false, 'Mon 16 10:00', 'Wed 11 22:00'],
    ['[1,3,[[10,0],[22,0]]]', '12 12:00', false, 'Mon 16 10:00', '-'],
    // Over the weekend.
    ['[6,3,[[10,0],[22,0]]]', '16 12:00', true, '-', 'Mon 16 22:00'],
    ['[6,3,[[10,0],[22,0]]]', '16 22:00', false, 'Sat 21 10:00', '-'],
    // Every other week: the odd ones, then the even ones.
    ['[1,3,[[10,0],[22,0]],1]', '09 09:00', false, 'Mon 9 10:00', 'Wed 11 22:00'],
    ['[1,3,[[10,0],[22,0]],1]', '12 12:00', false, 'Mon 23 10:00', 'Wed 25 22:00'],
    ['[1,3,[[10,0],[22,0]],0]', '10 12:00', false, 'Mon 16 10:00', 'Wed 18 22:00'],
    ['[6,3,[[10,0],[22,0]],1]', '16 12:00', true, 'Sat 14 10:00', 'Mon 16 22:00'],
  ])('%s on %s', (rule, now, isOpen, open, end) => {
    logInAt(`2026-03-${now}:00`);
    const state = TimerManager.Ins.checkIsOpen_FormatB(rule);
    expect([state.isOpen, read(state.latestOpenDt), read(state.latestEndDt)]).toEqual([isOpen, open, end]);
  });
});

it.each([
  ['09:59', 1, 'Mon 9 10:00'],
  ['10:00', 2, 'Mon 9 12:00'],
  ['12:00', 1, 'Mon 9 14:30'],
  ['15:59', 2, 'Mon 9 16:00'],
  ['16:00', 1, 'Tue 10 10:00'],
])('intervals of the day at %s', (now, status, next) => {
  logInAt(`2026-03-09 ${now}:00`);
  const state = TimerManager.Ins.checkIsOpen_FormatC('[[[10],[12]],[[14,30],[16]]]');
  expect([state.isOpen, state.status, read(state.nextStatusDt)]).toEqual([status === 2, status, next]);
});

it.each([
  // Days 1 to 7 from the opening on 2 March, then 8 to 14.
  ['[1,7,[[0,0],[23,59]]]', '02 00:00', true, 'Mon 2 00:00', 'Sun 8 23:59'],
  ['[1,7,[[0,0],[23,59]]]', '10 12:00', true, 'Mon 9 00:00', 'Sun 15 23:59'],
  ['[1,7,[[0,0],[23,59]]]', '15 23:59', false, 'Mon 16 00:00', 'Sun 22 23:59'],
  ['[3,7,[[10,0],[22,0]]]', '02 12:00', false, 'Wed 4 10:00', 'Tue 10 22:00'],
])("cycles from the server's opening: %s on %s", (rule, now, isOpen, open, end) => {
  logInAt(`2026-03-${now}:00`);
  ServerClock.Ins.serverOpenDt = stamp('2026-03-02 09:00:00');
  const state = TimerManager.Ins.checkIsOpenForSingleServer(rule);
  expect([state.isOpen, read(state.latestOpenDt), read(state.latestEndDt)]).toEqual([isOpen, open, end]);
});

describe('the weekly schedule', () => {
  const build = (now: string) => {
    logInAt(`2026-03-${now}:00`);
    const schedule = TimerManager.Ins.createWeeklySchedule<string>();
    schedule.addSchedule('fight', 1, [
      [10, 0],
      [12, 0],
    ]);
    schedule.addSchedule(
      'rest',
      [1, 7],
      [
        [11, 30],
        [13, 0],
      ],
      false,
    );
    schedule.addSchedule(
      'fight',
      [1, 2],
      [
        [12, 0],
        [14, 0],
      ],
    );
    return schedule;
  };

  it.each([
    ['09 11:00', ['fight'], 'Mon 9 10:00', 'Mon 9 14:00'],
    ['10 11:00', [], '-', '-'],
    ['15 12:00', [], '-', '-'],
    ['16 11:45', ['fight', 'rest'], 'Mon 16 10:00', 'Mon 16 14:00'],
    ['22 12:59', ['rest'], 'Sun 22 11:30', 'Sun 22 13:00'],
  ])('on %s', (now, statuses, begin, end) => {
    const schedule = build(now);
    expect(schedule.checkCurrentStatus()).toEqual(statuses);
    const span = schedule.getCurrentTimeInterval();
    expect([read(span.beginDt), read(span.endDt)]).toEqual([begin, end]);
  });
});

it('opens and closes the entrances of the day in turn', async () => {
  const calls: string[] = [];
  const entrance = (name: string, hours: DailyHours | undefined, days = 0) =>
    ENTRANCE_CONFIG.set(name, {
      constTime: () => hours,
      needServerDay: () => days,
      OpenFunction: () => calls.push(`${name} opens`),
      CloseFunction: () => calls.push(`${name} closes`),
    });
  entrance('later', [
    [10, 1],
    [10, 2],
  ]);
  entrance('sooner', [[10], [10, 0, 30], [1]]);
  entrance('over', [[8], [9]]);
  entrance('tomorrow', [[10], [11], [2]]);
  entrance('for an older server', [[10], [11]], 7);
  entrance('without hours', undefined);

  logInAt('2026-03-09 10:00:00');
  ServerClock.Ins.serverOpenDt = stamp('2026-03-03 09:00:00');
  TimerManager.Ins.updateEntranceTimeList();
  clock.every(1, () => TimerManager.Ins.checkEntranceTime());
  await clock.advance(90_000);
  expect(calls).toEqual(['sooner opens', 'sooner closes', 'later opens']);
  await clock.advance(60_000);
  expect(calls.slice(3)).toEqual(['later closes']);
});
