import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { Protocol } from '#proxy/define/Protocol';
import { WarPhase } from '#proxy/proto/GuildProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { clock } from '#runtime/Clock';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import type { AccountRecord } from '#server/accounts/Account';
import { enter, guildOf, guildsOf, newMember, roomIn } from '#server/game/guild/state';
import { addActs, beginWarAt, leagueOf } from '#server/game/guildWar/league';
import type { ModuleHandlers } from '#server/game/handlers';
import { Player } from '#server/game/Player';
import { sendMail } from '#server/game/world/index';
import loginGame from '#server/modules/LoginGame';
import type { Connection } from '#server/socket/Connection';
import { loadRoutes } from '#server/socket/loadRoutes';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestWorld } from '#tests/unit/server/testWorld';
import { type Ratio, ratioOf } from './compare';

const ACCOUNTS = 500;
const ONLINE = 60;
/** Maximum milliseconds for which a request may block all others. */
const LIMIT = 50;
/** Quarters of a second until all letters are delivered. */
const DELIVERY_STEPS = 25;
const HOUR = 3600_000;
const DAY = 24 * HOUR;
const modules = join(import.meta.dirname, '../../server/modules');

/** Writes accounts that own something of everything, as after weeks of play. */
async function populate(folder: string): Promise<void> {
  const testWorld = createTestWorld(folder, () => undefined);
  testWorld.world.isRich = true;
  const { player } = await testWorld.join('p0');
  await testWorld.close();
  const { server = 1 } = player;
  const record = JSON.parse(readFileSync(join(folder, 'accounts/p0.json'), 'utf8')) as AccountRecord;
  const first = record.roles[server];
  for (let i = 1; i < ACCOUNTS; i++) {
    const role = { ...first, id: first.id + i, name: `Player ${i}`, fightCap: first.fightCap - 997 * i };
    const adventure = { ...role.parts.HangUpSystem, section: 201 - (i % 150), record: 200 - (i % 150) };
    role.parts = { ...role.parts, HangUpSystem: adventure };
    const copy = { ...record, name: `p${i}`, roles: { [server]: role } };
    writeFileSync(join(folder, `accounts/p${i}.json`), JSON.stringify(copy));
  }
}

/**
 * Elapsed time and processor time, in milliseconds. The latter doesn't grow while the process waits for the processor.
 */
function now(): { wall: number; work: number } {
  const { user, system } = process.cpuUsage();
  return { wall: performance.now(), work: (user + system) / 1000 };
}

/** Measures the longest time for which the process blocks its event loop. */
class EventLoopTimer {
  readonly slowest = new Map<string, number>();
  private last = now();
  private longestBlock = 0;
  private isOpen = true;

  constructor() {
    this.beat();
  }

  /** Runs an action, and records the longest time for which it has blocked the event loop. */
  readonly time = async (name: string, act: () => unknown): Promise<void> => {
    await new Promise((resolve) => setImmediate(resolve));
    this.longestBlock = 0;
    this.last = now();
    await act();
    this.measure();
    this.slowest.set(name, Math.max(this.slowest.get(name) ?? 0, this.longestBlock));
  };

  close(): void {
    this.isOpen = false;
  }

  private measure(): void {
    const { wall, work } = now();
    this.longestBlock = Math.max(this.longestBlock, Math.min(wall - this.last.wall, work - this.last.work));
    this.last = { wall, work };
  }

  private beat(): void {
    this.measure();
    if (this.isOpen) setImmediate(() => this.beat());
  }
}

interface Call {
  readonly name: string;
  readonly ask: (player: Player) => Promise<void>;
}

/** A request that is answered as over a socket, including the encoding of the reply. */
function callOf({ file, inGame }: ModuleHandlers, name: string, values: object = {}, detail = ''): Call {
  const { messages, name: module } = Protocol.of(file);
  const [request, reply] = [name, `${name}R`].map((each) => messages.find((one) => one.name === each));
  return {
    name: `${module}.${name} ${detail}`.trim(),
    async ask(player) {
      const handler = inGame[name];
      if (!handler || !request || !reply) return;
      const answer = await player.world
        .answer(player, handler, Object.assign(new request.type(), values))
        .catch(() => undefined);
      if (answer) encode(Object.assign(new reply.type(), answer));
    },
  };
}

async function allCalls(): Promise<Call[]> {
  const calls: Call[] = [];
  for (const file of readdirSync(modules).filter((name) => name.endsWith('.ts'))) {
    const { default: module } = (await import(pathToFileURL(join(modules, file)).href)) as {
      default: ModuleHandlers;
    };
    // Test commands are excluded, as they may take any time.
    if (file === 'Test.ts') continue;
    for (const name of Object.keys(module.inGame)) calls.push(callOf(module, name));
    if (file !== 'Ranking.ts') continue;
    for (const [list, rankType] of Object.entries(RankingType)) {
      if (typeof rankType === 'number') calls.push(callOf(module, 'GetCommonRank', { rankType }, list));
    }
  }
  return calls;
}

/** Measures the longest time for which a request or a timer of a busy server blocks all others. */
export async function benchCrowd(isVerbose = false): Promise<Ratio> {
  readGame(main, preload);
  await loadRoutes();
  clock.takeOver(Date.UTC(2026, 0, 5, 4));
  const folder = mkdtempSync(join(tmpdir(), 'crowd-'));
  await populate(folder);
  const testWorld = createTestWorld(folder, () => undefined);
  const timer = new EventLoopTimer();
  const advance = (ms: number) =>
    timer.time('(time)', async () => {
      // The simulated clock doesn't drive the disk, so pending writes end before the clock jumps.
      for (let i = 0; i < DELIVERY_STEPS; i++) {
        await clock.advance(250);
        await testWorld.world.accounts.files.flush();
      }
      await clock.advance(ms);
    });
  const calls = await allCalls();
  // Milliseconds for which all players have been away.
  for (const gap of [0, 10 * HOUR, DAY, 8 * DAY]) {
    await advance(gap);
    const players = await logPlayersIn(testWorld, timer, advance);
    // Data that all players share is computed anew after a second.
    for (const wait of [1000, 60_000]) {
      await advance(wait);
      for (const [i, call] of calls.entries()) {
        if (i % 10 === 0) await advance(1000);
        await timer.time(call.name, () => call.ask(players[i % players.length]));
      }
    }
    if (gap === DAY) await fightWar(players, calls, timer, advance);
    for (const player of players) testWorld.world.leave(player);
    // The first round only warms the engine up.
    if (!gap) timer.slowest.clear();
  }
  timer.close();
  const slowest = [...timer.slowest].sort(([, a], [, b]) => b - a);
  if (isVerbose)
    for (const [name, time] of slowest.slice(0, 40)) console.log(time.toFixed(1).padStart(8), name);
  await testWorld.close();
  rmSync(folder, { recursive: true });
  return ratioOf(`server: longest wait with ${ACCOUNTS} players / limit, ms`, slowest[0][1], LIMIT);
}

const encode = (message: object) => {
  const { type } = Protocol.infoOf(message);
  QuickLZ.compress(BufferUtils.encode(message, type).finish());
};

/** An online player without a socket. */
function playerOf({ world }: TestWorld, name: string): Player {
  const account = world.accounts.get(name);
  const [role] = Object.values(account?.record.roles ?? {});
  if (!account || !role) throw new Error(`${name} has no role`);
  const connection = { isOpen: true, push: encode, close() {} } as unknown as Connection;
  return new Player(world, account, role, '', connection);
}

/** Lets players log in, and puts them into guilds that have room. */
async function logPlayersIn(
  testWorld: TestWorld,
  timer: EventLoopTimer,
  advance: (ms: number) => Promise<void>,
): Promise<Player[]> {
  const players = Array.from({ length: ONLINE }, (_, i) => playerOf(testWorld, `p${i}`));
  const loginInfo = callOf(loginGame, 'GetLoginGameCommonInfo');
  for (const player of players) {
    await advance(0);
    await timer.time('entering the world', () => testWorld.world.admit(player));
    await timer.time('login info', () => loginInfo.ask(player));
  }
  const guilds = guildsOf(players[0]);
  for (const player of players) {
    const guildWithRoom = guilds.find((guild) => roomIn(guild) > 0);
    if (guildWithRoom && !guildOf(player))
      enter(player, guildWithRoom, newMember(player.id, testWorld.world.now));
    sendMail(player, 1, []);
  }
  return players;
}

/** Plays a round of the guild war in which all players take part. */
async function fightWar(
  players: readonly Player[],
  calls: readonly Call[],
  timer: EventLoopTimer,
  advance: (ms: number) => Promise<void>,
): Promise<void> {
  const { world } = players[0];
  beginWarAt(world, 3, WarPhase.Adjust, 60);
  const league = leagueOf(world);
  for (const player of players) {
    const guild = guildOf(player);
    if (guild) addActs(league, 3, guild.id, { enrolled: [{ id: player.id, dt: world.now }] });
  }
  const warCalls = calls.filter(({ name }) => /^GuildWar|^Ranking/.test(name));
  // Seconds between the requests, which lead through the phases: adjusting, locked, fighting, over, and the next
  // league.
  for (const seconds of [10, 545, 30, 300, 200, 3 * 3600]) {
    await advance(seconds * 1000);
    for (const [i, { name, ask }] of warCalls.entries()) {
      await timer.time(`${name} (war)`, () => ask(players[i % players.length]));
    }
  }
}

if (process.argv[1] === import.meta.filename) {
  console.log(await benchCrowd(true));
  process.exit();
}
