import { expect, it, vi } from 'vitest';
import { clock } from '#runtime/Clock';
import { switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { Newcomer } from './Newcomer';

/** Number of newcomers. The median counts, as some have more luck than others. */
const NEWCOMERS = 5;
const GOAL_STAGE = 30;
/** Most newcomers need about half an hour. */
const MAX_MINUTES = 40;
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
  /** Stages that each team passed by itself at night. A quarter of them stand before a boss that is too strong. */
  const nights: number[] = [];
  for (let place = 1; place <= NEWCOMERS; place++) {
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
  expect(nights.filter((passed) => passed > 0).length).toBeGreaterThan(1);
  expect(median(minutes)).toBeLessThanOrEqual(MAX_MINUTES);
});
