import { vi } from 'vitest';
import type { newPlayers } from './newPlayers';

/**
 * Lets a player tap through the whole game, and returns what went wrong, with the last taps before it. Each call has a
 * client and a server of its own. The same seed brings the same taps: to repeat a failure, run its whole test file again.
 */
export async function wander(
  standing: keyof typeof newPlayers,
  seed: number,
  taps: number,
): Promise<string[]> {
  vi.resetModules();
  const { Wanderer } = await import('./Wanderer');
  const { newPlayers } = await import('./newPlayers');
  const wanderer = new Wanderer(seed);
  await wanderer.play(taps, newPlayers[standing]);
  return wanderer.problems;
}
