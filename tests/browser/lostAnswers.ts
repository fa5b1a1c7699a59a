import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import { clock } from '#framework/runtime/Clock';
import { allViewRefs } from '#framework/view/viewRef';
import * as loginViews from '#module/login/views';
import * as netViews from '#module/net/views';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import { beforeLogin } from '#server/game/loginInfo';
import { type Fault, Faults } from '#server/socket/Faults';
import { startServer } from '#server/startServer';
import { dice } from '#tests/unit/server/dice';
import { devSite } from '../../tools/run/devSite';
import { readSettings } from '../../tools/settings/settings';
import { offerTaps, type Taps } from './offerTaps';
import { Player } from './Player';
import { differences, stocksOf } from './stocks';

import.meta.glob('/src/module/*/views.ts', { eager: true });

declare const game: { taps: Taps } & Record<string, any>;

const PATIENCE = 60_000;

export async function tapWhileAnswersAreLost(rates: Partial<Record<Fault, number>>, seed: number) {
  const data = await mkdtemp(join(tmpdir(), 'lost-'));
  const site = await devSite(data);
  const faults = new Faults({}, dice(seed));
  faults.sparesNews = true;
  const options = { settings: readSettings(), data, rich: true, agentCode: 'test', faults, random: dice(seed), log: process.env.LOG ? console.log : undefined };
  const server = await startServer({ ...options, ...site });
  beforeLogin(({ world }) => { setTimeout(() => { world.isRich = false; }); });
  const enter = async (storage?: any) => {
    const player = await Player.visit(await Player.browser(), `http://127.0.0.1:${server.port}/`, { storage, prepare: async (p: any) => { if (storage) return; await p.exposeFunction('turnServer', (ms: number) => clock.advance(ms)); } });
    await player.run(() => game.setDrawing(false));
    await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: PATIENCE });
    return player;
  };
  const player = await enter();
  let lines = 0;
  player.page.on('websocket', () => { lines++; });
  const outside = [...Object.keys(loginViews), ...Object.keys(netViews), 'HotUpdateView', 'BattleLab'];
  await player.run(() => {
    const nothing = () => {};
    game.GameMgr.Ins.restart = nothing;
    Object.assign(game.SDKMgr.Ins.sdk, { restart: nothing, exitGame: nothing });
    // What developers look at brings nothing.
    const battles = game.BattleModule.Ins;
    const { addNewBattle } = battles;
    battles.addNewBattle = (record: any) => {
      if (/^sample/.test(record.battleInfo.uuid)) record.clientReward = undefined;
      addNewBattle.call(battles, record);
    };
  });
  clock.takeOver();
  await player.run((now: number) => game.clock.takeOver(now), clock.now());
  if (process.env.COUNT) await player.run(() => {
    const S = game.SocketMgr.Ins; const send = S.send; const c: any = (game as any).sent = {};
    S.send = function (m: number, cmd: number, ...r: any[]) { const n = S.getModuleName(m).replace(/Proxy.*/, '') + '.' + S.getCmdName(m, cmd).replace(/\(.*/, ''); c[n] = (c[n] ?? 0) + 1; return send.call(S, m, cmd, ...r); };
  });
  if (process.env.TRACE) await player.run((code) => {
    const g = game as any; const S = g.SocketMgr.Ins; g.trace = [];
    const say = (x: string) => g.trace.push((g.clock.now() % 1e7) + ' ' + x);
    const name = (m: number, c: number) => S.getModuleName(m).replace(/Proxy.*/, '') + '.' + S.getCmdName(m, c).replace(/\(.*/, '');
    const pre = S.prepare; S.prepare = function (m: number, c: number, ...r: any[]) { say('> ' + name(m, c) + ' ' + JSON.stringify(r[0] ?? '').slice(0, 80)); return pre.call(S, m, c, ...r); };
    const h = S.handle; S.handle = function (f: any) { say('< ' + name(f.module, f.cmd) + (S.pendingOf(f) || !f.ssid ? '' : ' LATE')); return h.call(S, f); };
    const cl = S.close; S.close = function (...r: any[]) { say('=== close ' + String(new Error().stack).split('\n').slice(2, 12).map((l) => l.trim().split(' ')[1]).join(' < ')); return cl.call(S, ...r); };
    const oc = S.onClosed; S.onClosed = function (...r: any[]) { say('=== onClosed ' + r[0]?.code + ' ' + r[0]?.reason); return oc.call(S, ...r); };
    const c = S.connect; S.connect = function (...r: any[]) { say('=== connect'); return c.call(S, ...r); };
    g.BagModule.Ins.addItemListen(code, (_: unknown, [, n]: any) => say('ITEM ' + n + ' now ' + g.BagModule.Ins.getItemNumByID(code) + (n > 0 ? String(new Error().stack).split('\n').slice(5, 17).map((l) => l.trim().split(' ')[1]).join(' < ') : '')));
    g.WalletModule.Ins.addListener(1, () => say('WALLET ' + g.WalletModule.Ins.getCurrency(1)));
  }, Number(process.env.TRACE));
  await player.run(offerTaps, [outside, Feature.Risk] as const);
  faults.rates = rates;
  const t0 = Date.now();
  let total = 0;
  const only = process.env.ONLY?.split(',');
  for (const { name } of allViewRefs()) {
    if (outside.includes(name) || (only && !only.includes(name))) continue;
    const t = Date.now();
    const taps = await player.run((screen) => game.taps.visit(screen), name);
    total += taps;
    if (process.env.SAY) console.log(name, taps, Date.now() - t, (await player.run(() => (game as any).log.splice(0).map((x: string) => x.replace(/.*\/layer\//, x[0] + ' ')))).join('\n      '));
  }
  faults.rates = {};
  console.log('total', total, (Date.now() - t0) / 1000, JSON.stringify(faults.counts), 'lines', lines, 'time', await player.run(() => game.TimeMgr?.timestamp));
  await player.run(() => game.taps.pass(9000));
  for (let i = 0; i < 200; i++) {
    await player.run(() => game.taps.pass(1000));
    const busy = await player.run(() => game.LostAnswers.Ins.isInDoubt || game.SocketMgr.Ins.pendingCount > 0);
    if (!busy) break;
    if (i === 199) console.log('never calm');
  }
  if (!(await player.run(() => game.SocketMgr.Ins.isConnecting()))) console.log('DEAD instead of', await player.keep('dead'), (await player.texts()).map((t) => t.text).join('|').slice(0, 400));
  await player.run(() => game.taps.goHome());
  console.log('calm', (Date.now() - t0) / 1000, 'lines', lines);
  console.log(player.errors.filter((e) => /\n\s+at /.test(e)).slice(0, 10).join('\n'));
  if (process.env.COUNT) console.log(await player.run(() => Object.entries((game as any).sent).sort().map(([k, v]) => k + ' ' + v).join('\n')));
  if (process.env.TRACE) console.log((await player.run(() => (game as any).trace)).join('\n'));
  const mine = await stocksOf(player);
  const storage = await player.page.context().storageState();
  await player.leave();
  const stop = setInterval(() => clock.advance(0), 10);
  const fresh = await enter(storage);
  await fresh.page.waitForTimeout(1000);
  clearInterval(stop);
  const theirs = await stocksOf(fresh);
  await fresh.leave();
  await server.close();
  await rm(data, { recursive: true, force: true });
  console.log((Date.now() - t0) / 1000);
  const d = differences(mine, theirs);
  console.log(d.join('\n'));
  expect(d).toEqual([]);
}
