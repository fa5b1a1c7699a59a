import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AudioClip } from '#engine/assets/AudioClip';
import { AudioEngine } from '#engine/audio/AudioEngine';
import { clock } from '#runtime/Clock';

clock.takeOver();

const song = new AudioClip({ duration: 10 } as AudioBuffer);
const shout = new AudioClip({ duration: 2 } as AudioBuffer);

/** Fakes the audio of a browser, which allows no sound before the first touch. It logs the sounds it plays. */
class Browser {
  readonly log: string[] = [];
  state = '';
  private readonly onTouch: (() => void)[] = [];

  constructor() {
    const { log } = this;
    const change = (state: string) => {
      this.state = state;
    };
    class FakeContext {
      state = 'suspended';
      onstatechange = () => {};
      async resume() {
        this.become('running');
      }
      async suspend() {
        this.become('suspended');
      }
      become(state: string) {
        this.state = state;
        change(state);
        this.onstatechange();
      }
      createGain() {
        return { gain: { value: 0 }, connect: () => {}, disconnect: () => {} };
      }
      createBufferSource() {
        const source = {
          buffer: song.samples,
          connect: (next: unknown) => next,
          disconnect: () => {},
          start: (_: number, from: number) =>
            log.push(`${source.buffer === song.samples ? 'song' : 'shout'} ${from}`),
          stop: () => log.push('stop'),
        };
        return source;
      }
    }
    vi.stubGlobal('AudioContext', FakeContext);
    vi.stubGlobal('addEventListener', (_: string, handler: () => void) => this.onTouch.push(handler));
  }

  touch(): void {
    for (const handler of this.onTouch) handler();
  }
}

let browser: Browser;
let engine: AudioEngine;
let ended: string[];

beforeEach(() => {
  browser = new Browser();
  engine = new AudioEngine();
  ended = [];
});
afterEach(() => vi.unstubAllGlobals());

function shoutOnce(): number {
  const id = engine.play(shout, false, 1);
  engine.setFinishCallback(id, () => ended.push('shout'));
  return id;
}

it('starts music at the first touch, and skips sounds from before it', async () => {
  const paused = engine.play(song, true, 1);
  engine.play(song, true, 1);
  shoutOnce();
  engine.pause(paused);
  await clock.advance(1000);
  browser.touch();
  expect([browser.log, ended]).toEqual([['song 0'], []]);
  await clock.advance(1000);
  expect(ended).toEqual(['shout']);
  browser.touch();
  engine.resume(paused);
  expect(browser.log).toEqual(['song 0', 'song 0']);
});

it('plays nothing before the first touch, even after it was prepared, muted and unmuted', () => {
  engine.prepare();
  engine.muted = true;
  engine.muted = false;
  engine.play(song, true, 1);
  expect(browser.log).toEqual([]);
  browser.touch();
  expect(browser.log).toEqual(['song 0']);
});

it('continues where it was paused, and ends later by the length of the pause', async () => {
  browser.touch();
  const id = shoutOnce();
  const music = engine.play(song, true, 1);
  await clock.advance(1500);
  engine.pause(id);
  await clock.advance(11_000);
  engine.pause(music);
  engine.resume(music);
  engine.resume(id);
  await clock.advance(499);
  expect(ended).toEqual([]);
  await clock.advance(1);
  expect(ended).toEqual(['shout']);
  expect(browser.log).toEqual(['shout 0', 'song 0', 'stop', 'stop', 'song 2.5', 'shout 1.5']);
});

it('suspends the device after some seconds of silence, and resumes it for the next sound', async () => {
  browser.touch();
  shoutOnce();
  await clock.advance(4000);
  expect(browser.state).toBe('running');
  await clock.advance(2000);
  expect(browser.state).toBe('suspended');
  browser.touch();
  expect(browser.state, 'a touch that makes no sound').toBe('suspended');
  shoutOnce();
  expect([browser.state, browser.log]).toEqual(['running', ['shout 0', 'shout 0']]);
  await clock.advance(2000);
});

it('is silent while muted, and then continues the music where it was', async () => {
  browser.touch();
  engine.play(song, true, 1);
  await clock.advance(2000);
  engine.muted = true;
  shoutOnce();
  await clock.advance(5000);
  expect([browser.state, browser.log, ended]).toEqual(['suspended', ['song 0', 'stop'], ['shout']]);
  engine.muted = false;
  expect([browser.state, browser.log.at(-1)]).toEqual(['running', 'song 2']);
  // The device's clock is set back. A negative start position would silence the music for good.
  clock.takeOver(clock.now() - 60_000);
  engine.muted = true;
  engine.muted = false;
  expect(browser.log.at(-1)).toBe('song 2');
});

it("doesn't call the finish callback of a stopped sound", async () => {
  engine.stop(shoutOnce());
  await clock.advance(3000);
  expect(ended).toEqual([]);
});

it('calls finish callbacks in time even if the browser has no audio', async () => {
  vi.stubGlobal('AudioContext', undefined);
  engine = new AudioEngine();
  shoutOnce();
  await clock.advance(2000);
  expect(ended).toEqual(['shout']);
});
