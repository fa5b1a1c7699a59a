import { expect, it } from 'vitest';
import { FramePace } from '#runtime/FramePace';

// Refresh rate of the display, requested frame rate, resulting frame rate.
it.each([
  [60, 60, 60],
  [59.94, 60, 59.94],
  [60.06, 60, 60.06],
  [120, 60, 60],
  [90, 60, 60],
  [144, 60, 60],
  [30, 60, 30],
  [60, 10, 10],
  [120, 10, 10],
])('a display of %d Hz with %d requested frames a second shows %d', (display, requested, expected) => {
  const pace = new FramePace();
  const seconds = 100;
  let frames = 0;
  let time = 0;
  for (let refresh = 0; refresh < display * seconds; refresh++) {
    // Browsers round the timestamps of frames to whole milliseconds.
    const dt = pace.beat(Math.round((refresh * 1000) / display), requested);
    if (dt) frames++;
    time += dt;
  }
  expect(Math.abs(frames / seconds / expected - 1)).toBeLessThan(0.05);
  expect(time).toBeCloseTo(seconds, 0);
});
