import { expect, it, vi } from 'vitest';
import { clock } from '#runtime/Clock';
import { switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { Newcomer } from './Newcomer';

/**
 * Smallest and largest number of newcomers. Some have more luck than others, so the median counts, and more of them play while
 * it is too high.
 */
const [FEWEST, MOST] = [3, 13];
const GOAL_STAGE = 30;
const MAX_MINUTES = 35;
/** Length of a night, in milliseconds. */
const NIGHT = 9 * 3600 * 1000;

const median = (values: number[]) => [...values].sort((a, b) => a - b)[values.length >> 1];

/** The server's time, which follows the page's clock. */
let time = Date.now();

switches.CloseGuide = 0;
vi.spyOn(clock, 'now').mockImplementation(() => time);
const host = new GameHost();

it('a newcomer who follows fingers, dots and gold buttons reaches stage 30 in time, and advances overnight', async () => {
  const minutes: number[] = [];
  /** Stages that each team passed by itself at night. One may stop at a boss that is too strong for it. */
  const nights: number[] = [];
  const isDone = () => minutes.length >= FEWEST && median(minutes) <= MAX_MINUTES;
  for (let place = 1; place <= MOST && !isDone(); place++) {
    // The last newcomer's night would lie in this one's future.
    time = Date.now();
    const newcomer = new Newcomer(await host.enter(), (now) => {
      time = now;
    });
    const { player } = newcomer;
    await newcomer.begin();
    minutes.push(await newcomer.play(GOAL_STAGE));
    const { record } = adventureOf(host.serverPlayer);
    time += NIGHT;
    await player.reload();
    await player.find(GAME, TIMEOUT);
    await player.waitForAnswers();
    const passed = adventureOf(host.serverPlayer).record - record;
    if (passed) await player.waitForText('闯关进度', TIMEOUT);
    await player.savePicture(`newcomer-morning-${place}`);
    nights.push(passed);
    await player.leave();
  }
  console.log({ minutes, nights });
  expect(Math.max(...nights)).toBeGreaterThan(0);
  expect(median(minutes)).toBeLessThanOrEqual(MAX_MINUTES);
});
