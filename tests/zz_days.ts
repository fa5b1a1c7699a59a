/*
 * Visits the game in a browser as it looks on chosen days after an account's creation, prints
 * which views and activities appear, and saves screenshots. The server runs in this process, so
 * the clock and the login hook set here act on it directly. Each visit first moves the clock and
 * sets `born` and `stage`, which the hook then applies to the player who logs in. Environment
 * variables choose the days, window sizes, language and pictures.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { LanguageType } from '#core/constant/LanguageType';
import { clock } from '#framework/runtime/Clock';
import { startServer } from '#server/startServer';
import { beforeLogin } from '#server/game/loginInfo';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { give } from '#server/game/entities';
import { diamonds } from '#tables/game/codes';
import { browserOptions } from '#tests/browser/findBrowser';
import { Player } from '#tests/browser/Player';
import { devSite } from '../tools/run/devSite';
import { makeSettings } from '../tools/settings/settings';
declare const game: any;
const lang = process.env.GLANG ?? 'zh';
const sizes = (process.env.SIZES ?? '720x1280').split(',');
const days = (process.env.DAYS ?? '1,2,4,8,12,17,22,26,33').split(',').map(Number);
const shots = (process.env.SHOTS ?? 'home,1,2').split(',');
// Born on a Wednesday of the first week of twelve.
const BORN = Date.UTC(2026, 1, 4, 2) / 1000 + Number(process.env.SHIFT ?? 0) * 86400;
const DAY = 86400;
/**
 * Stage assumed to be reached by a day: 69 on day 1, 130 on day 8, and 100 + 4 * 12 = 148 on day
 * 12. The loop adds one to it.
 */
const stageOn = (day: number) => (day <= 1 ? 69 : day <= 2 ? 80 : day <= 4 ? 100 : day <= 8 ? 130 : 100 + 4 * day);
const data = mkdtempSync(join(tmpdir(), 'days-'));
/**
 * Read by the login hook, so both must be set before a player visits.
 */
let born = 0, stage = 1;
const known = new Set<number>();
beforeLogin((player) => {
  // Only the first login of an id is prepared. A later one would otherwise throw the player back
  // to the starting stage and give the diamonds again.
  if (known.has(player.id)) return;
  known.add(player.id);
  player.role.createDt = born;
  jumpTo(player, stage, 1);
  give(player, [diamonds(800)]);
});
const [browser, server] = await Promise.all([
  chromium.launch(browserOptions()),
  devSite(data).then((site) => startServer({ settings: makeSettings(), data, agentCode: 'test', language: lang === 'en' ? LanguageType.English : LanguageType.Chinese, ...site })),
]);
clock.takeOver(BORN * 1000);
// Moves the clock on by 50 ms every 50 ms, so game time passes at about the normal pace from
// wherever it was set.
setInterval(() => void clock.advance(50), 50);
const address = `http://127.0.0.1:${server.port}/?lang=${lang}`;
for (const size of sizes) for (const day of days) {
  const [width, height] = size.split('x').map(Number);
  // `BORN` counts seconds and the clock takes milliseconds. Day 1 is eight hours after the
  // creation, day 2 is 32 hours after it. With a second size, the clock goes back to the first
  // day.
  clock.takeOver((BORN + (day - 1) * DAY + 8 * 3600) * 1000);
  born = BORN; stage = stageOn(day) + 1;
  const player = await Player.visit(browser, address, { width, height });
  try {
    await player.run(() => game.setDrawing(false));
    await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: 90000 });
    await player.page.waitForTimeout(4000);
    const tops = await player.run(() => [0, 2, 3, 5].map((l) => game.UIMgr.Ins.getTopView(l)?.name));
    const name = (what: string) => `days-${String(day).padStart(2, '0')}-${what}-${size}-${lang}`;
    const told: string[] = [];
    // Drawing is on only while a picture is taken. Complaints about cramped texts are gathered in
    // `told` and printed at the end of the visit.
    const shoot = async (what: string) => {
      await player.run(() => game.setDrawing(true));
      await player.page.waitForTimeout(400);
      await player.rest();
      await player.keep(name(what));
      told.push(...(await player.cramped()).map((c) => `${what} cramped: ${c}`));
      await player.run(() => game.setDrawing(false));
    };
    console.log(`day ${day} ${size}: opened by itself: ${tops}`);
    if (shots.includes('self')) await shoot('self');
    await player.run(() => { game.UIMgr.Ins.closeByLayerType(0); });
    await player.page.waitForTimeout(1200);
    console.log('  then', await player.run(() => [0, 2, 3, 5].map((l) => game.UIMgr.Ins.getTopView(l)?.name)).then(String));
    // Closes layer 0 once more, for views that came up after the first closing, before the home
    // screen is taken.
    await player.run(() => { game.UIMgr.Ins.closeByLayerType(0); });
    if (shots.includes('home')) await shoot('home');
    for (const entrance of [1, 2, 4, 6, 7, 8]) {
      // Runs inside the page, so it returns plain pairs of id and title, in order of priority and
      // then id.
      const list = await player.run((e: any) => game.ActivityModule.Ins.getActivityImgByEntrance(e).sort((a: any, b: any) => a.priority - b.priority || a.id - b.id).map((i: any) => [i.id, i.des_title?.[0] ?? i.des_title]), entrance);
      if (!list.length) continue;
      console.log('  entrance', entrance, list.map(([id, t]: any) => `${id} ${t}`).join(' | '));
      // A number in SHOTS takes just the first activity of that entrance, while "pages" takes
      // every activity of all the entrances listed here.
      if (!shots.includes(String(entrance)) && !shots.includes('pages')) continue;
      for (const [i, [id]] of (list as any[]).entries()) {
        if (i && !shots.includes('pages')) break;
        await player.run((c: any) => game.ActivityModule.Ins.openViewByCode(c), id);
        await player.page.waitForTimeout(900);
        await shoot(`e${entrance}${i ? `-${id}` : ''}`);
        await player.run(() => { game.UIMgr.Ins.closeByLayerType(0); });
      }
    }
    // `splice` empties the player's list while copying it.
    if (player.errors.length) told.push(...player.errors.splice(0));
    for (const t of told) console.log('   !', t);
  } catch (error) { console.log('FAILED', day, (error as Error).message, player.errors); await player.keep(`days-failed-${day}`); }
  // Errors of a visit are caught above, so the player leaves in either case and the next day still
  // runs.
  await player.leave();
}
await Promise.all([browser.close(), server.close()]);
rmSync(data, { recursive: true, force: true });
// The interval that drives the clock would keep the process alive.
process.exit(0);
