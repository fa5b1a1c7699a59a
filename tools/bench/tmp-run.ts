import { chromium } from 'playwright-core';
import { browserOptions } from '#tests/browser/findBrowser';
import { benchHeroes } from '/work/main/tools/bench/heroes';

const b = await chromium.launch(browserOptions());
try {
  console.log(await benchHeroes(b));
} catch (e) {
  console.error(e);
}
await b.close();
process.exit();
