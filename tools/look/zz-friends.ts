import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { LanguageType } from '#core/constant/LanguageType';
import { startServer } from '#server/startServer';
import { browserOptions } from '#tests/browser/findBrowser';
import { Player } from '#tests/browser/Player';
import { devSite } from '../run/devSite';
import { makeSettings } from '../settings/settings';
declare const screens: { open(name: string): Promise<boolean>; close(name: string): void };
const [lang, size, fresh] = process.argv.slice(2);
const settings = makeSettings();
const data = mkdtempSync(join(tmpdir(), 'look-'));
const [browser, server] = await Promise.all([
  chromium.launch(browserOptions()),
  devSite(data).then((site) =>
    startServer({ settings, data, rich: true, agentCode: 'test', language: lang === 'en' ? LanguageType.English : LanguageType.Chinese, ...site }),
  ),
]);
const [width, height] = size.split('x').map(Number);
const player = await Player.visit(browser, `http://127.0.0.1:${server.port}/?lang=${lang}`, { width, height });
await player.run(() => game.setDrawing(false));
await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: 90_000 });
await player.run(() => game.setDrawing(true));
const shot = async (name: string) => {
  await player.rest();
  console.log(await player.keep(`fr-${name}-${size}-${lang}`), (await player.cramped()).join(' | '), player.errors.splice(0).join('\n'));
};
await player.run((screen) => screens.open(screen), 'FriendView');
const bar = await player.find('friendView/tabbar');
const tab = async (i: number) => {
  await player.page.mouse.click(bar.x + bar.width / 2, bar.y + (bar.height * (i + 0.45)) / 5);
  await player.page.waitForTimeout(500);
};
await shot('friends');
await tab(1); await shot('cans');
await tab(3); await shot('new');
await tab(4); await shot('asking');
await tab(2); await shot('pets');
await tab(1);
const place = await player.find('friendView/gp_can1');
await player.page.mouse.click(place.x + place.width / 2, place.y + place.height / 2);
await player.page.waitForTimeout(600);
await shot('own');
if (fresh) {
  await player.tap('friendCanInfoPanel/btn_giveup'); await player.page.waitForTimeout(500); await shot('giveup');
}
await Promise.all([browser.close(), server.close()]);
rmSync(data, { recursive: true, force: true });
process.exit(0);
