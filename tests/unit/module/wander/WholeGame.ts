import { vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/PerformType';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { openMessages } from '#core/stage/openStage';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { EditBox } from '#engine/text/edit/EditBox';
import { HttpMgr } from '#extension/http/HttpMgr';
import { RequestGate } from '#extension/socket/RequestGate';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { UIMgr } from '#framework/view/UIMgr';
import { Game } from '#Game';
import { ReconnectMgr } from '#module/net/ReconnectMgr';
import { Protocol } from '#proxy/define/Protocol';
import { clock } from '#runtime/Clock';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { RandomUtils } from '#runtime/RandomUtils';
import { sessionKeyOf } from '#server/accounts/sessionKeyOf';
import { gameServers } from '#server/channel';
import { TIME_ZONE } from '#server/game/days';
import type { ModuleHandlers } from '#server/game/handlers';
import { rechargeActions } from '#server/http/Recharge';
import loginGame from '#server/modules/LoginGame';
import mail from '#server/modules/Mail';
import { skillTrees } from '#tables/game/skillTrees';
import { storyScenes } from '#tables/game/story';
import { readStocks, type Stocks } from '#tests/browser/stocks';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { openStage } from '../common/view/stage';
import { ServedLine } from '../ServedLine';
import { watchUnreached } from './unreached';

/** Frames per second; more would only take longer. */
const FRAME_RATE = 5;

/** Data that the client loads as files. */
const files: Record<string, object> = { 'skills/data.json': skillTrees, 'stories/data.json': storyScenes };

/** Switches of pages that only some channels have. */
const hostPages = [PerformType.CommunityWelfareEntrance, PerformType.LiveSteam];

/** Texts that the channel supplies: the answer to requests for any other file. */
const agreements = { user: '用户协议', privacy: '隐私政策', age16: '适龄提示' };

const modules = Object.values(
  import.meta.glob<ModuleHandlers>('/server/modules/*.ts', { eager: true, import: 'default' }),
);

/** Files of the client that load when the player first needs them. */
const lateFiles = import.meta.glob(['/src/**/view/*.ts', '/assets/*/prefabs/**/*.ts']);

/** The whole client without its pictures, connected to the whole server. Time passes only through `pass` and `sleep`. */
export class WholeGame {
  readonly line: ServedLine;
  /** Names of the screens that haven't been opened, and of the requests that haven't been sent. */
  readonly unreached = watchUnreached(modules);
  /** The gates through which requests were sent, with the name of each one's last request. */
  readonly gates = new Map<RequestGate, string>();
  /** Settles when the recharge service has answered. */
  private service: Promise<unknown> = Promise.resolve();

  private constructor(readonly testPlayer: TestPlayer) {
    this.line = new ServedLine(testPlayer, modules);
    const actions = rechargeActions(testPlayer.player.world);
    for (const type of Object.values(HostType))
      AgentConfig.Ins.allHost[type as HostType] = 'http://localhost/';
    HttpMgr.Ins.sender = async (address) => {
      const url = new URL(address);
      const query = new Map(url.searchParams);
      const answer = Promise.resolve(actions[query.get('action') ?? '']?.answer(query, url));
      this.service = Promise.allSettled([this.service, answer]);
      return { status: 200, text: JSON.stringify((await answer) ?? {}) };
    };
    const { line, gates } = this;
    const { ask } = RequestGate.prototype;
    vi.spyOn(RequestGate.prototype, 'ask').mockImplementation(function (this: RequestGate, ...args) {
      const { length } = line.sent;
      ask.apply(this, args);
      // Some requests are sent later, such as those with a text that is checked before.
      gates.set(this, line.sent[length] ?? gates.get(this) ?? 'a later request');
    });
    for (const type of hostPages) AgentConfig.Ins.knownSwitches.set(type, true);
    GameMgr.Ins.startLogin = () => void this.login();
  }

  /** Starts at a time in milliseconds. `random` decides what the client leaves to chance. `log`: lines of the server. */
  static async open(time: number, random: () => number, log: (line: string) => void): Promise<WholeGame> {
    vi.spyOn(Math, 'random').mockImplementation(random);
    RandomUtils.random = random;
    vi.stubGlobal('fetch', async (address: string) =>
      Response.json(files[address.replace('assets/resources/', '')] ?? agreements),
    );
    // The clock counts on from here. Its roundings depend on the start, so it has to be the same in each run. Later, what
    // measures short times by itself must follow the clock, too.
    const hostTime = vi.spyOn(performance, 'now').mockReturnValue(0);
    openStage(Object.fromEntries(Object.keys(files).map((path) => [path, path])));
    hostTime.mockImplementation(() => clock.now());
    openMessages();
    vi.spyOn(SDKMgr.Ins.sdk, 'exitGame').mockReturnValue();
    vi.spyOn(SDKMgr.Ins.sdk, 'share').mockResolvedValue();
    vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
    EditBox.openField = (_, { changed, left }) => {
      queueMicrotask(() => {
        // Most players' names contain this letter.
        changed(random() < 0.5 ? '的' : String(Math.floor(100 * random())));
        left();
      });
      return { text: '', maxLength: 0, place() {}, close() {} };
    };
    const { join } = await startTestWorld(time, log);
    clock.frameRate = FRAME_RATE;
    const game = new WholeGame(await join('anna'));
    Game.Ins.prepare();
    // One after another, so that the stores always come in the same order.
    for (const { file } of modules) await SocketMgr.Ins['loadMessages'](Protocol.idOf(file));
    return game;
  }

  /** Loads the client's files ahead. Later, two that load at once could come in either order. */
  async loadFiles(): Promise<void> {
    for (const load of Object.values(lateFiles)) await load();
  }

  async login(): Promise<void> {
    const { id, player, pushes } = this.testPlayer;
    UserCacheMgr.Ins.login(String(id));
    Object.assign(AgentMgr.Ins, {
      loginGameR: { isCreated: player.role.isNamed },
      session_key: sessionKeyOf(player.account),
      chosen: { s_id: gameServers[0].id },
    });
    GameMgr.Ins.updateTimeDValue(player.world.now, TIME_ZONE);
    const info = await this.testPlayer.ask(loginGame, 'GetLoginGameCommonInfo');
    // Earlier pushes were meant for the client before this login.
    pushes.length = 0;
    Game.Ins.start(info);
  }

  /** Lets time pass. It stands still while something loads, so that each run is the same. */
  async pass(seconds: number): Promise<void> {
    for (let frames = Math.ceil(seconds * FRAME_RATE); frames > 0; frames--) {
      await clock.advance(1000 / FRAME_RATE);
      do {
        await vi.dynamicImportSettled();
        await this.service;
        await clock.advance(0);
      } while (UIMgr.Ins['opened'].all.some(({ view }) => !view?.isInit));
      this.line.hearPushes();
    }
  }

  /** Lets time pass while the device sleeps. The client hears of it with the next reply: call `reload`. */
  async sleep(seconds: number): Promise<void> {
    clock.pauseFrames(true);
    await clock.advance(1000 * seconds);
    clock.pauseFrames(false);
    await this.testPlayer.ask(loginGame, 'Ping');
  }

  /** Loads all data again, as the client does after it has connected anew. */
  async reload(): Promise<void> {
    this.line.hasLostAnswer = false;
    const ignore = () => {};
    ReconnectMgr.Ins.refresh(ignore, ignore);
    await this.pass(1);
  }

  /** Lets the server send what is due by now. It drops expired letters only when the mailbox is requested. */
  async ping(): Promise<void> {
    await this.testPlayer.ask(loginGame, 'Ping');
    await this.testPlayer.ask(mail, 'GetMailList');
    this.line.hearPushes();
  }

  /** The data in the client's stores. */
  stocks(): Stocks {
    Object.assign(globalThis, { game: { ...ModuleMgr.stores, WalletModule } });
    return readStocks();
  }

  close(): void {
    GameMgr.Ins.startLogin = () => {};
    GameMgr.Ins.restart();
  }
}
