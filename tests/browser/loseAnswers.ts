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
import type { FishingModule } from '#module/fishing/FishingModule';
import * as gmViews from '#module/gm/views';
import * as loginViews from '#module/login/views';
import type { LostAnswers } from '#module/net/LostAnswers';
import * as netViews from '#module/net/views';
import { Feature } from '#proxy/proto/CommonProto';
import { type Clock, clock } from '#runtime/Clock';
import { turnedOn } from '#server/game/activities/turnedOn';
import { beforeLogin } from '#server/game/player/loginInfo';
import { type Fault, Faults } from '#server/socket/Faults';
import { type RunningServer, startServer } from '#server/startServer';
import { seededRandom } from '#tests/unit/server/seededRandom';
import { readSettings } from '../../tools/settings/settings';
import { offerTaps, type Taps } from './offerTaps';
import { Player, type PlayerOptions } from './Player';
import { sharedDevSite } from './sharedDevSite';
import { differences, type Stocks, stocksOf } from './stocks';

import.meta.glob('/src/module/*/views.ts', { eager: true });

interface Handle {
  clock: Clock;
  taps: Taps;
  GameMgr: typeof GameMgr;
  SDKMgr: typeof SDKMgr;
  SocketMgr: typeof SocketMgr;
  BattleModule: typeof BattleModule;
  FishingModule: typeof FishingModule;
  LostAnswers: typeof LostAnswers;
  see(path: string): SeenNode | undefined;
}
declare const game: Handle;

const TIMEOUT = 180_000;
/** Screens that lead out of the game, or that only testers use. */
const excluded = [loginViews, gmViews].flatMap((views) => Object.keys(views)).concat('HotUpdateView');
/** Minimum average time between two reconnects, in seconds of the game's time. */
const MIN_RECONNECT_INTERVAL = 15;

/** Milliseconds between two looks at the stores, and the number of equal looks after which they are at rest. */
const LOOK_INTERVAL = 250;
const REST_LOOKS = 10;

/** Probabilities of the connection's faults. */
export type Rates = Partial<Record<Fault, number>>;

/** Whether the record with this value is there, even without the value. Later looks may find both. */
const hasRecordOf = (stocks: Stocks, path: string) =>
  path in stocks ||
  Object.keys(stocks).some((other) => other.startsWith(path.slice(0, path.lastIndexOf('.') + 1)));

/**
 * Tests that client and server hold the same data after taps through all screens, while answers get lost, doubled or
 * late. A second login shows what the client should hold. `equal`: how often equal buttons, such as those of a list,
 * are tapped. With `share` 4, each case plays another quarter of the screens.
 */
export function loseAnswers(
  cases: readonly [what: string, rates: Rates, seed: number][],
  { equal = 1, share = 1 } = {},
): void {
  const known = new Set<number>();
  const faults = new Faults();
  // Pushes always arrive: on a working connection, clients only have to recover from lost answers.
  faults.sparesNews = true;
  let server: RunningServer;
  let data: string;

  beforeAll(async () => {
    data = await mkdtemp(join(tmpdir(), 'lost-'));
    const site = await sharedDevSite();
    server = await startServer({ settings: readSettings(), data, agentCode: 'test', faults, ...site });
    // Rich players have all activities at once. Others must have them, too, for the second login.
    turnedOn.add('all');
    // Players get all things at their first login only. Later gifts would hide losses.
    beforeLogin(({ id, world }) => {
      world.isRich = !known.has(id);
      known.add(id);
    });
    clock.takeOver();
  });
  afterAll(async () => {
    await server.close();
    await rm(data, { recursive: true, force: true });
  });

  /** Opens the game. The server's clock stands still meanwhile, but timers that are due are called. */
  const enter = async (options?: PlayerOptions) => {
    const beat = setInterval(() => clock.advance(0), 10);
    try {
      const address = `http://127.0.0.1:${server.port}/`;
      // Errors are ignored, as samples in a running game lead to states that players can't reach.
      const settings = { draws: false, hears: false, ...options };
      const player = await Player.visit(await Player.browser(), address, settings);
      await player.page.waitForSelector('html[data-opened]', { state: 'attached', timeout: TIMEOUT });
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
    await player.run(offerTaps, { excluded, home: Feature.Risk, layers, equal });
    await player.run(() => {
      const nothing = () => {};
      game.GameMgr.Ins.restart = nothing;
      Object.assign(game.SDKMgr.Ins.sdk, { restart: nothing, exitGame: nothing });
      // Sample battles must not bring rewards, which the server doesn't know.
      const battles = game.BattleModule.Ins;
      const add = battles.addNewBattle.bind(battles);
      battles.addNewBattle = (record) =>
        add(record.battleInfo?.uuid.startsWith('sample') ? { ...record, clientReward: undefined } : record);
    });
    return player;
  };

  /** Waits until no request is pending and the client has recovered from all lost answers. */
  const settle = async (player: Player) => {
    // Automatic fishing would go on for ever. It hides each catch and its price until their animations have ended.
    await player.run(() => {
      game.FishingModule.Ins.hostFishing = false;
    });
    // Delayed answers arrive in this time.
    await player.run(() => game.taps.pass(10_000));
    const isReady = () =>
      !game.LostAnswers.Ins.isInDoubt && !game.taps.waiting() && !game.FishingModule.Ins.waitingFishing;
    for (let left = 200; left && !(await player.run(isReady)); left--)
      await player.run(() => game.taps.pass(1000));
  };

  /**
   * The stores' data once they have stayed the same for `REST_LOOKS` looks: some stores send further requests after the
   * first replies, and on a busy machine repeat a request two seconds after its timeout.
   */
  const stocksAtRest = async (player: Player, wait: () => Promise<unknown>) => {
    let stocks = await stocksOf(player);
    for (let equal = 0, looks = 0; equal < REST_LOOKS && looks < 60; looks++) {
      await player.page.waitForTimeout(LOOK_INTERVAL);
      await wait();
      // Automatic activities may have sent a request just now. Its reply may come during the look.
      const isQuiet = await player.run(() => !game.SocketMgr.Ins.pendingCount);
      const next = await stocksOf(player);
      const isEqual = Object.keys(next).length === Object.keys(stocks).length;
      equal = isQuiet && isEqual ? equal + 1 : 0;
      stocks = next;
    }
    return stocks;
  };

  it.each(cases)('client and server hold the same data after %s answers', async (_, rates, seed) => {
    const player = await begin();
    onTestFailed(() => player.leave());
    const start = clock.now();
    let reconnects = 0;
    player.page.on('websocket', () => reconnects++);
    Object.assign(faults, { rates, random: seededRandom(seed) });
    const before = faults.total;
    const screens = allViewRefs()
      .filter(({ name }) => !excluded.includes(name) && !(name in netViews))
      .filter((_, place) => place % share === seed % share);
    for (const { name } of screens) await player.run((screen) => game.taps.visit(screen), name);
    const seconds = (clock.now() - start) / 1000;
    expect(faults.total - before, 'number of faults').toBeGreaterThan(50);
    faults.rates = {};
    await settle(player);
    expect(reconnects, 'reconnects').toBeLessThan(seconds / MIN_RECONNECT_INTERVAL);

    if (await player.run(() => game.see('dialogNode/btn_confirm')?.shown)) {
      // After many lost connections the game requires a new login, which loads all data again.
      await player.leave();
      return;
    }
    const afterFaults = await stocksAtRest(player, () => player.run(() => game.taps.goHome()));
    const storage = await player.page.context().storageState();
    await player.leave();
    const newLogin = await enter({ storage });
    // From now on its time passes only with the looks: otherwise its adventure would win battles meanwhile, and more of
    // them on a busy machine.
    await newLogin.run(() => game.clock.takeOver(Date.now()));
    const turn = (ms: number) => game.clock.advance(ms);
    const load = () =>
      stocksAtRest(newLogin, () =>
        Promise.all([newLogin.run(turn, LOOK_INTERVAL), clock.advance(LOOK_INTERVAL)]),
      );
    // The new login may still be loading, while its adventure already earns gold. What the first client has missed is
    // different at each look.
    const looks = [await stocksOf(newLogin)];
    let different: string[] = [];
    do {
      const afterLogin = await load();
      looks.push(afterLogin);
      const matches = Object.keys({ ...afterFaults, ...afterLogin })
        .filter((path) => looks.some((look) => look[path] === afterFaults[path] && hasRecordOf(look, path)))
        .map((path) => [path, afterFaults[path]]);
      different = differences(afterFaults, { ...afterLogin, ...Object.fromEntries(matches) });
    } while (different.length && looks.length < 5);
    await newLogin.leave();
    expect(
      different,
      'data after the faults, instead of those after a new login; exceptions are listed in stocks.ts',
    ).toEqual([]);
  });
}
