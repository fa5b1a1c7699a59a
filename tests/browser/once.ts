import { isDeepStrictEqual } from 'node:util';
import { expect } from 'vitest';
import type { Fault } from '#server/socket/Faults';
import { type GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

type Act = () => Promise<unknown>;
type Question = () => boolean | Promise<boolean>;

/** Acts once and waits for the result. It doesn't try again, which would hide buttons that ignore their first tap. */
export async function once(act: Act, isDone: Question): Promise<void> {
  await act();
  await expect.poll(isDone, { timeout: TIMEOUT }).toBe(true);
}

/** Acts while a fault hits the connection. If this had no result, the second try must have it. */
export async function retryAfterFault(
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
  await expect.poll(() => faults.counts[fault], { timeout: TIMEOUT }).toBe(before + 1);
  await player.waitForAnswers();
  // The fault may have hit a request of the adventure instead, or only the answer got lost.
  if (await isDone()) return;
  await once(act, isDone);
}

/** Acts again and again until `read` returns the wanted value. Each act must change the value. */
export async function repeatUntil<T>(act: Act, read: () => T | Promise<T>, wanted: T): Promise<void> {
  for (let now = await read(); !isDeepStrictEqual(now, wanted); now = await read()) {
    await act();
    await expect.poll(read, { timeout: TIMEOUT }).not.toEqual(now);
  }
}
