import type { World } from '../World';

/** Milliseconds that work takes before it lets requests through. Tests, whose clock stands still, give it all the time. */
export const turn = { ms: 5 };

/** What waits in line, as of the last one to come. */
const lines = new WeakMap<World, Promise<void>>();

/**
 * Does long work step by step between requests, one after the other: fulfilled once it is done. What is short is done at
 * once. It ends with the world, so it notes what it has done only when that is whole.
 */
export function inTurns(world: World, steps: Iterator<unknown>): Promise<void> {
  if (doSome(steps)) return Promise.resolve();
  const done = (lines.get(world) ?? Promise.resolve()).then(() => workOff(world, steps));
  const line = done
    .catch(() => undefined)
    .then(() => {
      if (lines.get(world) === line) lines.delete(world);
    });
  lines.set(world, line);
  return done;
}

/** Answers whether all is done. */
function doSome(steps: Iterator<unknown>): boolean {
  const end = performance.now() + turn.ms;
  do {
    if (steps.next().done) return true;
  } while (performance.now() < end);
  return false;
}

async function workOff(world: World, steps: Iterator<unknown>): Promise<void> {
  do await others();
  while (!world.isClosed && !doSome(steps));
  // Whoever has waited for it goes on in a turn of his own.
  await others();
}

const others = () => new Promise((resolve) => setImmediate(resolve));
