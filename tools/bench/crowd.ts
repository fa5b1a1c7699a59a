import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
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
import { loadRoutes } from '#server/game/loadRoutes';
import { Player } from '#server/game/Player';
import { sendMail } from '#server/game/world/index';
import loginGame from '#server/modules/LoginGame';
import type { Connection } from '#server/socket/Connection';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { type Village, village } from '#tests/unit/server/village';
import { type Ratio, ratioOf } from './compare';

const ACCOUNTS = 500;
const ONLINE = 60;
/** Milliseconds for which one request may hold all others up. */
const LIMIT = 50;
/** After so many quarters of a second all letters have been brought. */
const CALM = 25;
const HOUR = 3600_000;
const DAY = 24 * HOUR;
const modules = join(import.meta.dirname, '../../server/modules');

/** Accounts that own something of everything, as if they had played here for weeks. */
async function populate(folder: string): Promise<void> {
  const town = village(folder, () => undefined);
  town.world.isRich = true;
  const { player } = await town.join('p0');
  await town.close();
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

/** In milliseconds. A busy machine lets the process wait, which isn't work. */
function now(): { wall: number; work: number } {
  const { user, system } = process.cpuUsage();
  return { wall: performance.now(), work: (user + system) / 1000 };
}

/** Tells for how long the process was busy at a stretch, without a look at the line. */
class Line {
  readonly slowest = new Map<string, number>();
  private last = now();
  private longest = 0;
  private isOpen = true;

  constructor() {
    this.beat();
  }

  /** Does something while others want to be served. */
  readonly time = async (name: string, act: () => unknown): Promise<void> => {
    await new Promise((resolve) => setImmediate(resolve));
    this.longest = 0;
    this.last = now();
    await act();
    this.note();
    this.slowest.set(name, Math.max(this.slowest.get(name) ?? 0, this.longest));
  };

  close(): void {
    this.isOpen = false;
  }

  private note(): void {
    const { wall, work } = now();
    this.longest = Math.max(this.longest, Math.min(wall - this.last.wall, work - this.last.work));
    this.last = { wall, work };
  }

  private beat(): void {
    this.note();
    if (this.isOpen) setImmediate(() => this.beat());
  }
}

interface Call {
  readonly name: string;
  readonly ask: (player: Player) => Promise<void>;
}

/** A request as the socket's side answers it. */
function callOf({ file, inGame }: ModuleHandlers, name: string, values: object = {}, what = ''): Call {
  const { messages, name: module } = Protocol.of(file);
  const [request, reply] = [name, `${name}R`].map((each) => messages.find((one) => one.name === each));
  return {
    name: `${module}.${name} ${what}`.trim(),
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
  for (const file of readdirSync(modules)) {
    const { default: module } = (await import(join(modules, file))) as { default: ModuleHandlers };
    // The console of those who try the game out is as slow as what they ask for.
    if (file === 'Test.ts') continue;
    for (const name of Object.keys(module.inGame)) calls.push(callOf(module, name));
    if (file !== 'Ranking.ts') continue;
    for (const [list, rankType] of Object.entries(RankingType)) {
      if (typeof rankType === 'number') calls.push(callOf(module, 'GetCommonRank', { rankType }, list));
    }
  }
  return calls;
}

/** Whatever a busy server is asked, and what it does by itself: how long it holds others up, at most. */
export async function benchCrowd(isTold = false): Promise<Ratio> {
  readGame(main, preload);
  await loadRoutes();
  clock.takeOver(Date.UTC(2026, 0, 5, 4));
  const folder = mkdtempSync(join(tmpdir(), 'crowd-'));
  await populate(folder);
  const town = village(folder, () => undefined);
  const line = new Line();
  const pass = (ms: number) =>
    line.time('(time)', async () => {
      // The disk has its own time: what is under way ends before the clock jumps.
      for (let i = 0; i < CALM; i++) {
        await clock.advance(250);
        await town.world.accounts.files.flush();
      }
      await clock.advance(ms);
    });
  const calls = await allCalls();
  // Everybody has been away for so long.
  for (const gap of [0, 10 * HOUR, DAY, 8 * DAY]) {
    await pass(gap);
    const people = await comeIn(town, line, pass);
    // What all see is worked out anew in each second.
    for (const wait of [1000, 60_000]) {
      await pass(wait);
      for (const [i, call] of calls.entries()) {
        if (i % 10 === 0) await pass(1000);
        await line.time(call.name, () => call.ask(people[i % people.length]));
      }
    }
    if (gap === DAY) await fightWar(people, calls, line, pass);
    for (const player of people) town.world.leave(player);
    // At first nothing runs as fast as it can.
    if (!gap) line.slowest.clear();
  }
  line.close();
  const slowest = [...line.slowest].sort(([, a], [, b]) => b - a);
  if (isTold) for (const [name, time] of slowest.slice(0, 40)) console.log(time.toFixed(1).padStart(8), name);
  await town.close();
  rmSync(folder, { recursive: true });
  return ratioOf(`server: longest wait with ${ACCOUNTS} players / limit, ms`, slowest[0][1], LIMIT);
}

const encode = (message: object) => {
  const { type } = Protocol.infoOf(message);
  QuickLZ.compress(BufferUtils.encode(message, type).finish());
};

/** Somebody who plays, without a socket. */
function playerOf({ world }: Village, name: string): Player {
  const account = world.accounts.get(name);
  const [role] = Object.values(account?.record.roles ?? {});
  if (!account || !role) throw new Error(`${name} has no role`);
  const connection = { isOpen: true, push: encode, close() {} } as unknown as Connection;
  return new Player(world, account, role, '', connection);
}

/** Some come in, and find room in the guilds. */
async function comeIn(town: Village, line: Line, pass: (ms: number) => Promise<void>): Promise<Player[]> {
  const people = Array.from({ length: ONLINE }, (_, i) => playerOf(town, `p${i}`));
  const told = callOf(loginGame, 'GetLoginGameCommonInfo');
  for (const player of people) {
    await pass(0);
    await line.time('coming in', () => town.world.admit(player));
    await line.time('being told of all', () => told.ask(player));
  }
  const homes = guildsOf(people[0]);
  for (const player of people) {
    const home = homes.find((guild) => roomIn(guild) > 0);
    if (home && !guildOf(player)) enter(player, home, newMember(player.id, town.world.now));
    sendMail(player, 1, []);
  }
  return people;
}

/** A round of the war in which everybody takes part. */
async function fightWar(
  people: readonly Player[],
  calls: readonly Call[],
  line: Line,
  pass: (ms: number) => Promise<void>,
): Promise<void> {
  const { world } = people[0];
  beginWarAt(world, 3, WarPhase.Adjust, 60);
  const league = leagueOf(world);
  for (const player of people) {
    const guild = guildOf(player);
    if (guild) addActs(league, 3, guild.id, { enrolled: [{ id: player.id, dt: world.now }] });
  }
  const looks = calls.filter(({ name }) => /^GuildWar|^Ranking/.test(name));
  // Adjusting, locked, fighting, over, and the next league.
  for (const seconds of [10, 545, 30, 300, 200, 3 * 3600]) {
    await pass(seconds * 1000);
    for (const [i, { name, ask }] of looks.entries()) {
      await line.time(`${name} (war)`, () => ask(people[i % people.length]));
    }
  }
}

if (process.argv[1] === import.meta.filename) {
  console.log(await benchCrowd(true));
  process.exit();
}
