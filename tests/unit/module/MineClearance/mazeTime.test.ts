import { expect, it, vi } from 'vitest';
import { EntranceTimeLO } from '#config/table/guide';
import { DAY } from '#core/utils/time/ServerDate';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { MineClearanceModule } from '#module/MineClearance/MineClearanceModule';
import { mazeNews, mazeTimeLeft, timeToNextMaze } from '#module/MineClearance/mazeTime';
import { MinePreView } from '#module/MineClearance/views';
import { Feature } from '#proxy/proto/CommonProto';
import { fillTable } from '../../config/fillTable';
import { logInAt } from '../../core/utils/time/wallClock';
import { openStage, show, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const HALF_DAY = DAY / 2;
const [WEDNESDAY, FRIDAY, SATURDAY, SUNDAY] = [11, 13, 14, 15].map((day) => `2026-03-${day} 12:00:00`);

const open = (...periods: number[][]) =>
  fillTable(EntranceTimeLO, [
    { id: Feature.AbyssMaze, timeConfig: periods.map((days) => [[0, 0, 0], [23, 59, 59], days] as const) },
  ]);

it.each([
  ['the first day of the period', [[5, 6, 7]], FRIDAY, 2 * DAY + HALF_DAY, 6 * DAY + HALF_DAY],
  ['the last day of the period', [[5, 6, 7]], SUNDAY, HALF_DAY, 4 * DAY + HALF_DAY],
  ['the last day of the second of two periods', [[1, 2, 3], [5, 6, 7]], SUNDAY, HALF_DAY, HALF_DAY], // biome-ignore format: a row
  ['the last day of the first of two periods', [[1, 2, 3], [5, 6, 7]], WEDNESDAY, HALF_DAY, DAY + HALF_DAY], // biome-ignore format: a row
  ['a day between periods', [[5, 6, 7]], WEDNESDAY, undefined, DAY + HALF_DAY],
  ['a day between two periods of a week', [[1, 2], [5, 6, 7]], WEDNESDAY, undefined, DAY + HALF_DAY], // biome-ignore format: a row
])(
  'on %s, gives the seconds until the maze closes, and until the next one opens',
  (_, days, now, left, next) => {
    logInAt(now);
    open(...days);
    expect([mazeTimeLeft(), timeToNextMaze()]).toEqual([left, next]);
  },
);

it.each([
  ['周五~周日开启', '距离本期结束:', [[5, 6, 7]], SATURDAY, DAY + HALF_DAY],
  ['周五~周日开启', '距离下期开启:', [[5, 6, 7]], WEDNESDAY, DAY + HALF_DAY],
  ['周二开启', '距离下期开启:', [[2]], SATURDAY, 2 * DAY + HALF_DAY],
  ['周一、周四开启', '距离下期开启:', [[1], [4]], SATURDAY, DAY + HALF_DAY],
  ['周五开启', '距离下期开启:', [[5]], SATURDAY, 5 * DAY + HALF_DAY],
])('the entrance says "%s", and "%s"', (tip1, tipsPreStr, days, now, tips2Dt) => {
  logInAt(now);
  open(...days);
  const isClosed = tipsPreStr === '距离下期开启:';
  expect(mazeNews()).toMatchObject({ tip1, tipsPreStr, tips2Dt });
  expect(mazeNews()).toMatchObject(isClosed ? { isOpen: false, forceShowTips2: true } : {});
  expect('isOpen' in mazeNews()).toBe(isClosed);
});

it('the entrance shows no days if the tables set none', () => {
  fillTable(EntranceTimeLO, []);
  expect(mazeNews()).toEqual({});
});

it('a player who is led to the closed maze reads that it is closed, and when it opens', () => {
  logInAt(WEDNESDAY);
  open([5, 6, 7]);
  vi.spyOn(CommonModule.Ins, 'switchMainState').mockReturnValue();
  const messages = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  MineClearanceModule.Ins.open();
  expect(messages.mock.calls).toEqual([['暂未开启'], ['周五~周日开启']]);
});

it('the countdown shows hours beyond 24 instead of days', async () => {
  logInAt(FRIDAY);
  open([5, 6, 7]);
  openStage();
  new FakeLine();
  await show(MinePreView);
  expect(textOf('countdown_lb')).toBe('60:00:00');
  UIMgr.Ins.close(MinePreView, false);
});
