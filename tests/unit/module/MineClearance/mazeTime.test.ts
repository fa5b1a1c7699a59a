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

const NOON = DAY / 2;
const [WEDNESDAY, FRIDAY, SUNDAY] = ['2026-03-11 12:00:00', '2026-03-13 12:00:00', '2026-03-15 12:00:00'];

it.each([
  ['the first of three days', [[5, 6, 7]], FRIDAY, 2 * DAY + NOON, 6 * DAY + NOON],
  ['the last one', [[5, 6, 7]], SUNDAY, NOON, 4 * DAY + NOON],
  ['the end of the second of two periods', [[1, 2, 3], [5, 6, 7]], SUNDAY, NOON, NOON], // biome-ignore format: a row
  ['the end of the first one', [[1, 2, 3], [5, 6, 7]], WEDNESDAY, NOON, DAY + NOON], // biome-ignore format: a row
  ['a day without a period', [[5, 6, 7]], WEDNESDAY, undefined, DAY + NOON],
])('on %s it tells how long the maze stays open, and when the next one opens', (_, days, now, left, next) => {
  logInAt(now);
  fillTable(EntranceTimeLO, [
    { id: Feature.AbyssMaze, timeConfig: days.map((open) => [[0, 0, 0], [23, 59, 59], open] as const) },
  ]);
  expect([mazeTimeLeft(), timeToNextMaze()]).toEqual([left, next]);
});

it('its countdown goes on counting hours beyond a day', async () => {
  logInAt(FRIDAY);
  openStage();
  new FakeLine();
  await show(MinePreView);
  expect(textOf('countdown_lb')).toBe('60:00:00');
  UIMgr.Ins.close(MinePreView, false);
});
