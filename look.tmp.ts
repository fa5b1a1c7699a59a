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
const server = await startServer({ settings, data, rich: true, agentCode: 'test', ...site });
const browser = await chromium.launch(browserOptions());
const [w,h,lang] = [Number(process.argv[2]??720), Number(process.argv[3]??1280), process.argv[4]??'zh'];
for (const scene of (process.argv[5]??'BattleAIDebug,BattleDebug').split(',')) {
  const player = await Player.visit(browser, `http://127.0.0.1:${server.port}/?scene=${scene}&lang=${lang}`, { width: w, height: h });
  try {
  await player.find('controls', 60000);
  await player.page.waitForTimeout(3000);
  if (scene==='BattleDebug') { await player.tap('btn_play'); await player.page.waitForTimeout(700); }
  await player.keep(`scene-${scene}-1-${w}-${lang}`);
  await player.page.waitForTimeout(5000);
  await player.keep(`scene-${scene}-2-${w}-${lang}`);
  console.log(scene, await player.cramped(), player.errors, (await player.texts()).filter(t=>/log_label/.test(t.name)).map(t=>t.text));
  } catch (e) { console.log(scene, e, player.errors); await player.keep(`scene-${scene}-x`); }
}
await browser.close(); await server.close(); rmSync(data,{recursive:true,force:true}); process.exit(0);
