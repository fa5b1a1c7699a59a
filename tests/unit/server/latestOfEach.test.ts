import { expect, it } from 'vitest';
import { latestOfEach } from '#server/game/battles/latestOfEach';

it('a player with many entries pushes out their own oldest ones only', () => {
  const [anna, bella, carl, neighbour] = [100_001, 100_002, 100_003, 7];
  let fights: { id: number; ids: number[] }[] = [
    { id: -2, ids: [carl, neighbour] },
    { id: -1, ids: [neighbour, 8] },
  ];
  for (let id = 0; id < 500; id++) {
    fights = latestOfEach([...fights, { id, ids: [anna, bella] }], 90, (each) => each.ids);
    expect(fights.length).toBeLessThanOrEqual(90);
  }
  expect(fights[0]).toEqual({ id: -2, ids: [carl, neighbour] });
  const remaining = fights.slice(1).map(({ id }) => id);
  expect(remaining).toEqual(remaining.map((_, i) => 500 - remaining.length + i));
  expect(remaining.length).toBeGreaterThanOrEqual(30);
});
