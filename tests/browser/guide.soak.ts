import { afterAll, beforeAll, expect, it } from 'vitest';
import { switches } from '#server/channel';
import { atLogin } from '#server/game/loginInfo';
import type { Player as Role } from '#server/game/Player';
import { GameHost } from './GameHost';
import { Newcomer } from './Newcomer';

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

function lend(level: number): void {
  const { heroes } = role.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = Math.max(hero.level, level);
}

it('a newcomer is led through the first minutes, and never gets stuck', async () => {
  const newcomer = new Newcomer(await host.enter());
  await newcomer.begin();
  const start = Date.now();
  let last = '';
  let same = 0;
  let pictures = 0;
  while (Date.now() - start < 170_000) {
    const { stage, move, texts } = await newcomer.wait(5);
    const entry = `${stage} ${move?.why}`;
    if (entry !== last) {
      console.log(
        Math.round((Date.now() - start) / 1000),
        entry,
        Math.round(move?.x ?? 0),
        Math.round(move?.y ?? 0),
        finished().join(),
      );
      if (move && /story|[^a-z/]/.test(move.why) && pictures++ < 60)
        await newcomer.keep(`guide-${String(pictures).padStart(2, '0')}`);
      same = 0;
    } else if (same++ > 60) {
      await newcomer.keep('guide-stuck');
      console.log('stuck', texts.join('|'));
      break;
    }
    last = entry;
    if (finished().includes(2)) lend(40);
    if (move) await newcomer.tap(move);
    if (stage > 20) break;
  }
  console.log(newcomer.player.errors.slice(0, 10));
  expect(finished().length).toBeGreaterThan(7);
});
