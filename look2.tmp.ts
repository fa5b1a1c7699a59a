import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { startServer } from '#server/startServer';
import { browserOptions } from '#tests/browser/findBrowser';
import { Player } from '#tests/browser/Player';
import { devSite } from './tools/run/devSite';
import { makeSettings } from './tools/settings/settings';
const settings = makeSettings();
const data = mkdtempSync(join(tmpdir(), 'look-'));
const site = await devSite(data);
const server = await startServer({ settings, data, rich: true, agentCode: 'test', language: 3 as never, ...site });
const browser = await chromium.launch(browserOptions());
for (const [w,h] of [[720,1280],[360,640]]) {
  const player = await Player.visit(browser, `http://127.0.0.1:${server.port}/?lang=en&open=GMView`, { width: w, height: h });
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: 90000 });
  for (const tab of ['Debug','Battle','Letters','Ways']) {
    const t = (await player.texts()).find(x=>x.text===tab)!;
    await player.page.mouse.click(t.x+t.width/2,t.y+t.height/2);
    await player.page.waitForTimeout(800);
    await player.keep(`gm-en-${tab}-${w}`);
    console.log(tab, w, await player.cramped());
  }
  console.log(player.errors);
  await player.leave();
  for (const scene of ['BattleAIDebug','BattleDebug']) {
    const p = await Player.visit(browser, `http://127.0.0.1:${server.port}/?lang=en&scene=${scene}`, { width: w, height: h });
    await p.find('controls', 60000);
    await p.page.waitForTimeout(1500);
    if (scene==='BattleDebug') {
       await p.tap('btn_play'); await p.page.waitForTimeout(3500);
    }
    await p.keep(`gm-en-${scene}-${w}`);
    console.log(scene, w, await p.cramped(), p.errors);
    await p.leave();
  }
}
await browser.close(); await server.close(); rmSync(data,{recursive:true,force:true}); process.exit(0);
