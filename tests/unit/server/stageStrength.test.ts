import { beforeAll, expect, it } from 'vitest';
import { strengthAt } from '#rules/growth/stageStrength';
import { NeighbourRole } from '#server/game/people/neighbours';
import '#server/modules/Equip';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

it('the strength shown for a fight is that of the neighbours who have come so far', () => {
  const neighbours = Array.from({ length: 1000 }, (_, i) => new NeighbourRole(i + 1, 0, 0, 0));
  for (const stage of [10, 40, 100, 200]) {
    const known = neighbours.filter((one) => Math.abs(one.stage - stage) <= 2);
    const mean = known.reduce((sum, one) => sum + one.fightCap, 0) / known.length;
    expect(strengthAt(stage) / mean, `stage ${stage}`).toBeCloseTo(1, 0.7);
  }
});
