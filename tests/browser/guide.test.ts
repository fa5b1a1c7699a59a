import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { clock } from '#framework/runtime/Clock';
import type { SettingModule } from '#module/setting/SettingModule';
import { gameServers, switches } from '#server/channel';
import { GAME, GameHost, PATIENCE } from './GameHost';
import { type Look, Newcomer } from './Newcomer';

declare const game: { SettingModule: typeof SettingModule };

/** So many looks in a row at the same thing mean that nothing goes on. */
const STUCK = 240;
const ENGLISH = 3;
const CHINESE = /[\u3400-\u9fff]/;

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

/** Plays up to a stage; whatever is new is told first, and tapped unless that answers false. */
async function play(newcomer: Newcomer, last: number, tell: (look: Look) => Promise<boolean>): Promise<void> {
  let [before, same] = ['', 0];
  for (;;) {
    const look = await newcomer.wait(3);
    const { stage, move, texts } = look;
    time = look.now;
    if (stage > last) return;
    const now = `${stage} ${move?.why}`;
    same = now === before ? same + 1 : 0;
    if (same > STUCK) throw new Error(`Stuck at "${now}": ${texts.join(' | ')}`);
    const goesOn = now === before || (await tell(look));
    before = now;
    if (!move) await newcomer.chaseMonsters();
    else if (goesOn) await newcomer.tap(move);
  }
}

/** Starts the page anew, as somebody who comes back. */
async function reload(newcomer: Newcomer): Promise<void> {
  await newcomer.player.reload();
  await newcomer.player.find(GAME, PATIENCE);
  await newcomer.begin();
}

it('leads a newcomer from the login to stage 20, in English', async () => {
  const newcomer = new Newcomer(await host.enter());
  const { player } = newcomer;
  await player.run((language) => {
    game.SettingModule.Ins.language = language;
  }, ENGLISH);
  await reload(newcomer);
  const shown = new Set<string>();
  const foreign = new Set<string>();
  await play(newcomer, 20, async ({ stage, move, texts }) => {
    for (const text of texts) if (CHINESE.test(text) && !isNamed(text)) foreign.add(text);
    if (!move || !(move.isGuided || move.why === 'story')) return true;
    const place = String(shown.add(`${stage} ${move.why}`).size).padStart(2, '0');
    await newcomer.keep(`guide-${place}`);
    return true;
  });
  expect(finished()).toEqual(expect.arrayContaining([1, 2, 3, 4, 5, 6, 7]));
  expect([...foreign]).toEqual([]);
  expect(player.errors).toEqual([]);
  await player.leave();
});

it('goes on after a reload at every step', async () => {
  const newcomer = new Newcomer(await host.enter({ width: 360, height: 640, density: 2 }));
  await newcomer.begin();
  const asked = new Set<string>();
  await play(newcomer, 14, async ({ move }) => {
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
