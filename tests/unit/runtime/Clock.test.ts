import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';

const START = Date.UTC(2030, 0, 5, 12);

beforeEach(() => {
  vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

describe('a clock that the test advances', () => {
  let clock: Clock;
  let log: string[];
  /** Returns a handler that logs its name and the milliseconds since the start. */
  const note = (name: string) => () => {
    log.push(`${name} ${clock.now() - START}`);
  };

  beforeEach(() => {
    clock = new Clock();
    clock.takeOver(START);
    log = [];
  });

  it('runs timers and frames when they are due, along with the wall time', async () => {
    clock.onFrame(note('frame'));
    clock.after(0.04, note('late'));
    clock.every(0.02, note('beat'));
    clock.after(0.02, note('once'));
    clock.after(0, note('deferred'));
    await clock.advance(50);
    expect(log.join(', ')).toBe(
      'deferred 0, frame 16, beat 20, once 20, frame 33, late 40, beat 40, frame 50',
    );
    expect(clock.now() - START).toBe(50);
  });

  it.each([60, 10])('runs %i frames in a second, even if that passes in small steps', async (frameRate) => {
    clock.frameRate = frameRate;
    const lengths: number[] = [];
    clock.onFrame((dt) => lengths.push(dt));
    for (let i = 0; i < 100; i++) await clock.advance(10);
    expect(lengths).toEqual(Array(frameRate).fill(1 / frameRate));
  });

  it('lets timers be cancelled by timers, themselves included', async () => {
    const doomed = clock.after(0.03, note('doomed'));
    const beat = clock.every(0.01, () => {
      note('beat')();
      if (clock.now() - START < 20) return;
      clock.cancel(beat);
      clock.cancel(doomed);
    });
    await clock.advance(100);
    expect(log).toEqual(['beat 10', 'beat 20']);
  });

  it('continues after errors', async () => {
    const fail = () => {
      throw new Error('on purpose');
    };
    clock.every(0.01, fail);
    clock.after(0.01, note('timer'));
    clock.onFrame(fail);
    clock.onFrame(note('frame'));
    await clock.advance(20);
    expect(log).toEqual(['timer 10', 'frame 16']);
    expect(LogMgr.logError).toHaveBeenCalledTimes(3);
  });

  it('waits for pending promises after each step', async () => {
    clock.after(0.01, async () => {
      for (let i = 0; i < 20; i++) await undefined;
      clock.after(0.01, note('then'));
    });
    await clock.advance(30);
    expect(log).toEqual(['then 20']);
  });

  it('keeps host timers going while frames are paused, and does not make up for the frames', async () => {
    let frames = 0;
    let beats = 0;
    const stop = clock.onFrame(() => frames++);
    clock.every(60, () => beats++);
    clock.pauseFrames(true);
    await clock.advance(8 * 3600_000);
    expect([frames, beats]).toEqual([0, 480]);
    clock.pauseFrames(false);
    await clock.advance(100);
    stop();
    await clock.advance(100);
    expect(frames).toBe(6);
  });
});

describe('a clock that runs by itself', () => {
  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance', 'Date'] });
  });

  it('runs each timer on time, whatever timers are added or cancelled before it', () => {
    const clock = new Clock();
    const calls: string[] = [];
    clock.after(Number.MAX_SAFE_INTEGER, () => calls.push('never'));
    clock.after(0.05, () => calls.push('second'));
    clock.after(0.01, () => {
      calls.push('first');
      clock.after(0.005, () => calls.push('nested'));
    });
    clock.cancel(clock.after(0.001, () => calls.push('cancelled')));
    vi.advanceTimersByTime(49);
    expect(calls).toEqual(['first', 'nested']);
    vi.advanceTimersByTime(1e10);
    expect(calls).toEqual(['first', 'nested', 'second']);
  });

  it('calls a repeating timer once after a gap', () => {
    const clock = new Clock();
    const beat = vi.fn();
    clock.every(0.1, beat);
    const now = performance.now();
    // In a sleeping tab time passes, but no timer runs.
    const time = vi.spyOn(performance, 'now').mockReturnValue(now + 1050);
    vi.advanceTimersByTime(100);
    expect(beat).toHaveBeenCalledTimes(1);
    time.mockRestore();
  });

  it("runs frames at the display's rate until it is paused or taken over", async () => {
    const waiting = new Map<number, FrameRequestCallback>();
    let id = 0;
    vi.stubGlobal('requestAnimationFrame', (call: FrameRequestCallback) => waiting.set(++id, call) && id);
    vi.stubGlobal('cancelAnimationFrame', (which: number) => waiting.delete(which));
    const beat = (now: number) => {
      const calls = [...waiting.values()];
      waiting.clear();
      for (const call of calls) call(now);
    };
    const clock = new Clock();
    const lengths: number[] = [];
    clock.onFrame((dt) => lengths.push(dt));
    clock.start();
    clock.start();
    for (const now of [1000, 1020, 4000]) beat(now);
    clock.pauseFrames(true);
    beat(5000);
    clock.pauseFrames(false);
    beat(9000);
    // A long frame counts as a tenth of a second, and a pause not at all.
    expect(lengths).toEqual([1 / 60, 0.02, 0.1, 1 / 60].map((dt) => expect.closeTo(dt, 9)));
    clock.takeOver();
    expect(waiting.size).toBe(0);
  });
});
