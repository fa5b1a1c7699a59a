import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, onTestFailed, onTestFinished } from 'vitest';
import { UILayerType } from '#framework/view/UIEnums';
import { switches } from '#server/channel';
import type { Player as ServerPlayer } from '#server/game/Player';
import { beforeLogin } from '#server/game/player/loginInfo';
import type { Fault } from '#server/socket/Faults';
import { type RunningServer, type ServerOptions, startServer } from '#server/startServer';
import { readSettings } from '../../tools/settings/settings';
import { Player, type PlayerOptions } from './Player';
import { builtSite } from './site';

/** Milliseconds until a step counts as failed, even on a busy machine. */
export const TIMEOUT = 60_000;

/** Factor by which time runs faster for players, to shorten animations: see `Player.setPace`. */
export const PACE = 6;

/** Node that shows as soon as the player is in the game. */
export const GAME = 'hangupView/playerName';

/** Screens that show what a tap has brought, and would close by themselves. For a busy machine, that may be too soon. */
const RESULTS = [
  'BattleResultView',
  'HeroAwakeSuccessView',
  'HeroUpSectionSuccessView',
  'HeroUpStarSuccessView',
  'SummonerUpSectionSuccessView',
];

/** Layers above the main screens. */
const UPPER_LAYERS = [UILayerType.View, UILayerType.Tooltip, UILayerType.Post];

// The newcomers' guide would get in the way of all tests but its own.
switches.CloseGuide = 1;

/** A game server for one test file, with the built site and no accounts yet. */
export class GameHost {
  server!: RunningServer;
  /** The server's object of the player who logged in last. A reload or a reconnect creates a new object. */
  serverPlayer!: ServerPlayer;
  private data = '';
  /** All players that were opened, to be closed with the host. */
  private readonly opened: Player[] = [];
  /** The player whom several tests share. */
  private shared: Player | undefined;
  /** Ids of the players who have logged in before. */
  private readonly known = new Set<number>();
  /** Changes the next new player before the first login. */
  private prepare: ((newcomer: ServerPlayer) => void) | undefined;

  /**
   * To be created outside of tests and hooks: it starts before the tests there, and closes after them. `agent`: settings
   * of the page's host platform. `rich`: players own everything in the game. `agentCode`: the distribution channel; only
   * "test" also has English.
   */
  constructor(options: Pick<ServerOptions, 'agent' | 'rich' | 'agentCode'> = {}) {
    beforeAll(() => this.start(options));
    afterAll(() => this.close());
  }

  get address(): string {
    return `http://127.0.0.1:${this.server.port}/`;
  }

  async open(options?: PlayerOptions): Promise<Player> {
    const serverAnswers = () => this.server.answers();
    const player = await Player.open(this.address, { draws: false, pace: PACE, serverAnswers, ...options });
    this.opened.push(player);
    return player;
  }

  /** Opens the game as a new player, and waits until that player is in it. */
  async enter(options?: PlayerOptions): Promise<Player> {
    const player = await this.open(options);
    await player.tap('notice_board/btn_sure', TIMEOUT);
    await player.find(GAME, TIMEOUT);
    // The login screen would cover the game for two more seconds, and catch taps.
    await player.run(() => game.UIMgr?.Ins.close('LoginView', false));
    await player.keepOpen(...RESULTS);
    return player;
  }

  /**
   * Enters the game as a new player and closes the announcements. `prepare` changes the account before the first
   * login: `host.join((newcomer) => give(newcomer, [[Item, TICKET, 40]]))`
   */
  async join(prepare?: (newcomer: ServerPlayer) => void, options?: PlayerOptions): Promise<Player> {
    this.prepare = prepare;
    const player = await this.enter(options);
    await player.tap('announcementPanel/btn_close', TIMEOUT);
    return player;
  }

  /**
   * For `beforeEach`: returns the player of the last test, with all screens closed. The first test, and the one after a
   * failure, get a new player, who joins with these arguments.
   */
  async reusePlayer(...[prepare, options]: Parameters<GameHost['join']>): Promise<Player> {
    const player = this.shared ?? (await this.join(prepare, { ...options, stays: true }));
    this.shared = player;
    onTestFailed(() => this.dropPlayer());
    onTestFinished(() => player.checkErrors());
    await player.run((layers) => {
      for (const layer of layers) game.UIMgr?.Ins.closeByLayerType(layer);
    }, UPPER_LAYERS);
    return player;
  }

  /** Closes the shared player, so that `reusePlayer` begins with a new one. */
  async dropPlayer(): Promise<void> {
    await this.shared?.leave();
    this.shared = undefined;
  }

  /**
   * Acts while a fault hits the connection, and waits until it has happened. The fault hits the next request of any kind, and
   * the adventure sends some, too, so the page's time stands still meanwhile.
   */
  async actWithFault(player: Player, fault: Fault, act: () => Promise<unknown>): Promise<void> {
    const { faults } = this.server;
    const before = faults.counts[fault];
    await player.waitForAnswers();
    await player.page.waitForFunction(() => {
      if (game.SocketMgr?.Ins.pendingCount) return false;
      game.pace = 0;
      return true;
    });
    faults.plan(fault);
    await act();
    await expect.poll(() => faults.counts[fault]).toBe(before + 1);
    await player.setPace(PACE);
  }

  /** Skips at least one day, until the condition holds. After each midnight it waits for the client's many requests. */
  async skipDaysUntil(player: Player, condition: () => boolean): Promise<void> {
    do {
      this.serverPlayer.world.skipDay();
      await player.waitForAnswers();
    } while (!condition());
  }

  /** Plays a first visit, and returns what the browser has stored. */
  async storageOfVisitor(): Promise<PlayerOptions['storage']> {
    const player = await this.enter();
    const storage = await player.page.context().storageState();
    await player.leave();
    return storage;
  }

  private async start(options: Partial<ServerOptions>): Promise<void> {
    this.data = await mkdtemp(join(tmpdir(), 'game-'));
    const site = { site: builtSite, agent: { SplashScreenAdvice: false } };
    this.server = await startServer({ settings: readSettings(), data: this.data, ...site, ...options });
    beforeLogin((player) => this.prepareLogin(player));
  }

  private async close(): Promise<void> {
    try {
      for (const player of this.opened) await player.leave();
    } finally {
      await this.server.close();
      await rm(this.data, { recursive: true, force: true });
    }
  }

  private prepareLogin(player: ServerPlayer): void {
    this.serverPlayer = player;
    if (!this.known.has(player.id)) this.prepare?.(player);
    this.known.add(player.id);
  }
}
