import { beforeAll, expect, it } from 'vitest';
import { GAME, GameHost } from './GameHost';
import { LossyLine } from './LossyLine';
import { Player } from './Player';

/** Number of visits. Each of them loses another fifth of the requests. */
const VISITS = 5;
const TIMEOUT = 60_000;

const host = new GameHost();
/** All paths that a first visit requests. */
let requested: string[];

/** Taps the buttons that lead on until the player is in the game. */
async function enterByTapping(address: string, opened?: Player): Promise<Player> {
  const player = opened ?? (await Player.open(address, { waits: false, draws: false }));
  const { page } = player;
  const end = Date.now() + TIMEOUT;
  while (Date.now() < end) {
    const lost = page.locator('#sign.lost');
    if (await lost.isVisible().catch(() => false)) await lost.click();
    const place = await page
      .evaluate((inGame) => {
        const see = (path: string) => {
          const seen = (globalThis as { game?: typeof game }).game?.see(path);
          return seen?.shown ? { x: seen.x + seen.width / 2, y: seen.y + seen.height / 2 } : undefined;
        };
        if (see(inGame)) return 'inGame' as const;
        return see('notice_board/btn_sure') ?? see('loginView/tipText');
      }, GAME)
      .catch(() => undefined);
    if (place === 'inGame') return player;
    if (place) await page.mouse.click(place.x, place.y);
    await page.waitForTimeout(300);
  }
  await player.savePicture('first-visit-stuck');
  throw new Error('The player never got into the game');
}

/** Closes the page without checking its errors, which the lost requests have caused. */
async function leave(player: Player): Promise<void> {
  player.errors.length = 0;
  await player.leave();
}

it.each(['LoginView', 'NoticeBoardPanel', 'HangUpView'])(
  'when the code of %s can’t be loaded, the page says so, and a tap starts again',
  async (name) => {
    const line = await LossyLine.open(host.server.port);
    line.cut = new RegExp(`/${name}-`);
    const player = await Player.open(line.address, { draws: false });
    const agreement = player.tap('notice_board/btn_sure', TIMEOUT).catch(() => {});
    await player.page.waitForSelector('#sign.lost', { timeout: TIMEOUT });
    line.cut = undefined;
    await player.page.click('#sign.lost');
    await agreement;
    await enterByTapping(line.address, player);
    await leave(player);
    line.close();
  },
);

it('a returning player gets the present lists of files, also from a host that says nothing about caching', async () => {
  const line = await LossyLine.open(host.server.port);
  line.hidesCaching = true;
  const player = await enterByTapping(line.address);
  const lists = [...line.requested].filter((path) => /\/(files|index|version)\.json$/.test(path));
  expect(lists).toHaveLength(3);
  line.requested.clear();
  await player.page.goto(line.address);
  await enterByTapping(line.address, player);
  expect([...line.requested].filter((path) => path.endsWith('.json'))).toEqual(lists);
  await leave(player);
  line.close();
});

async function visit(lost: readonly string[]): Promise<LossyLine> {
  const line = await LossyLine.open(host.server.port);
  line.lose(lost);
  const player = await enterByTapping(line.address);
  await leave(player);
  line.close();
  return line;
}

beforeAll(async () => {
  // Without the page itself, the browser would show an error page of its own.
  requested = [...(await visit([])).requested].filter((path) => path !== '/');
});

it.each(Array.from({ length: VISITS }, (_, i) => i))(
  'a newcomer gets into the game when a part of the requests is lost once (%i)',
  async (part) => {
    expect(requested.length).toBeGreaterThan(20);
    await visit(requested.filter((_, i) => i % VISITS === part));
  },
);

it('all scripts that a screen and its prefab need load at the same time, not one after another', async () => {
  const player = await host.join();
  // The first picture loads the decoders, which no screen asks for again.
  const hasDecoders = () =>
    performance.getEntriesByType('resource').some(({ name }) => /webDecoders/.test(name));
  await player.page.waitForFunction(hasDecoders, undefined, { timeout: TIMEOUT });
  // While the game's time stands still, it loads nothing else.
  await player.setPace(0);
  const scripts = await player.page.evaluateHandle(async () => {
    const { fetch } = globalThis;
    const requested: string[] = [];
    let answer = () => {};
    const answers = new Promise<void>((done) => {
      answer = done;
    });
    globalThis.fetch = async (url, options) => {
      if (String(url).endsWith('.js')) {
        requested.push(String(url));
        await answers;
      }
      return fetch(url, options);
    };
    game.UIMgr?.Ins.open('HeroMainView', 1);
    await new Promise((done) => setTimeout(done));
    const atOnce = [...requested];
    answer();
    return { requested, atOnce };
  });
  await player.find('heroMainView');
  const { requested, atOnce } = await scripts.jsonValue();
  expect(atOnce).not.toEqual([]);
  expect(requested).toEqual(atOnce);
});
