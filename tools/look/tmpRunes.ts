import { chromium } from 'playwright-core';
import { browserOptions } from '#tests/browser/findBrowser';
import { Player } from '#tests/browser/Player';
declare const screens: { open(name: string): Promise<boolean> };
const [size, lang] = process.argv.slice(2);
const browser = await chromium.launch(browserOptions());
const [width, height] = size.split('x').map(Number);
const player = await Player.visit(browser, `http://127.0.0.1:9123/?lang=${lang}`, { width, height });
await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: 90000 });
await player.run(() => screens.open('HeroQuickTrainView'));
const bar = await player.find('heroTrainPanel/tabbar');
console.log(bar);
for (let i = 0; i < 8 && !(await player.see('heroTrainPanel/heroRuneSubView'))?.shown; i++) {
  await player.page.mouse.click(bar.x + bar.width * 0.88, bar.y + bar.height / 2, { delay: 60 });
  await player.page.waitForTimeout(1000);
}
await player.page.waitForTimeout(1000);
console.log(await player.keep(`tmp-runes-${size}-${lang}`));
console.log(await player.cramped(), player.errors);
await browser.close();
process.exit(0);
