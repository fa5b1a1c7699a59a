import { expect, it } from 'vitest';
import { Player } from './Player';

/** Pages that open screens side by side. */
const PLAYERS = 3;

/** Opens the given screens one after another; answers what was wrong with each. */
async function visit(
  player: Player,
  names: readonly string[],
  size: string,
): Promise<Record<string, string[]>> {
  const faults: Record<string, string[]> = {};
  for (const name of names) {
    const came = await player.run(async (screen) => (await game.screens()).open(screen), name);
    await player.rest();
    await player.keep(`screen-${name}-${size}`);
    await player.run(async (screen) => (await game.screens()).close(screen), name);
    const found = player.errors.splice(0);
    if (!came) found.push('it never came');
    if (found.length) faults[name] = found;
  }
  return faults;
}

it.each([
  [360, 640],
  [1080, 1920],
  [1080, 2400],
  [1440, 900],
])('every screen of the game opens without an error, at %i × %i', async (width, height) => {
  const open = () => Player.open('gallery.html#none', { width, height });
  const players = await Promise.all(Array.from({ length: PLAYERS }, open));
  const names = await (players[0] as Player).run(async () => (await game.screens()).names);
  expect(names.length).toBeGreaterThan(0);
  const faults = await Promise.all(
    players.map((player, place) =>
      visit(
        player,
        names.filter((_, i) => i % PLAYERS === place),
        `${width}x${height}`,
      ),
    ),
  );
  await Promise.all(players.map((player) => player.leave()));
  expect(Object.assign({}, ...faults)).toEqual({});
});
