import { expect, it } from 'vitest';
import { FramePace } from '#runtime/FramePace';

// Display, wanted rate, frames a second.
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
])('on a display of %d Hz, %d wanted frames a second are %d', (display, wanted, expected) => {
  const pace = new FramePace();
  const seconds = 100;
  let frames = 0;
  let time = 0;
  for (let beat = 0; beat < display * seconds; beat++) {
    // Browsers round the time of a beat to whole milliseconds.
    const dt = pace.beat(Math.round((beat * 1000) / display), wanted);
    if (dt) frames++;
    time += dt;
  }
  expect(Math.abs(frames / seconds / expected - 1)).toBeLessThan(0.05);
  expect(time).toBeCloseTo(seconds, 0);
});
