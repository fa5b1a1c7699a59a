/*
 * Checks that a tween reads the speed of the clock given to it anew in each frame.
 */
import { expect, it } from 'vitest';
import { tween } from '#engine/motion/Tween';
import { runFrame } from '#engine/scene/frame';

it('follows the time scale of its own clock, which may run faster, stop and continue', () => {
  const box = { x: 0 };
  const pace = { timeScale: 2 };
  const calls: number[] = [];
  tween(box, pace)
    .to(1, { x: 10 })
    .call(() => calls.push(box.x))
    .start();
  // The progress is 2 * 0.25 = 0.5, then two standstills, then twice 0.25.
  const seen = [2, 0, 0, 1, 1].map((speed) => {
    pace.timeScale = speed;
    runFrame(0.25);
    return box.x;
  });
  expect(seen).toEqual([5, 5, 5, 7.5, 10]);
  expect(calls).toEqual([10]);
});
