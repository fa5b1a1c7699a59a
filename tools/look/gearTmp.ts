/** Pictures of the tackle's panels in several states. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { LanguageType } from '#core/constant/LanguageType';
import { switches } from '#server/channel';
import { own as adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { type Angler, own, pieceOf } from '#server/game/fishing/angler';
import { fishSome } from '#server/game/fishing/samples';
import { beforeLogin } from '#server/game/loginInfo';
import type { Player as ServerPlayer } from '#server/game/Player';
import { startServer } from '#server/startServer';
import { browserOptions } from '#tests/browser/findBrowser';
import { Player } from '#tests/browser/Player';
import { devSite } from '../run/devSite';
import { makeSettings } from '../settings/settings';

declare const screens: { open(name: string): Promise<boolean>; close(name: string): void };

const lang = process.argv[2] ?? 'zh';
const size = process.argv[3] ?? '720x1280';
const only = process.argv.slice(4);
switches.CloseGuide = 1;
const settings = makeSettings();
const data = mkdtempSync(join(tmpdir(), 'look-'));
const [browser, server] = await Promise.all([
  chromium.launch(browserOptions()),
  devSite(data).then((site) =>
    startServer({
      settings, data, rich: false, agentCode: 'test',
      language: lang === 'en' ? LanguageType.English : LanguageType.Chinese, ...site,
    }),
  ),
]);
type Shot = [name: string, view: string, taps: string[], arg?: number];
const states: Record<string, [(player: ServerPlayer, angler: Angler) => void, Shot[]]> = {
  new: [
    () => {},
    [
      ['level', 'FishingLevelView', []],
      ['gear', 'FishingEquipUpgradeView', []],
      ['refine', 'FishingEquipUpgradeView', ['fishingEquipUpgradeView/tabbar/tabItem2']],
      ['ground', 'FishingGroundView', []],
      ['book', 'FishingHandBookDetailView', []],
      ['bait', 'FishingBaitView', []],
    ],
  ],
  gate: [
    (player, angler) => {
      fishSome(player, 250);
      Object.assign(angler, { level: 10, exp: 300, landed: 73, coins: 510, ground: 1 });
      angler.active.push(101);
      Object.assign(pieceOf(angler, 1), { level: 5, hasRecord: true, refined: [12, 5054], offered: [13, 5055, 22, 33] });
      give(player, [[3, 30000020, 14], [3, 30000229, 3], [3, 30000227, 12], [1, 21, 12800]]);
    },
    [
      ['level', 'FishingLevelView', []],
      ['gear', 'FishingEquipUpgradeView', []],
      ['refine', 'FishingEquipUpgradeView', ['fishingEquipUpgradeView/tabbar/tabItem2']],
      ['ground', 'FishingGroundView', []],
      ['book', 'FishingHandBookDetailView', []],
      ['chapters', 'FishingHandBookDetailView', ['fishingHandBookDetailView/btn_list']],
    ],
  ],
  top: [
    (_player, angler) => {
      Object.assign(angler, { level: 50, exp: 900 });
      Object.assign(pieceOf(angler, 1), { level: 20, refined: [12, 23, 34, 5055, 5066] , offered: [] });
    },
    [
      ['level', 'FishingLevelView', []],
      ['gear', 'FishingEquipUpgradeView', []],
      ['refine', 'FishingEquipUpgradeView', ['fishingEquipUpgradeView/tabbar/tabItem2']],
    ],
  ],
  task: [
    (_player, angler) => {
      Object.assign(angler, { level: 10, exp: 20, landed: 13, coins: 510 });
      Object.assign(pieceOf(angler, 1), { level: 5 });
    },
    [
      ['level', 'FishingLevelView', []],
      ['gear', 'FishingEquipUpgradeView', []],
    ],
  ],
};
let prepare: ((player: ServerPlayer, angler: Angler) => void) | undefined;
const known = new Set<number>();
beforeLogin((player) => {
  if (known.has(player.id)) return;
  known.add(player.id);
  Object.assign(adventureOf(player), { section: 302, record: 301, claimed: 301 });
  prepare?.(player, own(player));
});
const [width, height] = size.split('x').map(Number);
for (const [state, [make, shots]] of Object.entries(states)) {
  if (only.length && !only.includes(state)) continue;
  prepare = make;
  const player = await Player.visit(browser, `http://127.0.0.1:${server.port}/?lang=${lang}`, { width, height });
  await player.run(() => game.setDrawing(false));
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: 90_000 });
  for (const [name, view, taps] of shots) {
    if (!(await player.run((screen) => screens.open(screen), view))) console.log(`${view} never came`);
    await player.run(() => game.setDrawing(true));
    try {
      for (const path of taps) {
        if (path.includes('tabItem')) {
          const tab = (await player.texts()).filter(({ text }) => ['洗练', 'Refine'].includes(text))[0];
          await player.page.mouse.click(tab.x + tab.width / 2, tab.y + tab.height / 2, { delay: 40 });
        } else await player.tap(path);
      }
      await player.page.waitForTimeout(name === 'ground' ? 1200 : 300);
      await player.rest();
    } catch (error) {
      console.log((error as Error).message);
    }
    await player.keep(`gear-${state}-${name}-${size}${lang === 'zh' ? '' : '-en'}`);
    for (const error of player.errors.splice(0)) console.log(state, name, 'Error:', error);
    for (const cramped of await player.cramped()) console.log(state, name, 'Cramped:', cramped);
    await player.run((screen) => screens.close(screen), view);
    await player.page.waitForTimeout(200);
  }
  await player.leave();
}
await Promise.all([browser.close(), server.close()]);
rmSync(data, { recursive: true, force: true });
process.exit(0);
