import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { onTestFinished } from 'vitest';
import { Protocol } from '#proxy/define/Protocol';
import { clock } from '#runtime/Clock';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { Accounts } from '#server/accounts/Accounts';
import { gameServers } from '#server/channel';
import type { ModuleHandlers, Plain, Reply, Request, RequestName } from '#server/game/handlers';
import { Player } from '#server/game/Player';
import { loginInfo } from '#server/game/player/loginInfo';
import { World } from '#server/game/World';
import { turn } from '#server/game/world/inTurns';
import type { Connection } from '#server/socket/Connection';
import { loadRoutes } from '#server/socket/loadRoutes';
import { SavedFiles } from '#server/storage/SavedFiles';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';
import { settings } from './testSettings';

/** An online player without a socket. */
export class TestPlayer {
  /** Messages that the server has pushed to the player, as decoded by a client. */
  readonly pushes: object[] = [];
  readonly player: Player;

  constructor(world: World, name: string, server: number) {
    const account = world.accounts.get(name);
    const role = account?.record.roles[server];
    if (!account || !role) throw new Error(`${name} has no role`);
    const push = (message: object) => {
      this.pushes.push(travel(message.constructor as new () => object, message));
    };
    const connection = { push, close() {}, player: undefined } as unknown as Connection;
    this.player = new Player(world, account, role, account.record.session, connection);
    world.enter(this.player);
  }

  get id(): number {
    return this.player.id;
  }

  /** Calls the handler of a request; returns its reply, or throws its refusal. Values may be plain objects. */
  async ask<F extends object, N extends RequestName<F> & string>(
    { file, inGame }: ModuleHandlers<F>,
    name: N,
    values: Plain<Request<F, N>> = {} as never,
  ): Promise<Reply<F, N>> {
    const { world } = this.player;
    const { messages } = Protocol.of(file);
    const typeOf = (wanted: string) => {
      const found = messages.find((message) => message.name === wanted);
      if (!found) throw new Error(`No such message: ${wanted}`);
      return found.type as new () => object;
    };
    const handler = inGame[name];
    if (!handler) throw new Error(`No handler for ${name}`);
    const reply = await world.answer(this.player, handler, travel(typeOf(name), values as object));
    return travel(typeOf(`${name}R`), reply) as Reply<F, N>;
  }

  leave(): void {
    this.player.world.leave(this.player);
  }
}

/** Encodes and decodes a message, so that it is as the other side gets it. */
const travel = (type: new () => object, message: object): object =>
  BufferUtils.decode(type, BufferUtils.encode(message, type).finish());

/**
 * A world without sockets, for tests of server modules. `join` logs a player in, for the first time or again;
 * `clock.advance(ms)`, after `clock.takeOver()`, lets time pass. Read the tables before: `readGame(main, preload)`.
 * Random numbers are the same in each run.
 */
export function createTestWorld(folder: string, log: (line: string) => void = console.error) {
  const files = new SavedFiles(folder, log);
  const accounts = new Accounts(files);
  const world = new World(accounts, settings, seededRandom(1), log);
  return {
    world,
    /** `server`: id of the player's game server. */
    async join(name: string, server = gameServers[0].id): Promise<TestPlayer> {
      if (!accounts.get(name)) await accounts.register(name, name);
      const account = accounts.get(name);
      if (account) await accounts.enter(account, server);
      const testPlayer = new TestPlayer(world, name, server);
      loginInfo(testPlayer.player);
      return testPlayer;
    },
    /** Saves everything, and stops the world's clock. */
    async close(): Promise<void> {
      world.close();
      await files.close();
    },
  };
}

export type TestWorld = ReturnType<typeof createTestWorld>;

/** For `beforeEach`: a world with the whole game that starts at `time` (noon of a Monday) and ends with the test. */
export async function startTestWorld(
  time = Date.UTC(2026, 0, 5, 4),
  log?: (line: string) => void,
): Promise<TestWorld> {
  readGame(main, preload);
  await loadRoutes();
  clock.takeOver(time);
  turn.ms = Number.POSITIVE_INFINITY;
  const folder = mkdtempSync(join(tmpdir(), 'test-world-'));
  const testWorld = createTestWorld(folder, log);
  onTestFinished(async () => {
    // Pending pushes still read state from files, so they have to end before the files close.
    await clock.advance(1000);
    await testWorld.close();
    rmSync(folder, { recursive: true });
  });
  return testWorld;
}
