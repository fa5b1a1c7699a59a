import { beforeAll, vi } from 'vitest';
import { clock } from '#runtime/Clock';
import { DAY, untilNextDay } from '#server/game/days';

/** Shifts the server's time to noon, so that its midnight doesn't fall into the tests. To be called before a server starts. */
export function startAtNoon(): void {
  const now = Math.floor(Date.now() / 1000);
  const shift = (untilNextDay(now) - DAY / 2) * 1000;
  beforeAll(() => {
    vi.spyOn(clock, 'now').mockImplementation(() => Date.now() + shift);
  });
}
