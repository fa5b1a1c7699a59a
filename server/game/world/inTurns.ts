import type { World } from '../World';

/** Milliseconds of work between requests. Tests with a stopped clock raise this, so that all work is done at once. */
export const turn = { ms: 5 };

/** The last work in each world's queue. */
const queues = new WeakMap<World, Promise<void>>();

/**
 * Runs long work in steps between requests, so that it doesn't block them. Resolves when it is done. Short work is done
 * at once; longer work is queued. It stops when the world closes, so each step must leave the saved data consistent.
 */
export function inTurns(world: World, steps: Iterator<unknown>): Promise<void> {
  if (doSome(steps)) return Promise.resolve();
  const done = (queues.get(world) ?? Promise.resolve()).then(() => finish(world, steps));
  const queueEnd = done
    .catch(() => undefined)
    .then(() => {
      if (queues.get(world) === queueEnd) queues.delete(world);
    });
  queues.set(world, queueEnd);
  return done;
}

/** Works for `turn.ms`. Returns whether everything is done. */
function doSome(steps: Iterator<unknown>): boolean {
  const end = performance.now() + turn.ms;
  do {
    if (steps.next().done) return true;
  } while (performance.now() < end);
  return false;
}

async function finish(world: World, steps: Iterator<unknown>): Promise<void> {
  do await pendingRequests();
  while (!world.isClosed && !doSome(steps));
  // The code that waited for this work starts in a turn of its own.
  await pendingRequests();
}

/** Resolves after the events that are already waiting. */
const pendingRequests = () => new Promise((resolve) => setImmediate(resolve));
