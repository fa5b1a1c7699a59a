import { beforeAll, expect, it } from 'vitest';
import { Attr } from '#proxy/proto/BattleProto';
import { creepFighter } from '#rules/fight/index';
import { companions } from '#rules/growth/companions';
import { creepAt, strengthAt } from '#rules/growth/stageStrength';
import { heroInfo } from '#server/game/heroes/hero';
import { NeighbourRole } from '#server/game/people/neighbours';
import '#server/modules/Equip';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

const neighbours = Array.from({ length: 1000 }, (_, i) => new NeighbourRole(i + 1, 0, 0, 0));
const knownAt = (stage: number) => neighbours.filter((one) => Math.abs(one.stage - stage) <= 2);
const mean = (numbers: readonly number[]) => numbers.reduce((sum, one) => sum + one, 0) / numbers.length;

it('the power that is shown for a stage is that of neighbours who have reached it', () => {
  for (const stage of [10, 40, 100, 200, 250, 295]) {
    const strength = mean(knownAt(stage).map((one) => one.fightCap));
    expect(strengthAt(stage) / strength, `stage ${stage}`).toBeCloseTo(1, 0.7);
  }
});

it('neighbours keep up with the enemies of their stage to the end', () => {
  const [heroId = 0] = companions();
  const advantageAt = (stage: number) => {
    const attacks = knownAt(stage).flatMap((role) =>
      role.heroes.map((hero) => (heroInfo({ role }, hero).attr as Record<number, number>)[Attr.Atk]),
    );
    const enemy = creepFighter(0, { code: 0, heroId, ...creepAt(stage) });
    return mean(attacks) / Number(enemy.attributes[Attr.Atk]);
  };
  for (const stage of [100, 250, 295]) {
    expect(advantageAt(stage) / advantageAt(200), `stage ${stage}`).toBeGreaterThan(0.8);
  }
});
