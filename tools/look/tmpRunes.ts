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
const slot1 = () => player.run(() => {
  const g = game as never as { RuneModule: any; HeroModule: any };
  return g.RuneModule.Ins.runeList.filter((r: any) => r.pos === 1).map((r: any) => [r.heroUuid, Number(r.code)]);
});
console.log(await slot1());
for (const name of process.argv.slice(4)) {
  if (name.startsWith('+')) {
    const { x, width } = await player.find('runeSelectView/btn');
    const rows = (await player.texts()).filter(({ text }) => text === name);
    console.log(rows, x);
    const row = rows.at(-1)!;
    await player.page.mouse.click(x + width / 2, row.y + row.height / 2, { delay: 60 });
  } else await player.tap(name);
  await player.page.waitForTimeout(1500);
  console.log(name, await player.keep(`tmp-runes-${name.replaceAll('/', '_')}`));
}
console.log(await slot1());
await browser.close();
process.exit(0);
