import { vi } from 'vitest';
import type { newPlayers } from './newPlayers';

/** Screens and requests that none of the players has reached. */
export let unreached: readonly string[] | undefined;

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
  const missed = await wanderer.play(taps, newPlayers[standing]);
  unreached = (unreached ?? [...missed]).filter((name) => missed.has(name));
  return wanderer.report.problems;
}
