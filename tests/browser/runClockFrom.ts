import { afterAll, beforeAll } from 'vitest';
import { clock } from '#runtime/Clock';

/** Milliseconds between two steps of the clock. */
const STEP = 50;

/** Starts the server's clock at a fixed second. To be called in a test file before a server starts. */
export function runClockFrom(second: number): void {
  let timer: ReturnType<typeof setInterval>;
  beforeAll(() => {
    clock.takeOver(second * 1000);
    timer = setInterval(() => void clock.advance(STEP), STEP);
  });
  afterAll(() => clearInterval(timer));
}
