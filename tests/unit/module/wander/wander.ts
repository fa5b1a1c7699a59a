import { vi } from 'vitest';
import type { newPlayers } from './newPlayers';

interface Outcome {
  /** What went wrong, with the last taps before it. */
  readonly problems: readonly string[];
  /** Screens and requests that the player hasn't reached. */
  readonly unreached: ReadonlySet<string>;
}

/**
 * Lets a player tap through the whole game. Each call has a client and a server of its own. The same seed brings the same
 * taps: to repeat a failure, run its whole test file again.
 */
export async function wander(
  standing: keyof typeof newPlayers,
  seed: number,
  taps: number,
): Promise<Outcome> {
  vi.resetModules();
  const { Wanderer } = await import('./Wanderer');
  const { newPlayers } = await import('./newPlayers');
  const wanderer = new Wanderer(seed);
  const unreached = await wanderer.play(taps, newPlayers[standing]);
  return { problems: wanderer.report.problems, unreached };
}
