import { afterAll, beforeAll, expect, it } from 'vitest';
import { switches } from '#server/channel';
import { atLogin } from '#server/game/loginInfo';
import type { Player as Role } from '#server/game/Player';
import { GameHost } from './GameHost';
import { Newcomer } from './Newcomer';

/** The lessons up to the first call for a friend. */
const FIRST_LESSONS = [1, 2, 3, 4, 5];
/** So many looks in a row at the same thing mean that nothing goes on. */
const PATIENCE = 40;

let host: GameHost;
let role: Role;

beforeAll(async () => {
  switches.CloseGuide = 0;
  atLogin((who) => {
    role = who;
    return {};
  });
  host = await GameHost.start();
});
afterAll(() => host.close());

const finished = () => Object.keys((role.role.parts.LoginGame as { flows: object }).flows).map(Number);

it('leads a newcomer through the first lessons', async () => {
  const newcomer = new Newcomer(await host.enter());
  await newcomer.begin();
  const seen = new Set<string>();
  let last = '';
  for (let same = 0; !FIRST_LESSONS.every((lesson) => finished().includes(lesson)); same++) {
    const { stage, move, texts } = await newcomer.wait(5);
    const now = `${stage} ${move?.why}`;
    if (now !== last) same = 0;
    last = now;
    if (same > PATIENCE) throw new Error(`Stuck at "${now}": ${texts.join(' | ')}`);
    if (!move) continue;
    if ((move.isGuided || move.why === 'story') && !seen.has(now)) {
      seen.add(now);
      await newcomer.keep(`guide-${String(seen.size).padStart(2, '0')}`);
    }
    await newcomer.tap(move);
  }
  expect(newcomer.player.errors).toEqual([]);
  await newcomer.player.leave();
});
