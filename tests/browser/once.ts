import { isDeepStrictEqual } from 'node:util';
import { expect } from 'vitest';
import type { Fault } from '#server/socket/Faults';
import { type GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

type Act = () => Promise<unknown>;
type Question = () => boolean | Promise<boolean>;

/** Does something once, and waits for what must come of it. A second try would hide a button that ignores its first tap. */
export async function once(act: Act, isDone: Question): Promise<void> {
  await act();
  await expect.poll(isDone, { timeout: PATIENCE }).toBe(true);
}

/** The same while something goes wrong on the line: if that was in its way, the next try works. */
export async function onceMore(
  host: GameHost,
  player: Player,
  fault: Fault,
  act: Act,
  isDone: Question,
): Promise<void> {
  const { faults } = host.server;
  const before = faults.counts[fault];
  faults.plan(fault);
  await act();
  await expect.poll(() => faults.counts[fault], { timeout: PATIENCE }).toBe(before + 1);
  await player.getAnswers();
  // It may befall what the adventure asks for meanwhile, and what was lost may have been done.
  if (await isDone()) return;
  await once(act, isDone);
}

/** Does it again and again, as long as each time brings something new, up to what is wanted. */
export async function stepwise<T>(act: Act, read: () => T | Promise<T>, wanted: T): Promise<void> {
  for (let now = await read(); !isDeepStrictEqual(now, wanted); now = await read()) {
    await act();
    await expect.poll(read, { timeout: PATIENCE }).not.toEqual(now);
  }
}
