import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { UILayerType } from '#framework/view/UIEnums';
import { switches } from '#server/channel';
import { beforeLogin } from '#server/game/loginInfo';
import type { Player as ServerPlayer } from '#server/game/Player';
import { type RunningServer, startServer } from '#server/startServer';
import { readSettings } from '../../tools/settings/settings';
import { Player, type PlayerOptions } from './Player';
import { builtSite } from './site';

/** Long enough for a busy machine. */
export const PATIENCE = 60_000;

/** Shows as soon as the player is in the game. */
export const GAME = 'hangupView/playerName';

/** Where screens lie over the main ones. */
const ABOVE_HOME = [UILayerType.View, UILayerType.Tooltip, UILayerType.Post];

// Tests go where they want to, unless they are about the way that newcomers are shown.
switches.CloseGuide = 1;

/** A game server of the test's own, with the built site and no accounts yet. */
export class GameHost {
  /** Whoever has come in last, as the server knows him. After a reload or a new line that is another object. */
  served!: ServerPlayer;
  private readonly visitors: Player[] = [];
  private regular: Player | undefined;
  private readonly known = new Set<number>();
  private prepare: ((newcomer: ServerPlayer) => void) | undefined;

  private constructor(
    readonly server: RunningServer,
    private readonly data: string,
  ) {}

  /**
   * `agent` changes what the page tells the client of its host; rich players have everything there is. The channel
   * "test" speaks English, too.
   */
  static async start(
    agent: object = { SplashScreenAdvice: false },
    rich = false,
    agentCode?: string,
  ): Promise<GameHost> {
    const data = await mkdtemp(join(tmpdir(), 'game-'));
    const options = { settings: readSettings(), data, site: builtSite, agent, rich, agentCode };
    const host = new GameHost(await startServer(options), data);
    beforeLogin((player) => host.receive(player));
    return host;
  }

  get address(): string {
    return `http://127.0.0.1:${this.server.port}/`;
  }

  async open(options?: PlayerOptions): Promise<Player> {
    const player = await Player.open(this.address, { draws: false, ...options });
    this.visitors.push(player);
    return player;
  }

  /** Goes all the way into the game as somebody new. */
  async enter(options?: PlayerOptions): Promise<Player> {
    const player = await this.open(options);
    await player.tap('notice_board/btn_sure', PATIENCE);
    await player.find(GAME, PATIENCE);
    // The login would lie over the game for two seconds more, and take taps.
    await player.run(() => game.UIMgr?.Ins.close('LoginView', false));
    await player.hold('BattleResultView');
    return player;
  }

  /**
   * The same, up to where he can touch something. What he brings along is given to him before his first login:
   * `host.join((newcomer) => give(newcomer, [[Item, TICKET, 40]]))`
   */
  async join(prepare?: (newcomer: ServerPlayer) => void, options?: PlayerOptions): Promise<Player> {
    this.prepare = prepare;
    const player = await this.enter(options);
    await player.tap('announcementPanel/btn_close', PATIENCE);
    return player;
  }

  /**
   * For `beforeEach`: whoever has come through the last test unharmed goes on, with nothing open any more. The first one,
   * and who comes after a failure, is somebody new.
   */
  async stay(...someone: Parameters<GameHost['join']>): Promise<Player> {
    const { onTestFailed, onTestFinished } = await import('vitest');
    const player = this.regular ?? (await this.join(...someone));
    this.regular = player;
    onTestFailed(() => this.part());
    onTestFinished(() => player.lookBack());
    await player.run((layers) => {
      for (const layer of layers) game.UIMgr?.Ins.closeByLayerType(layer);
    }, ABOVE_HOME);
    return player;
  }

  /** He doesn't stay any longer: the next one is somebody new. */
  async part(): Promise<void> {
    await this.regular?.leave();
    this.regular = undefined;
  }

  /** Days pass, one at least, until it is so. At each midnight the client asks for much: it hears all before the next. */
  async skipTo(player: Player, isSo: () => boolean): Promise<void> {
    do {
      this.served.world.skipDay();
      await player.getAnswers();
    } while (!isSo());
  }

  /** What a device keeps after a first visit. */
  async visitor(): Promise<PlayerOptions['storage']> {
    const player = await this.enter();
    const storage = await player.page.context().storageState();
    await player.leave();
    return storage;
  }

  async close(): Promise<void> {
    try {
      for (const player of this.visitors) await player.leave();
    } finally {
      await this.server.close();
      await rm(this.data, { recursive: true, force: true });
    }
  }

  private receive(player: ServerPlayer): void {
    this.served = player;
    if (!this.known.has(player.id)) this.prepare?.(player);
    this.known.add(player.id);
  }
}
