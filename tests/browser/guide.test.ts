import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type { SettingModule } from '#module/setting/SettingModule';
import { clock } from '#runtime/Clock';
import { gameServers, switches } from '#server/channel';
import { adventureOf } from '#server/game/adventure/state';
import { GAME, GameHost, PATIENCE } from './GameHost';
import { Newcomer } from './Newcomer';

declare const game: { SettingModule: typeof SettingModule };

const ENGLISH = 3;
const NIGHT = 9 * 3600 * 1000;
const CHINESE = /[\u3400-\u9fff]/;
/** Neighbours are named in the news, by links to their cards. */
const LINKED = /<on click="onLinkJump".*?<\/on>/g;

let host: GameHost;
/** The server's time: it passes as quickly as the page's. */
let time = Date.now();

beforeAll(async () => {
  switches.CloseGuide = 0;
  vi.spyOn(clock, 'now').mockImplementation(() => time);
  host = await GameHost.start(undefined, false, 'test');
});
afterAll(() => host.close());

const finished = () => Object.keys((host.served.role.parts.LoginGame as { flows: object }).flows).map(Number);

/** Players and game servers keep their names in every language. A story writes them letter by letter. */
const isNamed = (text: string) =>
  [host.served.role.name, ...gameServers.map(({ name }) => name)].some(
    (name) => text.includes(name) || name.startsWith(text),
  );

const follow = (now: number) => {
  time = now;
};

/** Starts the page anew, as somebody who comes back. */
async function reload(newcomer: Newcomer): Promise<void> {
  await newcomer.player.reload();
  await newcomer.player.find(GAME, PATIENCE);
  await newcomer.begin();
}

it('leads a newcomer from the login to stage 20, in English, and greets him in the morning', async () => {
  const newcomer = new Newcomer(await host.enter(), follow);
  const { player } = newcomer;
  await player.run((language) => {
    game.SettingModule.Ins.language = language;
  }, ENGLISH);
  await reload(newcomer);
  const shown = new Set<string>();
  const foreign = new Set<string>();
  await newcomer.play(20, async ({ stage, move, texts }) => {
    for (const text of texts) if (CHINESE.test(text.replace(LINKED, '')) && !isNamed(text)) foreign.add(text);
    if (!move || !(move.isGuided || move.why === 'story')) return true;
    const place = String(shown.add(`${stage} ${move.why}`).size).padStart(2, '0');
    await newcomer.keep(`guide-${place}`);
    return true;
  });
  expect(finished()).toEqual(expect.arrayContaining([1, 2, 3, 4, 5, 6, 7]));
  expect([...foreign]).toEqual([]);
  const { record } = adventureOf(host.served);
  time += NIGHT;
  await player.reload();
  await player.read('Stages passed', PATIENCE);
  expect(adventureOf(host.served).record).toBeGreaterThan(record);
  await player.leave();
});

it('goes on after a reload at every step', async () => {
  const newcomer = new Newcomer(await host.enter({ width: 360, height: 640, density: 2 }), follow);
  await newcomer.begin();
  const asked = new Set<string>();
  await newcomer.play(14, async ({ move }) => {
    if (!move?.isGuided || asked.has(move.why)) return true;
    asked.add(move.why);
    const done = finished();
    await reload(newcomer);
    expect(finished()).toEqual(done);
    return false;
  });
  expect(finished()).toEqual(expect.arrayContaining([1, 2, 3, 4, 5, 6]));
  await newcomer.player.leave();
});
