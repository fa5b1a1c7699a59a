import { expect, test } from 'vitest';
import { TaskDeed } from '#proxy/proto/TaskProto';
import type { Player } from '#server/game/Player';
import { countDeed, deeds, onDeed, setDeed } from '#server/game/tasks/deeds';

/** Sunday evening in the zone of the server. */
const SUNDAY = Date.parse('2025-03-02T23:00:00+08:00') / 1000;
const HOUR = 3600;

const player = (now: number) => ({ role: { parts: {} }, world: { now, log() {} } }) as unknown as Player;
const counts = (who: Player, kind: TaskDeed, detail?: number) =>
  (['ever', 'today', 'thisWeek'] as const).map((span) => deeds(who, kind, span, detail));

test('deeds count for good, for the day and for the week, which begins on Monday', () => {
  const anna = player(SUNDAY);
  countDeed(anna, TaskDeed.ShopBuyTimes, 2, 7);
  countDeed(anna, TaskDeed.ShopBuyTimes);
  setDeed(anna, TaskDeed.LevelUpTeam, 5);
  setDeed(anna, TaskDeed.LevelUpTeam, 6);
  expect(counts(anna, TaskDeed.ShopBuyTimes)).toEqual([3, 3, 3]);
  expect(counts(anna, TaskDeed.ShopBuyTimes, 7)).toEqual([2, 2, 2]);
  expect(counts(anna, TaskDeed.LevelUpTeam)).toEqual([6, 6, 6]);
  Object.assign(anna.world, { now: SUNDAY + 2 * HOUR });
  countDeed(anna, TaskDeed.ShopBuyTimes);
  expect(counts(anna, TaskDeed.ShopBuyTimes)).toEqual([4, 1, 1]);
  Object.assign(anna.world, { now: SUNDAY + 26 * HOUR });
  expect(counts(anna, TaskDeed.ShopBuyTimes)).toEqual([4, 0, 1]);
});

test('a listener sees the new count of a deed, and the deed counts even if a listener fails', () => {
  const heard: unknown[] = [];
  onDeed(() => {
    throw new Error('a broken module');
  });
  onDeed((who, kind, detail) => heard.push([kind, detail, deeds(who, kind)]));
  countDeed(player(SUNDAY), TaskDeed.ShopBuyTimes, 3, 7);
  expect(heard).toEqual([[TaskDeed.ShopBuyTimes, 7, 3]]);
});
