import { afterAll, beforeAll, expect, it } from 'vitest';
import { GAME, GameHost } from './GameHost';
import { LossyLine } from './LossyLine';
import { Player } from './Player';

/** Each visit loses every so many-th request. */
const VISITS = 5;
const PATIENCE = 60_000;

let host: GameHost;
/** Every path that a first visit asks for. */
let asked: string[];

/** Taps what a person would tap, until the game is there. */
async function enterByTapping(address: string, there?: Player): Promise<Player> {
  const player = there ?? (await Player.open(address, { waits: false }));
  const { page } = player;
  const end = Date.now() + PATIENCE;
  while (Date.now() < end) {
    const lost = page.locator('#sign.lost');
    if (await lost.isVisible().catch(() => false)) await lost.click();
    const place = await page
      .evaluate((inGame) => {
        const see = (path: string) => {
          const seen = (globalThis as { game?: typeof game }).game?.see(path);
          return seen?.shown ? { x: seen.x + seen.width / 2, y: seen.y + seen.height / 2 } : undefined;
        };
        if (see(inGame)) return 'there' as const;
        return see('notice_board/btn_sure') ?? see('loginView/tipText');
      }, GAME)
      .catch(() => undefined);
    if (place === 'there') return player;
    if (place) await page.mouse.click(place.x, place.y);
    await page.waitForTimeout(300);
  }
  await player.keep('first-visit-stuck');
  throw new Error('The player never got into the game');
}

/** What is lost on purpose makes the page complain. */
async function leave(player: Player): Promise<void> {
  player.errors.length = 0;
  await player.leave();
}

it.each(['LoginView', 'NoticeBoardPanel', 'HangUpView'])(
  'when %s never comes, the page says so, and a tap begins anew',
  async (name) => {
    const line = await LossyLine.open(host.server.port);
    line.cut = new RegExp(`/${name}-`);
    const player = await Player.open(line.address);
    const agree = player.tap('notice_board/btn_sure', PATIENCE).catch(() => {});
    await player.page.waitForSelector('#sign.lost', { timeout: PATIENCE });
    line.cut = undefined;
    await player.page.click('#sign.lost');
    await agree;
    await enterByTapping(line.address, player);
    await leave(player);
    line.close();
  },
);

async function visit(lost: readonly string[]): Promise<LossyLine> {
  const line = await LossyLine.open(host.server.port);
  line.lose(lost);
  const player = await enterByTapping(line.address);
  await leave(player);
  line.close();
  return line;
}

beforeAll(async () => {
  host = await GameHost.start();
  // Without its page a browser shows one of its own.
  asked = [...(await visit([])).asked].filter((path) => path !== '/');
});
afterAll(() => host.close());

it.each(Array.from({ length: VISITS }, (_, i) => i))(
  'a newcomer gets into the game when a part of his requests is lost once (%i)',
  async (part) => {
    expect(asked.length).toBeGreaterThan(20);
    await visit(asked.filter((_, i) => i % VISITS === part));
  },
);
