/** Takes pictures of screens, built from the current sources, and reports what is wrong with them. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { chromium } from 'playwright-core';
import { LanguageType } from '#core/constant/LanguageType';
import { startServer } from '#server/startServer';
import { browserOptions } from '#tests/browser/browserOptions';
import { Player } from '#tests/browser/Player';
import { devSite } from '../run/devSite';
import { makeSettings } from '../settings/settings';

const usage = `npm run look -- SCREEN… [options]
  SCREEN              its name, such as ItemDetailView; each gets a picture. "HangUpView,ItemDetailView" shows one over
                      the other
  --size 360x640      of the page (720x1280); may be given several times
  --lang en           the language (zh)
  --tap PATH          taps something before the picture: "itemDetailView/btn_right", or in a list's third row
                      "taskItem[3]/btn_go"; may be given several times
  --wait MS           waits before the picture`;

/** Global of the developers' build. */
declare const screens: { open(name: string): Promise<boolean>; close(name: string): void };

/** Timeout for the game's start, in milliseconds. It is long enough for a busy machine. */
const START_TIMEOUT = 90_000;

const text = { type: 'string' } as const;
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    size: { ...text, multiple: true, default: ['720x1280'] },
    lang: { ...text, default: 'zh' },
    tap: { ...text, multiple: true, default: [] },
    wait: { ...text, default: '0' },
    help: { type: 'boolean', default: false },
  },
});
if (values.help || !positionals.length) {
  console.log(usage);
  process.exit(values.help ? 0 : 2);
}

// Made first, as the pages are built with them.
const settings = makeSettings();
const language = values.lang === 'en' ? LanguageType.English : LanguageType.Chinese;
const data = mkdtempSync(join(tmpdir(), 'look-'));
const [browser, server] = await Promise.all([
  chromium.launch(browserOptions()),
  devSite(data).then((site) =>
    // Neighbours, the simulated players, get names in this language.
    startServer({ settings, data, rich: true, agentCode: 'test', language, ...site }),
  ),
]);

/** Opens screens over one another and takes their picture. Returns what is wrong with them. */
async function look(player: Player, names: string, size: string): Promise<string[]> {
  const faults: string[] = [];
  const list = names.split(',');
  try {
    for (const name of list) {
      if (!(await player.run((screen) => screens.open(screen), name))) faults.push(`"${name}" didn't open`);
    }
    await player.run(() => game.setDrawing(true));
    for (const path of values.tap) {
      await player.tap(path);
      await player.waitUntilStill();
    }
    await player.page.waitForTimeout(Number(values.wait));
    await player.waitUntilStill();
  } catch (error) {
    faults.push((error as Error).message);
  }
  const ending = values.lang === 'zh' ? '' : `-${values.lang}`;
  const picture = await player.savePicture(`look-${names.replaceAll(',', '+')}-${size}${ending}`);
  faults.push(...player.errors.splice(0).map((error) => `Error: ${error}`));
  faults.push(...(await player.overflowingTexts()).map((text) => `Larger than its box: ${text}`));
  for (const name of list.reverse()) await player.run((screen) => screens.close(screen), name);
  console.log([picture, ...faults].join('\n  '));
  return faults;
}

/** Returns whether all screens were fine. */
async function lookAtAll(size: string): Promise<boolean> {
  const [width, height] = size.split('x').map(Number);
  const address = `http://127.0.0.1:${server.port}/?lang=${values.lang}`;
  const player = await Player.visit(browser, address, { width, height });
  await player.run(() => game.setDrawing(false));
  await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: START_TIMEOUT });
  const faults: string[] = [];
  for (const names of positionals) faults.push(...(await look(player, names, size)));
  await player.leave();
  return !faults.length;
}

const results = await Promise.allSettled(values.size.map(lookAtAll));
for (const result of results) if (result.status === 'rejected') console.error(result.reason);
await Promise.all([browser.close(), server.close()]);
rmSync(data, { recursive: true, force: true });
process.exit(results.every((result) => result.status === 'fulfilled' && result.value) ? 0 : 1);
