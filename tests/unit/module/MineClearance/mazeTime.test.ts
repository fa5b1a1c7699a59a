import { expect, it } from 'vitest';
import { EntranceTimeLO } from '#config/table/guide';
import { DAY } from '#core/utils/time/ServerDate';
import { UIMgr } from '#framework/view/UIMgr';
import { mazeTimeLeft, timeToNextMaze } from '#module/MineClearance/mazeTime';
import { MinePreView } from '#module/MineClearance/views';
import { Feature } from '#proxy/proto/CommonProto';
import { fillTable } from '../../config/fillTable';
import { logInAt } from '../../core/utils/time/wallClock';
import { openStage, show, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const HALF_DAY = DAY / 2;
const [WEDNESDAY, FRIDAY, SUNDAY] = ['2026-03-11 12:00:00', '2026-03-13 12:00:00', '2026-03-15 12:00:00'];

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
    fillTable(EntranceTimeLO, [
      { id: Feature.AbyssMaze, timeConfig: days.map((open) => [[0, 0, 0], [23, 59, 59], open] as const) },
    ]);
    expect([mazeTimeLeft(), timeToNextMaze()]).toEqual([left, next]);
  },
);

it('the countdown shows hours beyond 24 instead of days', async () => {
  logInAt(FRIDAY);
  openStage();
  new FakeLine();
  await show(MinePreView);
  expect(textOf('countdown_lb')).toBe('60:00:00');
  UIMgr.Ins.close(MinePreView, false);
});
