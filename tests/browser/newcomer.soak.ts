import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { clock } from '#runtime/Clock';
import { switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { GAME, GameHost, PATIENCE } from './GameHost';
import { Newcomer } from './Newcomer';

/** Some have more luck than others: the one in the middle counts. */
const NEWCOMERS = 3;
const [GOAL, MINUTES] = [30, 35];
const NIGHT = 9 * 3600 * 1000;

let host: GameHost;
/** The server's time: it passes as quickly as the page's. */
let time = Date.now();

beforeAll(async () => {
  switches.CloseGuide = 0;
  vi.spyOn(clock, 'now').mockImplementation(() => time);
  host = await GameHost.start();
});
afterAll(() => host.close());

it('who follows fingers, dots and gold buttons has a good first hour, and has moved on in the morning', async () => {
  const minutes: number[] = [];
  for (let place = 1; place <= NEWCOMERS; place++) {
    const newcomer = new Newcomer(await host.enter(), (now) => {
      time = now;
    });
    const { player } = newcomer;
    await newcomer.begin();
    minutes.push(await newcomer.play(GOAL));
    const { record } = adventureOf(host.served);
    time += NIGHT;
    await player.reload();
    await player.find(GAME, PATIENCE);
    await player.read('闯关进度', PATIENCE);
    await player.keep(`newcomer-morning-${place}`);
    expect(adventureOf(host.served).record).toBeGreaterThan(record);
    await player.leave();
  }
  console.log({ minutes });
  expect(minutes.sort((a, b) => a - b)[NEWCOMERS >> 1]).toBeLessThanOrEqual(MINUTES);
});
