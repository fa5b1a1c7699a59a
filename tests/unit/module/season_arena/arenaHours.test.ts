import { expect, it } from 'vitest';
import { EntranceTimeLO } from '#config/table/guide';
import { DAY } from '#core/utils/time/ServerDate';
import { seasonNews } from '#module/season_arena/arenaHours';
import { Feature } from '#proxy/proto/CommonProto';
import { fillTable } from '../../config/fillTable';
import { logInAt } from '../../core/utils/time/wallClock';

const HALF_DAY = DAY / 2;
const [WEDNESDAY, SATURDAY] = ['2026-03-11 12:00:00', '2026-03-14 12:00:00'];
const EVERY_DAY = [1, 2, 3, 4, 5, 6, 7];

it.each([
  ['the end of the week', EVERY_DAY, WEDNESDAY, 4 * DAY + HALF_DAY - 1],
  ['its last day, with weekdays in any order', [7, 6, 5], SATURDAY, DAY + HALF_DAY - 1],
  ['a day that has passed, with a negative number', [1, 2], WEDNESDAY, -HALF_DAY - 1],
])('the entrance counts down to %s', (_, weekdays, now, seconds) => {
  logInAt(now);
  const timeConfig = [[[0, 0, 0], [23, 59, 59], weekdays] as const];
  fillTable(EntranceTimeLO, [{ id: Feature.SeasonArena, timeConfig }]);
  expect(seasonNews()).toEqual({ nextStageDtPR: '赛季结束：', nextStageDt: seconds });
});

it('the entrance shows no countdown if the tables set no hours', () => {
  fillTable(EntranceTimeLO, []);
  expect(seasonNews()).toEqual({});
});
