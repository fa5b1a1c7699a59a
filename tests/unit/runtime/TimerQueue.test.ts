import { expect, it } from 'vitest';
import { TimerQueue } from '#runtime/TimerQueue';

/** A seeded generator of random whole numbers below `sides`. */
function dice(seed: number): (sides: number) => number {
  let state = seed;
  return (sides) => {
    state = (state * 48271) % 2147483647;
    return state % sides;
  };
}

it.each([1, 2, 3, 4, 5])('keeps thousands of timers in order while others are cancelled (%i)', (seed) => {
  const roll = dice(seed);
  const queue = new TimerQueue();
  const called: number[] = [];
  let waiting: { id: number; due: number }[] = [];
  const expected: number[] = [];
  for (let now = 0; now < 300; now++) {
    for (let i = roll(20); i > 0; i--) {
      const due = now + roll(100);
      const id = queue.add(due, () => called.push(id));
      waiting.push({ id, due });
    }
    for (let i = roll(8); i > 0 && waiting.length; i--) {
      const [{ id }] = waiting.splice(roll(waiting.length), 1);
      queue.cancel(id);
    }
    queue.runDue(now);
    const due = waiting.filter((timer) => timer.due <= now).sort((a, b) => a.due - b.due || a.id - b.id);
    expected.push(...due.map((timer) => timer.id));
    waiting = waiting.filter((timer) => timer.due > now);
    expect(queue.nextDue).toBe(Math.min(...waiting.map((timer) => timer.due)));
  }
  expect(called).toEqual(expected);
});
