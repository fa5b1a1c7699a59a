import { expect, inject, it } from 'vitest';
import { wander } from '../../unit/module/wander/wander';

/** `SEED=2 npm run soak -- wander` plays in other ways and at other events. */
const seed = Number(process.env.SEED ?? 1);

it('the player can tap through the game for weeks', async () => {
  const player = inject('player');
  const { problems, unreached } = await wander(player, seed, 3000);
  expect(problems).toEqual([]);
  process.stdout.write(
    `Screens and requests that the ${player} hasn't reached: ${[...unreached].join(', ')}\n`,
  );
});
