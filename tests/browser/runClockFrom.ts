import { afterAll, beforeAll } from 'vitest';
import { clock } from '#runtime/Clock';

const BEAT = 50;

/** In a test file, before a server starts there: its time goes on from that second, whatever the hour is outside. */
export function runClockFrom(second: number): void {
  let beat: ReturnType<typeof setInterval>;
  beforeAll(() => {
    clock.takeOver(second * 1000);
    beat = setInterval(() => void clock.advance(BEAT), BEAT);
  });
  afterAll(() => clearInterval(beat));
}
