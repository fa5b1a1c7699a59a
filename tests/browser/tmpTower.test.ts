import { afterAll, beforeAll, it } from 'vitest';
import { GameHost, PATIENCE } from './GameHost';
let host: GameHost;
beforeAll(async () => { host = await GameHost.start(undefined, true); });
afterAll(() => host.close());
it('debug', async () => {
  const player = await host.join();
  await player.run(() => (game as any).UIMgr.Ins.open('ChampionView', 1));
  await player.find('championView/challengeBtn', PATIENCE);
  await player.page.waitForTimeout(500);
  console.log(await player.run(() => {
    const e = (game as any).engine;
    const d = e.touches ?? e.input ?? e.touchDispatcher;
    const out: string[] = [Object.keys(e).join()];
    for (const y of [160, 600, 900, 1000]) { let n = d?.ownerAt?.({ x: 0, y: y - 640 }); const p = []; while (n) { p.push(n.name); n = n.parent; } out.push(y + ': ' + p.join('<')); }
    return out;
  }));
  await player.tap('championView/challengeBtn');
  await player.page.waitForTimeout(1000);
  await player.keep('tmp');
  console.log(player.errors);
});
