import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { MailType, NewMailP_Mail_S2C } from '#proxy/proto/MailProto';
import { clock } from '#runtime/Clock';
import { ErrorCode } from '#server/ErrorCode';
import { findBattle, makeBattles, newBattle, workOut } from '#server/game/battles/battles';
import { type Person, person, personTeam } from '#server/game/people/index';
import {
  asTimePasses,
  atEnd,
  DAYS,
  inTurns,
  lettersOf,
  type Period,
  periodAt,
  sendMail,
  shared,
  type Timetable,
  WEEKS,
} from '#server/game/world/index';
import { turn } from '#server/game/world/inTurns';
import loginGame from '#server/modules/LoginGame';
import { loadRoutes } from '#server/socket/loadRoutes';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { createTestWorld, TestPlayer } from './testWorld';

const [HOUR, DAY] = [3600, 86_400];
/** Start of a Monday in the servers' time zone. */
const MONDAY = Date.UTC(2026, 0, 4, 16) / 1000;
const folder = mkdtempSync(join(tmpdir(), 'world-'));

let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;
let intervals: [from: number, to: number, isIn: boolean][] = [];
let ends: [server: number | undefined, number: number][] = [];

const notes = shared('Notes', () => ({ all: [] as string[], added: 7 }));

beforeAll(async () => {
  readGame(main, preload);
  await loadRoutes();
  clock.takeOver((MONDAY + 10 * HOUR) * 1000);
  asTimePasses((player, from, to) => intervals.push([from, to, player.isOnline]));
  asTimePasses(() => {
    throw new Error('a broken module');
  });
  atEnd('Test', DAYS, ({ server }, { number }) => ends.push([server, number]));
  atEnd('TestForAll', WEEKS, ({ server }, { number }) => ends.push([server, number]), true);
});
beforeEach(async () => {
  testWorld = createTestWorld(folder, () => undefined);
  anna = await testWorld.join('anna');
  intervals = [];
  ends = [];
});
afterEach(async () => {
  await testWorld.close();
  rmSync(folder, { recursive: true });
});

const now = () => testWorld.world.now;
const pass = (seconds: number) => clock.advance(seconds * 1000);
const ask = (who: TestPlayer) => who.ask(loginGame, 'Ping');
/** Restarts the server with its files. */
async function restart(): Promise<void> {
  anna.leave();
  await testWorld.close();
  testWorld = createTestWorld(folder, () => undefined);
}

it('keeps shared state, for each game server and for all of them together', async () => {
  const elsewhere = { world: testWorld.world, server: 2 };
  const together = { world: testWorld.world, server: undefined };
  notes(anna.player).all.push('hello');
  notes(together).all.push('all');
  await restart();
  const after = { world: testWorld.world, server: 1 };
  expect(notes(after)).toEqual({ all: ['hello'], added: 7 });
  expect(notes({ ...together, world: testWorld.world }).all).toEqual(['all']);
  expect(notes({ ...elsewhere, world: testWorld.world }).all).toEqual([]);
  anna = await testWorld.join('anna');
});

it('reports each interval of time once, that of an absence before the player is online again', async () => {
  const start = now();
  await pass(15);
  await ask(anna);
  await ask(anna);
  anna.leave();
  await pass(3 * HOUR);
  await restart();
  anna = await testWorld.join('anna');
  expect(intervals).toEqual([
    [start, start + 15, true],
    [start + 15, now(), false],
  ]);
});

it('periods that end while the server is off are ended at its next start, the first and the last six at most', async () => {
  const today = periodAt(DAYS, now()).number;
  const bella = await testWorld.join('bella', 2);
  await pass(2 * DAY);
  await ask(anna);
  await ask(anna);
  const here = (days: readonly number[]) => days.map((day) => [1, today + day]);
  expect(ends).toEqual(here([0, 1]));
  ends = [];
  await restart();
  await pass(20 * DAY);
  anna = await testWorld.join('anna');
  const week = periodAt(WEEKS, now()).number;
  expect(ends).toEqual([
    ...here([2, 16, 17, 18, 19, 20, 21]),
    [undefined, week - 3],
    [undefined, week - 2],
    [undefined, week - 1],
  ]);
  ends = [];
  // The other game server ends its own days.
  await testWorld.join('bella', 2);
  expect(ends.map(([server]) => server)).toEqual(Array(7).fill(2));
  expect(bella.player.server).toBe(2);
});

const seasons: Timetable = { first: MONDAY, length: 5 * DAY, rest: 2 * DAY };
it.each<[string, Timetable, number, Partial<Period>]>([
  ['the first second of a day', DAYS, MONDAY, { start: MONDAY, end: MONDAY + DAY, next: MONDAY + DAY }],
  ['the last one', DAYS, MONDAY - 1, { start: MONDAY - DAY, end: MONDAY }],
  ['a Monday', WEEKS, MONDAY, { start: MONDAY, next: MONDAY + 7 * DAY }],
  ['a Sunday', WEEKS, MONDAY - 1, { start: MONDAY - 7 * DAY, next: MONDAY }],
  ['a season', seasons, MONDAY + 8 * DAY, { number: 1, start: MONDAY + 7 * DAY, end: MONDAY + 12 * DAY }],
  ['a rest', seasons, MONDAY + 6 * DAY, { number: 0, end: MONDAY + 5 * DAY, next: MONDAY + 7 * DAY }],
  ['before the first season', seasons, MONDAY - 1, { number: -1, next: MONDAY }],
])('knows the period of %s', (_when, table, at, expected) => {
  expect(periodAt(table, at)).toMatchObject(expected);
});

it('letters reach an online player at once, and wait for one who is away', async () => {
  const bella = await testWorld.join('bella');
  expect(readFileSync(join(folder, 'accounts/bella.json'), 'utf8')).toContain(`"id":${bella.id}`);
  bella.leave();
  const reward = [[3, 30000001, 5]] as const;
  for (const { player } of [anna, bella]) {
    sendMail(player, MailType.EMailTypeSeasonArenaDailyRank, reward, [3, reward]);
  }
  const arrived = [anna, bella].map(({ pushes }) =>
    pushes.filter((push) => push instanceof NewMailP_Mail_S2C),
  );
  expect(arrived.map(({ length }) => length)).toEqual([1, 0]);
  expect(arrived[0][0].mail).toMatchObject({
    key: MailType.EMailTypeSeasonArenaDailyRank,
    propertys: '[[1,3],[2,[[3,30000001,5]]]]',
    attachs: '[[3,30000001,5]]',
  });
  await restart();
  const after = await testWorld.join('bella');
  expect(lettersOf(after.player, after.id)).toMatchObject([{ amounts: reward }]);
  for (let i = 0; i < 120; i++) sendMail(after.player, MailType.EMailTypeSystem, [], [i]);
  expect(lettersOf(after.player, after.id)).toHaveLength(100);
  expect(lettersOf(after.player, after.id).at(-1)?.gaps).toEqual([119]);
});

it('delivers letters to all players a few at a time, and at once to players who read their mail', async () => {
  const names = Array.from({ length: 45 }, (_, i) => `reader${i}`);
  const readers = names.map((name, i) => {
    const role = { id: anna.id + 1 + i, createDt: 0, seenDt: 0, name, isNamed: true, level: 1, fightCap: 0 };
    return { ...role, avatar: '', frame: '', parts: {} as Record<string, { letters?: object[] }> };
  });
  const accounts = readers.map((role) => ({
    role,
    account: { record: { name: role.name, roles: { 1: role } }, file: { touch() {} } },
  }));
  const realRole = testWorld.world.accounts.role.bind(testWorld.world.accounts);
  vi.spyOn(testWorld.world.accounts, 'role').mockImplementation(
    (id) => (accounts.find(({ role }) => role.id === id) as never) ?? realRole(id),
  );
  const server = anna.player.server;
  for (const role of readers) {
    sendMail(
      { world: testWorld.world, server, role, isOnline: false } as never,
      MailType.EMailTypeSystem,
      [],
    );
  }
  const countDelivered = () => readers.filter(({ parts }) => parts.Letters?.letters?.length).length;
  const last = readers[44];
  expect([countDelivered(), lettersOf(anna.player, last.id).length, countDelivered()]).toEqual([0, 1, 1]);
  await clock.advance(300);
  expect(countDelivered()).toBe(21);
  await clock.advance(1000);
  expect(countDelivered()).toBe(45);
});

it('does long work in steps between requests, one task after the other', async () => {
  const done: string[] = [];
  const work = function* (name: string) {
    for (let i = 0; i < 12; i++) {
      const end = performance.now() + 4;
      while (performance.now() < end);
      yield;
    }
    done.push(name);
  };
  let served = 0;
  const serve = () => {
    served++;
    if (done.length < 2) setImmediate(serve);
  };
  setImmediate(serve);
  await Promise.all([inTurns(testWorld.world, work('first')), inTurns(testWorld.world, work('second'))]);
  expect(done).toEqual(['first', 'second']);
  expect(served).toBeGreaterThan(5);
});

it('refuses a request that has waited while its player logged in over another connection', async () => {
  const { ms } = turn;
  onTestFinished(() => void Object.assign(turn, { ms }));
  turn.ms = 0;
  await pass(15);
  const bought = vi.fn(() => ({}));
  const purchase = testWorld.world.answer(anna.player, bought, {});
  new TestPlayer(testWorld.world, 'anna', 1);
  await expect(purchase).rejects.toMatchObject({ code: ErrorCode.LoggedInElsewhere });
  expect(bought).not.toHaveBeenCalled();
});

it('a battle can be replayed by its id for a week', async () => {
  const teams = [anna.player, person(testWorld.world, 900) as Person].map((who, i) =>
    personTeam(i ? BattleSide.EBattleSideDefence : BattleSide.EBattleSideAttack, who),
  );
  const fight = () => newBattle(testWorld.world, BattleType.EBattleTypePvP, teams);
  const [first, second] = [fight(), fight()];
  await restart();
  expect(workOut(findBattle(testWorld.world, second.uuid) ?? first)).toEqual(workOut(second));
  expect(findBattle(testWorld.world, `${second.uuid}~3`)?.uuid).toBe(second.uuid);
  const [day, place] = second.uuid.split('-').map(Number);
  for (const name of ['', `${day}`, `${day}-${place + 1}`, `${day}-1`, `../${second.uuid}`, `${day}-1e9`]) {
    expect([name, findBattle(testWorld.world, name)]).toEqual([name, undefined]);
  }
  const file = join(folder, 'battles', `${day}.bin`);
  // Lists of battles go back seven times 24 hours, and still show this one.
  await pass(7 * DAY - 1);
  expect(findBattle(testWorld.world, second.uuid)).toBeDefined();
  await pass(DAY);
  expect(findBattle(testWorld.world, second.uuid)).toBeUndefined();
  fight();
  expect(existsSync(file)).toBe(false);
  anna = await testWorld.join('anna');
});

it('a duel between neighbours is computed again from its id', () => {
  makeBattles('t', (_world, uuid) => ({ uuid, type: BattleType.EBattleTypePvP, maxRound: 3, teams: [] }));
  expect(findBattle(testWorld.world, 't7')?.uuid).toBe('t7');
});
