import { beforeEach, expect, it } from 'vitest';
import { TimerList } from '#core/utils/time/TimerList';
import { clock } from '#runtime/Clock';

let timers: TimerList;
let calls: string[];

const call = (name: string) => (elapsed: number) => calls.push(`${name} ${elapsed}`);

/** Runs frames of 100 ms. */
async function frames(count: number): Promise<string[]> {
  calls = [];
  for (let i = 0; i < count; i++) {
    await clock.advance(100);
    timers.onEnterFrame();
  }
  return calls;
}

beforeEach(() => {
  clock.takeOver(0);
  timers = new TimerList();
  calls = [];
});

it('runs timers by milliseconds and by frames, some of them for ever', async () => {
  timers.doTimer(250, 0, call('time'));
  timers.doFrame(2, 2, call('frames'), undefined, () => calls.push('done'));
  expect(await frames(6)).toEqual(['frames 200', 'time 300', 'frames 200', 'done', 'time 300']);
  expect(timers.count).toBe(1);
  timers.setTimeScale(2);
  timers.setTimeScaleExtra(1.5);
  expect(await frames(3)).toEqual(['time 900']);
});

it('keeps one timer for a method and its target, and refuses negative delays and counts', async () => {
  const method = call('same');
  const target = {};
  timers.doTimer(100, 0, method, target);
  timers.doTimer(200, 1, method, target);
  timers.doTimer(200, 0, method, {});
  timers.doTimer(-1, 0, call('negative delay'));
  timers.doFrame(1, -1, call('negative count'));
  expect(timers.count).toBe(2);
  timers.removeAll(target);
  expect([timers.count, timers.isExists(method, target)]).toEqual([1, false]);
});

it('lets a method restart its own timer and remove others', async () => {
  const other = call('other');
  const again = () => {
    calls.push('again');
    timers.doTimer(100, 1, again);
    timers.remove(other);
  };
  timers.doTimer(100, 1, again);
  timers.doTimer(100, 0, other);
  expect(await frames(3)).toEqual(['again', 'again', 'again']);
  expect(timers.count).toBe(1);
});
