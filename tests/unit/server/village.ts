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
import { loadRoutes } from '#server/game/loadRoutes';
import { loginInfo } from '#server/game/loginInfo';
import { Player } from '#server/game/Player';
import { World } from '#server/game/World';
import { turn } from '#server/game/world/inTurns';
import type { Connection } from '#server/socket/Connection';
import { SavedFiles } from '#server/storage/SavedFiles';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { dice } from './dice';
import { settings } from './testSettings';

/** Somebody who plays, without a socket. */
export class Villager {
  /** What he was told without asking, as it would arrive. */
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

  /** What a handler answers, or the refusal that it throws. Values may be plain. */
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
    if (!handler) throw new Error(`Nobody answers ${name}`);
    const reply = await world.answer(this.player, handler, travel(typeOf(name), values as object));
    return travel(typeOf(`${name}R`), reply) as Reply<F, N>;
  }

  leave(): void {
    this.player.world.leave(this.player);
  }
}

/** As the other side gets it. */
const travel = (type: new () => object, message: object): object =>
  BufferUtils.decode(type, BufferUtils.encode(message, type).finish());

/**
 * A world without sockets, for the tests of a server module. `join` lets somebody in, and again at his next login;
 * `clock.advance(ms)`, after `clock.takeOver()`, turns the world. The tables have to be read: `readGame(main, preload)`.
 * Chance comes out the same in each run.
 */
export function village(folder: string, log: (line: string) => void = console.error) {
  const files = new SavedFiles(folder, log);
  const accounts = new Accounts(files);
  const world = new World(accounts, settings, dice(1), log);
  return {
    world,
    /** `server`: a game server of his own choice. */
    async join(name: string, server = gameServers[0].id): Promise<Villager> {
      if (!accounts.get(name)) await accounts.register(name, name);
      const account = accounts.get(name);
      if (account) await accounts.enter(account, server);
      const villager = new Villager(world, name, server);
      loginInfo(villager.player);
      return villager;
    },
    /** Saves all, and stops the world's clock. */
    async close(): Promise<void> {
      world.close();
      await files.close();
    },
  };
}

export type Village = ReturnType<typeof village>;

/** For `beforeEach`: a village with the whole game, from that time on (noon of a Monday), until the test has ended. */
export async function villageForTest(time = Date.UTC(2026, 0, 5, 4)): Promise<Village> {
  readGame(main, preload);
  await loadRoutes();
  clock.takeOver(time);
  turn.ms = Number.POSITIVE_INFINITY;
  const folder = mkdtempSync(join(tmpdir(), 'village-'));
  const town = village(folder);
  onTestFinished(async () => {
    // News that is still on its way reads, and so saves.
    await clock.advance(1000);
    await town.close();
    rmSync(folder, { recursive: true });
  });
  return town;
}
