import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, onTestFailed } from 'vitest';
import type { GameMgr } from '#core/manager/GameMgr';
import type { SDKMgr } from '#core/sdk/SDKMgr';
import type { SeenNode } from '#core/stage/testHandle';
import type { SocketMgr } from '#extension/socket/SocketMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { allViewRefs } from '#framework/view/viewRef';
import type { BattleModule } from '#module/battle/BattleModule';
import * as gmViews from '#module/gm/views';
import * as loginViews from '#module/login/views';
import type { LostAnswers } from '#module/net/LostAnswers';
import * as netViews from '#module/net/views';
import { Feature } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { beforeLogin } from '#server/game/loginInfo';
import { type Fault, Faults } from '#server/socket/Faults';
import { type RunningServer, startServer } from '#server/startServer';
import { dice } from '#tests/unit/server/dice';
import { devSite } from '../../tools/run/devSite';
import { readSettings } from '../../tools/settings/settings';
import { offerTaps, type Taps } from './offerTaps';
import { Player, type PlayerOptions } from './Player';
import { differences, stocksOf } from './stocks';

import.meta.glob('/src/module/*/views.ts', { eager: true });

interface Handle {
  taps: Taps;
  GameMgr: typeof GameMgr;
  SDKMgr: typeof SDKMgr;
  SocketMgr: typeof SocketMgr;
  BattleModule: typeof BattleModule;
  LostAnswers: typeof LostAnswers;
  see(path: string): SeenNode | undefined;
}
declare const game: Handle;

const PATIENCE = 180_000;
/** These lead out of the game, or are no part of it. */
const outside = [loginViews, gmViews].flatMap((views) => Object.keys(views)).concat('HotUpdateView');
/** So many seconds of the game may pass between two fresh lines on the average, and not fewer. */
const BETWEEN_LINES = 15;

export type Rates = Partial<Record<Fault, number>>;

/**
 * Plays through all screens while answers get lost, doubled or late. In the end the client must hold what the server
 * does, which is what it would hold after a new login. Of equal buttons on a screen so many are tapped. `isShared`: the
 * cases share the screens among them, so that all are played once.
 */
export function loseAnswers(
  cases: readonly [what: string, rates: Rates, seed: number][],
  { equal = 1, isShared = false } = {},
): void {
  const known = new Set<number>();
  const faults = new Faults();
  // On a line that is whole, nothing but an answer can fail to come.
  faults.sparesNews = true;
  let server: RunningServer;
  let data: string;

  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'lost-'));
    const site = await devSite(data);
    server = await startServer({ settings: readSettings(), data, agentCode: 'test', faults, ...site });
    // Who has everything gets it once: later it would hide what he has lost.
    beforeLogin(({ id, world }) => {
      world.isRich = !known.has(id);
      known.add(id);
    });
    clock.takeOver();
  }, PATIENCE);
  afterAll(async () => {
    await server.close();
    await rm(data, { recursive: true, force: true });
  });

  /** The server's time stands still meanwhile, but what is due at once happens. */
  const enter = async (options?: PlayerOptions) => {
    const beat = setInterval(() => clock.advance(0), 10);
    try {
      const address = `http://127.0.0.1:${server.port}/`;
      // With samples in the middle of a game, screens show what no player could bring about: some complain.
      const unheard = { draws: false, hears: false, ...options };
      const player = await Player.visit(await Player.browser(), address, unheard);
      await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: PATIENCE });
      return player;
    } finally {
      clearInterval(beat);
    }
  };

  const begin = async () => {
    const turnServer = (ms: number) => clock.advance(ms);
    const player = await enter({ prepare: (page) => page.exposeFunction('turnServer', turnServer) });
    const { View, Tooltip, Post, Story, Loading, ExtGame } = UILayerType;
    const layers = [View, Tooltip, Post, Story, Loading, ExtGame];
    await player.run(offerTaps, { outside, home: Feature.Risk, layers, equal });
    await player.run(() => {
      const nothing = () => {};
      game.GameMgr.Ins.restart = nothing;
      Object.assign(game.SDKMgr.Ins.sdk, { restart: nothing, exitGame: nothing });
      // What developers look at brings nothing.
      const battles = game.BattleModule.Ins;
      const add = battles.addNewBattle.bind(battles);
      battles.addNewBattle = (record) =>
        add(record.battleInfo?.uuid.startsWith('sample') ? { ...record, clientReward: undefined } : record);
    });
    return player;
  };

  /** Until nothing is under way any more, and the client believes what it holds. */
  const settle = async (player: Player) => {
    // What is late still comes.
    await player.run(() => game.taps.pass(10_000));
    const isReady = () => !game.LostAnswers.Ins.isInDoubt && !game.taps.waiting();
    for (let left = 200; left && !(await player.run(isReady)); left--)
      await player.run(() => game.taps.pass(1000));
  };

  /** What a client holds once nothing more comes: some stores ask on when they know a little, and shops pay by other ways. */
  const stocksAtRest = async (player: Player, wait: () => Promise<unknown>) => {
    let stocks = await stocksOf(player);
    for (let equal = 0, looks = 0; equal < 2 && looks < 40; looks++) {
      await player.page.waitForTimeout(250);
      await wait();
      const next = await stocksOf(player);
      // Some things go on by themselves, such as fishing: what has just been asked for isn't known yet.
      const isQuiet = await player.run(() => !game.SocketMgr.Ins.pendingCount);
      const isEqual = Object.keys(next).length === Object.keys(stocks).length;
      equal = isQuiet && isEqual ? equal + 1 : 0;
      stocks = next;
    }
    return stocks;
  };

  it.each(cases)(
    'client and server agree after %s answers',
    { timeout: 2 * PATIENCE },
    async (_, rates, seed) => {
      const player = await begin();
      onTestFailed(() => player.leave());
      const start = clock.now();
      let lines = 0;
      player.page.on('websocket', () => lines++);
      Object.assign(faults, { rates, random: dice(seed) });
      const before = faults.total;
      const screens = allViewRefs()
        .filter(({ name }) => !outside.includes(name) && !(name in netViews))
        .filter((_, place) => !isShared || place % cases.length === seed % cases.length);
      for (const { name } of screens) await player.run((screen) => game.taps.visit(screen), name);
      const seconds = (clock.now() - start) / 1000;
      expect(faults.total - before, 'so much went wrong').toBeGreaterThan(50);
      faults.rates = {};
      await settle(player);
      expect(lines, 'fresh lines').toBeLessThan(seconds / BETWEEN_LINES);

      if (await player.run(() => game.see('dialogNode/btn_confirm')?.shown)) {
        // After so many cut lines the game asks for a new login, which tells everything anew.
        await player.leave();
        return;
      }
      const mine = await stocksAtRest(player, () => player.run(() => game.taps.goHome()));
      const storage = await player.page.context().storageState();
      await player.leave();
      const again = await enter({ storage });
      const theirs = await stocksAtRest(again, () => clock.advance(250));
      await again.leave();
      expect(
        differences(mine, theirs),
        'client instead of server; what is no stock can be named in stocks.ts',
      ).toEqual([]);
    },
  );
}
