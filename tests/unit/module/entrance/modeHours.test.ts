import { beforeEach, expect, it } from 'vitest';
import { EntranceTimeLO } from '#config/table/guide';
import { DAY } from '#core/utils/time/ServerDate';
import { mazeHours, seasonHours } from '#module/entrance/modeHours';
import { Feature } from '#proxy/proto/CommonProto';
import { fillTable } from '../../config/fillTable';
import { logInAt } from '../../core/utils/time/wallClock';

const HALF_DAY = DAY / 2;
const [WEDNESDAY, SATURDAY] = ['2026-03-11 12:00:00', '2026-03-14 12:00:00'];
const EVERY_DAY = [1, 2, 3, 4, 5, 6, 7];

const open = (id: Feature, ...days: number[][]) =>
  fillTable(EntranceTimeLO, [
    { id, timeConfig: days.map((weekdays) => [[0, 0, 0], [23, 59, 59], weekdays] as const) },
  ]);

beforeEach(() => fillTable(EntranceTimeLO, []));

it.each([
  ['the end of the week', EVERY_DAY, WEDNESDAY, 4 * DAY + HALF_DAY - 1],
  ['its last day, with weekdays in any order', [7, 6, 5], SATURDAY, DAY + HALF_DAY - 1],
  ['a day that has passed, with a negative number', [1, 2], WEDNESDAY, -HALF_DAY - 1],
])('a season counts down to %s', (_, weekdays, now, seconds) => {
  logInAt(now);
  open(Feature.SeasonArena, weekdays);
  expect(seasonHours()).toEqual({ nextStageDtPR: '赛季结束：', nextStageDt: seconds });
});

it.each([
  ['周五~周日开启', '距离本期结束:', [[5, 6, 7]], SATURDAY, DAY + HALF_DAY],
  ['周五~周日开启', '距离下期开启:', [[5, 6, 7]], WEDNESDAY, DAY + HALF_DAY],
  ['周二开启', '距离下期开启:', [[2]], SATURDAY, 2 * DAY + HALF_DAY],
  ['周一、周四开启', '距离下期开启:', [[1], [4]], SATURDAY, DAY + HALF_DAY],
  ['周五开启', '距离下期开启:', [[5]], SATURDAY, 5 * DAY + HALF_DAY],
])('the maze says "%s", and "%s"', (tip1, tipsPreStr, days, now, tips2Dt) => {
  logInAt(now);
  open(Feature.AbyssMaze, ...days);
  const isClosed = tipsPreStr === '距离下期开启:';
  expect(mazeHours()).toMatchObject({ tip1, tipsPreStr, tips2Dt });
  expect(mazeHours()).toMatchObject(isClosed ? { isOpen: false, forceShowTips2: true } : {});
  expect('isOpen' in mazeHours()).toBe(isClosed);
});

it('a mode without a row has no opening hours', () => {
  logInAt(WEDNESDAY);
  expect([seasonHours(), mazeHours()]).toEqual([{}, {}]);
});
