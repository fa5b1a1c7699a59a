import { afterEach, beforeEach, expect, it } from 'vitest';
import { clock } from '#runtime/Clock';
import { TimeMgr } from '#runtime/TimeMgr';
import { Timers } from '#runtime/Timers';

class Owner {
  readonly timers = new Timers(this);
  readonly calls: string[] = [];

  tick(): void {
    this.calls.push('tick');
  }

  ring(): void {
    this.calls.push(this.timers.has(this.ring) ? 'ring, still waiting' : 'ring');
  }
}

let owner: Owner;
let stopFrames: () => void;

beforeEach(() => {
  clock.takeOver();
  stopFrames = clock.onFrame((dt) => TimeMgr.Ins.onUpdate(dt));
  owner = new Owner();
});

afterEach(() => {
  clock.pauseFrames(false);
  owner.timers.end();
  stopFrames();
});

it('calls methods of the owner, each by its latest timer alone', async () => {
  const { timers, calls } = owner;
  timers.after(1, owner.ring);
  timers.every(1, owner.tick);
  await clock.advance(900);
  timers.after(1, owner.ring);
  timers.every(0.5, owner.tick);
  await clock.advance(600);
  expect(calls).toEqual(['tick']);
  expect(timers.has(owner.ring)).toBe(true);
  await clock.advance(500);
  expect(calls).toEqual(['tick', 'ring', 'tick']);
  expect(timers.has(owner.ring)).toBe(false);
});

it('ends all timers together, also from within one', async () => {
  const { timers, calls } = owner;
  timers.every(1, () => {
    calls.push('last');
    timers.end();
  });
  timers.every(1, owner.tick);
  timers.after(1, owner.ring, clock);
  await clock.advance(500);
  timers.stop(owner.ring);
  await clock.advance(5000);
  expect(calls).toEqual(['last']);
});

it('rests while frames are paused, except for timers by the clock', async () => {
  const { timers, calls } = owner;
  timers.after(1, owner.ring);
  timers.every(1, owner.tick, clock);
  clock.pauseFrames(true);
  await clock.advance(2500);
  expect(calls).toEqual(['tick', 'tick']);
});
