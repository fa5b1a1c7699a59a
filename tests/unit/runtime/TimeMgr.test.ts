import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';

let calls: string[];
let frame: number;
const note = (name: string) => () => {
  calls.push(`${name} ${frame}`);
};

/** Runs frames and numbers them from 1. */
function run(...lengths: number[]): void {
  for (const dt of lengths) {
    frame++;
    TimeMgr.Ins.onUpdate(dt);
  }
}

beforeEach(() => {
  forgetSingles();
  calls = [];
  frame = 0;
});

afterEach(() => {
  vi.restoreAllMocks();
});

it('adds up the length of the frames until a timer is due', () => {
  TimeMgr.Ins.callLater(1, note('second'));
  TimeMgr.callLater(0, note('at once'));
  run(...Array(100).fill(1 / 60));
  expect(calls).toEqual(['at once 1', 'second 60']);
});

it('calls on the next frame, never in the same one', () => {
  TimeMgr.Ins.callFew(() => {
    note('first')();
    TimeMgr.Ins.callFew(note('second'));
    TimeMgr.Ins.callLater(0, note('third'));
  });
  run(0.5, 0.5, 0.5);
  expect(calls).toEqual(['first 1', 'second 2', 'third 2']);
});

it.each([
  // Interval in seconds, lengths of the frames, numbers of the frames in which the timer runs.
  ['at its interval', 1, [0.4, 0.4, 0.4, 0.4, 0.4], [3, 5]],
  ['once in a long frame', 0.1, [1, 0.05, 0.05], [1, 3]],
  ['once in each frame at most', 0.001, [0.1, 0.1, 0.1], [1, 2, 3]],
  ['in each frame without an interval', 0, [0.1, 0.1], [1, 2]],
])('repeats %s', (_, interval, lengths, expected) => {
  TimeMgr.Ins.callInterval(interval, note('beat'));
  run(...lengths);
  expect(calls).toEqual(expected.map((n) => `beat ${n}`));
});

it('removes a timer from within itself, or while it is still to run in the same frame', () => {
  const beat = TimeMgr.Ins.callInterval(1, () => {
    note('beat')();
    TimeMgr.Ins.remove(beat);
    TimeMgr.Ins.remove(other);
  });
  const other = TimeMgr.Ins.callLater(1, note('other'));
  run(1, 1, 1);
  expect(calls).toEqual(['beat 1']);
});

it('ignores the removal of 0, -1, undefined, null and a timer that has run', () => {
  const spent = TimeMgr.Ins.callFew(note('spent'));
  run(0.1);
  TimeMgr.Ins.callFew(note('next'));
  for (const none of [0, -1, undefined, null, spent]) TimeMgr.Ins.remove(none);
  run(0.1);
  expect(spent).toBeGreaterThan(0);
  expect(calls).toEqual(['spent 1', 'next 2']);
});

it('binds the handler to its owner, and continues after an error', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  const owner = { name: 'owner' };
  const tell = function (this: { name: string } | undefined) {
    calls.push(String(this?.name));
  };
  TimeMgr.Ins.callFew(() => {
    throw new Error('on purpose');
  });
  TimeMgr.Ins.callFew(tell, owner);
  TimeMgr.Ins.callFew(tell, 5);
  run(0.1);
  expect(calls).toEqual(['owner', 'undefined']);
  expect(log).toHaveBeenCalledTimes(1);
});

it('has a timestamp that runs on without frames and never goes back', async () => {
  clock.takeOver(Date.UTC(2030, 0, 5));
  forgetSingles();
  const start = TimeMgr.Ins.timestamp;
  expect(start).toBeGreaterThan(0);
  await clock.advance(600_000);
  expect(TimeMgr.timestamp - start).toBe(600);
  // The device's clock is set back by an hour.
  clock.takeOver(clock.now() - 3600_000);
  expect(TimeMgr.Ins.timestamp - start).toBe(600);
  await clock.advance(5000);
  expect(TimeMgr.Ins.timestamp - start).toBe(605);
});
