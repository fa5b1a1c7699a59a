/*
 * Keeps a game server and a browser running and executes JavaScript that arrives as the body of an
 * HTTP request on a local port. The code sees the members of `ctx` as plain names, and its log
 * lines and result come back as the response. `ctx` outlives a request, so one request can enter
 * the game and the next can go on with the same page.
 */
import { createServer } from 'node:http';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { startServer } from '#server/startServer';
import { beforeLogin } from '#server/game/loginInfo';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { give } from '#server/game/entities';
import * as angler from '#server/game/fishing/angler';
import * as samples from '#server/game/fishing/samples';
import { own as adventureOf } from '#server/game/adventure/state';
import { browserOptions } from '#tests/browser/findBrowser';
import { Player } from '#tests/browser/Player';
import { devSite } from '../tools/run/devSite';
import { makeSettings } from '../tools/settings/settings';
import { switches } from '#server/channel';
import { turnedOn } from '#server/game/activities/turnedOn';
const data = mkdtempSync(join(tmpdir(), 'play-'));
/**
 * `imp` resolves relative paths from this file, whoever calls it.
 */
const ctx: any = { players: {}, prepare: undefined, served: {}, angler, samples, adventureOf, give, jumpTo, turnedOn, imp: (s: string) => import(s) };
const known = new Set<number>();
// `last` follows every login, but `prepare` runs only at the first one of an id. A request has to
// set it before that player enters.
beforeLogin((player) => {
  ctx.last = player;
  if (known.has(player.id)) return;
  known.add(player.id);
  ctx.prepare?.(player);
});
if (process.env.EVENTS) for (const e of process.env.EVENTS.split(',')) turnedOn.add(e);
const [browser, server] = await Promise.all([
  chromium.launch(browserOptions()),
  devSite(data).then((site) => startServer({ settings: makeSettings(), data, rich: process.env.RICH === '1', agentCode: 'test', ...site })),
]);
switches.CloseGuide = 1;
ctx.server = server;
ctx.browser = browser;
ctx.sleep = (ms: number) => new Promise((r) => setTimeout(r, ms));
// Waits up to 90 seconds for the page to report that it has opened, and only then stores the
// player as `p`, replacing the one before.
ctx.enter = async (options: any = {}) => {
  const p = await Player.visit(browser, `http://127.0.0.1:${server.port}/?lang=${options.lang ?? 'zh'}`, options);
  await p.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: 90000 });
  ctx.p = p;
  return p;
};
ctx.shot = async (p: Player, name: string) => { await p.page.screenshot({ path: `/tmp/play/pics/${name}.png` }); };
// Names of the top views from layer 0 to 6, leaving out layers without one.
ctx.tops = (p: Player) => p.run(() => [0, 1, 2, 3, 4, 5, 6].map((l) => (game as any).UIMgr.Ins.getTopView(l)?.name).filter(Boolean).join(','));
/**
 * This constructor has no global name, so it is taken from an async function.
 */
const AsyncFunction = Object.getPrototypeOf(async () => {}).constructor;
createServer(async (req, res) => {
  let body = '';
  for await (const chunk of req) body += chunk;
  const lines: string[] = [];
  const log = (...args: unknown[]) => lines.push(args.map((a) => (typeof a === 'string' ? a : JSON.stringify(a))).join(' '));
  try {
    // `with` is forbidden in this module, which is strict, but allowed in code built by a function
    // constructor. The inner function lets the body use `return` and `await`: "return 1 + 1"
    // answers 2. Variables declared in the body end with the request, so what is needed later goes
    // on `ctx`.
    const result = await new AsyncFunction('ctx', 'log', `with (ctx) { return (async () => { ${body} })(); }`.replace(/^/, ''))(ctx, log);
    if (result !== undefined) log(result);
  } catch (error) { log('FAILED', (error as Error).stack ?? String(error)); }
  res.end(`${lines.join('\n')}\n`);
}).listen(Number(process.env.REPL ?? 7311), '127.0.0.1', () => console.log('READY', server.port));
// The data folder is removed last, when the server that uses it has closed.
process.on('SIGTERM', async () => { await browser.close(); await server.close(); rmSync(data, { recursive: true, force: true }); process.exit(0); });
