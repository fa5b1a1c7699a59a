import { afterEach, beforeEach, expect, it, onTestFinished } from 'vitest';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { GuildPosition, GuildUpdateP_Guild_S2C, GuildUpdateType, WarPhase } from '#proxy/proto/GuildProto';
import { GuildWarInfoP_GuildWar_S2C, type RouteBattleRecord_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { clock } from '#runtime/Clock';
import { ErrorCode } from '#server/ErrorCode';
import { findBattle, workOut } from '#server/game/battles/battles';
import { simulateGuild } from '#server/game/guild/lives';
import { enter, guildOf, guildsOf, leave, newMember } from '#server/game/guild/state';
import {
  actsOf,
  addActs,
  beginWarAt,
  leagueOf,
  pairsOf,
  warGuild,
  warState,
} from '#server/game/guildWar/league';
import { standingsOf } from '#server/game/guildWar/records';
import { timesFrom, warPace } from '#server/game/guildWar/times';
import { heroesOf } from '#server/game/heroes/state';
import { ranksOf } from '#server/game/rankings/rankings';
import { rankReward } from '#server/game/rankings/rankRewards';
import { lettersOf } from '#server/game/world/index';
import guilds from '#server/modules/Guild';
import war from '#server/modules/GuildWar';
import loginGame from '#server/modules/LoginGame';
import { createTestWorld, startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const { EBattleResultWin: WON, EBattleResultLose: LOST } = BattleOutcome;
const { EGuildPositionTypePresident: LEADER, EGuildPositionTypePresbyter: ELDER } = GuildPosition;

let testWorld: TestWorld;
let anna: TestPlayer;
let bella: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
  bella = await testWorld.join('bella');
  const [, , , home] = guildsOf(anna.player);
  enter(anna.player, home, newMember(anna.id, testWorld.world.now, LEADER));
  enter(bella.player, home, newMember(bella.id, testWorld.world.now, ELDER));
});
afterEach(async () => {
  warPace.phase = undefined;
});

const pass = (seconds: number) => clock.advance(seconds * 1000);
const begin = (round: number, phase: WarPhase, seconds = 0) =>
  beginWarAt(testWorld.world, round, phase, seconds);
const home = () => guildOf(anna.player)?.id ?? 0;
const roadOf = async (who: TestPlayer) =>
  (await who.ask(war, 'GetGuildWarInfo')).self?.routes.find(({ entities }) =>
    entities.some(({ baseInfo }) => baseInfo?.playerId === who.id),
  )?.index;

it('accepts enrolments, moves and flares only in their phase, from members with the right, and up to the limit', async () => {
  begin(2, WarPhase.LockTeam);
  const refused = (asked: Promise<unknown>, code = ErrorCode.BadRequest) =>
    expect(asked).rejects.toMatchObject({ code });
  await refused(anna.ask(war, 'Enroll'), ErrorCode.NotOpen);
  await refused(anna.ask(war, 'ZhaoMing', { index: 1 }), ErrorCode.NotOpen);
  begin(2, WarPhase.Adjust, 60);
  // Who isn't on a road can't be moved.
  await anna.ask(war, 'ChangeRoute', { playerId: bella.id, index: 1 });
  expect(await roadOf(bella)).toBeUndefined();
  expect((await bella.ask(war, 'Enroll')).self?.selfEnrolled).toBe(true);
  const pushedInfo = anna.pushes.findLast((push) => push instanceof GuildWarInfoP_GuildWar_S2C);
  expect(pushedInfo?.self?.selfEnrolled).toBe(false);
  await refused(bella.ask(war, 'Enroll'));

  const before = (await roadOf(bella)) ?? 0;
  const index = (before % 3) + 1;
  // Another officer may have sent her there already.
  await anna.ask(war, 'ChangeRoute', { playerId: bella.id, index: before });
  expect(await roadOf(bella)).toBe(before);
  await refused(anna.ask(war, 'ChangeRoute', { playerId: bella.id, index: 4 }));
  await anna.ask(war, 'ChangeRoute', { playerId: bella.id, index });
  expect(await roadOf(bella)).toBe(index);
  // Repeated orders of a leader take little room, and the last ones count.
  const roads = async () =>
    (await anna.ask(war, 'GetGuildWarInfo')).self?.routes.map(({ entities }) =>
      Array.from(entities, ({ baseInfo }) => baseInfo?.playerId),
    );
  const wanted = await roads();
  for (let i = 0; i < 60; i++)
    for (const road of [(index % 3) + 1, index])
      await anna.ask(war, 'ChangeRoute', { playerId: bella.id, index: road });
  expect(await roads()).toEqual(wanted);
  expect(actsOf(leagueOf(testWorld.world), 2, home()).orders.length).toBeLessThan(101);

  await refused(bella.ask(war, 'ZhaoMing', { index: 1 }), ErrorCode.NoRight);
  await refused(anna.ask(war, 'ZhaoMing', { index: 0 }));
  await anna.ask(war, 'ZhaoMing', { index: 3 });
  await refused(anna.ask(war, 'ZhaoMing', { index: 1 }), ErrorCode.NoFlares);
  await pass(480);
  const { zmInfo, opponent } = await bella.ask(war, 'GetGuildWarInfo');
  expect([zmInfo?.zmCount, zmInfo?.routeInfo.length, opponent?.routes.length]).toEqual([1, 1, 0]);
  expect(zmInfo?.routeInfo[0].num).toBeGreaterThan(3);
});

/** Checks the order of the duels on a road: a fighter leaves after three wins or one defeat. */
function replayRoad({ records }: RouteBattleRecord_GuildWar_S2C): void {
  const duelsLeft = new Map<number, number>();
  for (const { challenger, beChallenger, result } of records) {
    const [winner, loser] = result === WON ? [challenger, beChallenger] : [beChallenger, challenger];
    for (const id of [winner, loser]) expect(duelsLeft.get(id) ?? 3).toBeGreaterThan(0);
    duelsLeft.set(winner, (duelsLeft.get(winner) ?? 3) - 1);
    duelsLeft.set(loser, 0);
  }
}

it('a client that asks for the battles once more gets none if the player has changed or left the guild', async () => {
  begin(2, WarPhase.Battle);
  const [, , , , other] = guildsOf(anna.player);
  for (const zone of leagueOf(testWorld.world).zones) {
    if (zone.includes(other.id)) zone.splice(zone.indexOf(other.id), 1);
  }
  const isAnswered = async () => {
    const { records } = await anna.ask(war, 'GetBattleRecord');
    const { guildInfos } = await anna.ask(war, 'GetBattleList');
    expect([records.length, guildInfos.length]).toEqual([0, 0]);
  };
  leave(anna.player, guildOf(anna.player) as never, anna.id, true);
  await isAnswered();
  enter(anna.player, other, newMember(anna.id, testWorld.world.now));
  await isAnswered();
});

it('decides a battle by the usual rules of fights, and shows its results only when it is over', async () => {
  begin(1, WarPhase.Adjust, 60);
  await anna.ask(war, 'Enroll');
  await pass(560);
  expect((await anna.ask(war, 'GetBattleRecord')).records).toHaveLength(0);
  // Anna leaves the guild below, and its battle still has her duels.
  const guildId = home();
  await pass(45);
  const { records, baseInfos } = await anna.ask(war, 'GetBattleRecord');
  expect(records).toHaveLength(3);
  const duels = records.flatMap((road) => [...road.records]);
  for (const road of records) replayRoad(road);
  for (const { battleUuid, result, challenger } of duels) {
    const battle = findBattle(testWorld.world, battleUuid);
    const isFirst = battle?.teams[0].playerId === challenger;
    const outcome = battle && workOut(battle).result;
    expect(isFirst ? outcome : outcome === WON ? LOST : WON).toBe(result);
  }
  expect(duels.some(({ challenger }) => challenger === anna.id)).toBe(true);
  expect(new Set(baseInfos.map(({ playerId }) => playerId)).size).toBe(baseInfos.length);

  const detailOf = (id: number) => anna.ask(war, 'GetBattleDetail', { round: 1, guildId: id });
  const battles = async () => [
    ...((await anna.ask(war, 'GetBattleList')).roundBattleInfos[0]?.battleInfos ?? []),
  ];
  const [ownBattle, ...others] = (await battles()).sort(
    (a, b) => Number(b.left?.guildId === guildId) - Number(a.left?.guildId === guildId),
  );
  expect([ownBattle.result > 0, ...others.map(({ result }) => result)]).toEqual([true, 0, 0, 0]);
  await expect(detailOf(others[0].left?.guildId ?? 0)).rejects.toMatchObject({ code: ErrorCode.NotOpen });
  await pass(360);
  expect((await battles()).every(({ result }) => result > 0)).toBe(true);
  const { left, right } = await detailOf(others[0].left?.guildId ?? 0);
  expect([left, right].map((side) => side?.guild?.id)).toEqual(
    [others[0].left, others[0].right].map((side) => side?.guildId),
  );

  leave(anna.player, guildOf(anna.player) as never, anna.id, true);
  const again = await bella.ask(war, 'GetBattleDetail', { round: 1, guildId });
  expect(again.records.flatMap((road) => [...road.records])).toEqual(duels);
});

it('fights with the teams that were locked, with the same result for all members', async () => {
  begin(1, WarPhase.Adjust, 590);
  await anna.ask(war, 'Enroll');
  const lineup = async () => {
    const { self } = await anna.ask(war, 'GetGuildWarInfo');
    const fighters = self?.routes.flatMap(({ entities }) => [...entities]) ?? [];
    return fighters.find(({ baseInfo }) => baseInfo?.playerId === anna.id)?.heroList.map(({ code }) => code);
  };
  const locked = await lineup();
  expect(locked?.length).toBeGreaterThan(1);
  await pass(15);
  await anna.ask(loginGame, 'Ping');
  for (const hero of heroesOf(anna.player).heroes.slice(1)) hero.pos = 0;
  expect(await lineup()).toEqual(locked);
  await pass(60);
  const records = async (who: TestPlayer) => (await who.ask(war, 'GetBattleRecord')).records;
  const [hers, his] = await Promise.all([records(anna), records(bella)]);
  expect(hers).toHaveLength(3);
  expect(his).toEqual(hers);
  expect(await lineup()).toEqual(locked);
});

it('pays for a league that has ended while the server was off', async () => {
  begin(7, WarPhase.Adjust, 590);
  await anna.ask(war, 'Enroll');
  await pass(1);
  await testWorld.close();
  await pass(12 * 3600);
  const next = createTestWorld(testWorld.world.accounts.files.folder);
  onTestFinished(() => next.close());
  const again = await next.join('anna');
  await again.ask(war, 'GetGuildWarInfo');
  const kinds = lettersOf(again.player, anna.id).map(({ kind }) => kind);
  expect(kinds).toContain(MailType.EMailTypeGuildWarRank);
  expect(kinds.filter((kind) => kind === MailType.EMailTypeGuildWarRank)).toHaveLength(1);
});

it('doesn’t pay again for rounds that an older version has paid', async () => {
  begin(2, WarPhase.Adjust, 590);
  await anna.ask(war, 'Enroll');
  await pass(500);
  await anna.ask(war, 'GetGuildWarInfo');
  const { world } = testWorld;
  expect(warState(world).owed).toHaveLength(1);
  for (const fighter of actsOf(warState(world), 2, home()).enrolled) delete fighter.isPaid;
  Object.assign(warState(world), { settled: 2 });
  await testWorld.close();
  const next = createTestWorld(world.accounts.files.folder);
  onTestFinished(() => next.close());
  const again = await next.join('anna');
  await again.ask(war, 'GetGuildWarInfo');
  expect(warState(next.world).owed).toHaveLength(1);
});

it('pays enrolled members at nine in the evening, for each round and for the places of the league', async () => {
  begin(7, WarPhase.Adjust, 10);
  const { start } = leagueOf(testWorld.world);
  await anna.ask(war, 'Enroll');
  await pass(24 * 60);
  await anna.ask(war, 'GetGuildWarInfo');
  const { score } = ranksOf(anna.player, RankingType.RankingTypeGuildWarScore, anna.player).reduce(
    (sum, { key }) => ({ score: sum.score + key }),
    { score: 0 },
  );
  // Seven rounds of four battles, which bring more than three points each.
  expect(score).toBeGreaterThan(7 * 4 * 3);
  expect(lettersOf(anna.player, anna.id)).toHaveLength(0);
  await pass(15 * 60);
  await anna.ask(war, 'GetGuildWarInfo');
  expect(leagueOf(testWorld.world).start).toBeGreaterThan(start);
  await pass(10 * 3600);
  await anna.ask(war, 'GetGuildWarInfo');
  const kinds = lettersOf(anna.player, anna.id).map(({ kind }) => kind);
  const { EMailTypeGuildWarWin: Win, EMailTypeGuildWarLose: Lose, EMailTypeGuildWarDraw: Draw } = MailType;
  expect(kinds.filter((kind) => [Win, Lose, Draw].includes(kind))).toHaveLength(1);
  expect(kinds).toContain(MailType.EMailTypeGuildWarRank);
  expect(lettersOf(bella.player, bella.id)).toHaveLength(0);
});

it.each([
  ['has changed the guild during a league, for the better place of the two', false],
  ['has fought for a guild that was dissolved afterwards', true],
])('pays a player who %s', async (_, isDissolved) => {
  begin(7, WarPhase.Relax, 170);
  const league = leagueOf(testWorld.world);
  await anna.ask(war, 'GetGuildWarInfo');
  const guilds = standingsOf(league, 1).map(({ guildId }) => guildId);
  for (const [i, guildId] of [guilds[0], guilds[7]].entries())
    addActs(league, i + 1, guildId, { enrolled: [{ id: anna.id, dt: testWorld.world.now }] });
  const best = warGuild(testWorld.world, guilds[0]);
  for (const { id } of isDissolved && best ? [...best.members] : [])
    leave({ ...anna.player, server: Math.floor(guilds[0] / 10_000) }, best as never, id, false);
  expect(warGuild(testWorld.world, guilds[0]) === undefined).toBe(isDissolved);
  await pass(10 * 3600);
  await anna.ask(war, 'GetGuildWarInfo');
  const letters = lettersOf(anna.player, anna.id).filter(
    ({ kind }) => kind === MailType.EMailTypeGuildWarRank,
  );
  expect(letters.map(({ gaps }) => gaps)).toEqual([[1]]);
});

it('pays a player who has fought in two zones for the place with the larger reward', async () => {
  begin(7, WarPhase.Relax, 170);
  const league = leagueOf(testWorld.world);
  await anna.ask(war, 'GetGuildWarInfo');
  const guilds = [standingsOf(league, 1)[1], standingsOf(league, 2)[0]];
  for (const [i, { guildId }] of guilds.entries())
    addActs(league, i + 1, guildId, { enrolled: [{ id: anna.id, dt: testWorld.world.now }] });
  await pass(10 * 3600);
  await anna.ask(war, 'GetGuildWarInfo');
  const letters = lettersOf(anna.player, anna.id).filter(
    ({ kind }) => kind === MailType.EMailTypeGuildWarRank,
  );
  const reward = rankReward(RankingType.RankingTypeGuildWarScorePeak, 2);
  expect(letters.map(({ amounts }) => amounts)).toEqual([reward]);
});

it('pays for a round whose two guilds are dissolved before their battle', async () => {
  begin(7, WarPhase.Adjust, 60);
  await anna.ask(war, 'Enroll');
  const { opponent, self } = await anna.ask(war, 'GetGuildWarInfo');
  for (const guildId of [opponent, self].map((side) => side?.guild?.id ?? 0)) {
    const guild = warGuild(testWorld.world, guildId);
    const realm = { ...anna.player, server: Math.floor(guildId / 10_000) };
    for (const { id } of [...(guild?.members ?? [])]) leave(realm, guild as never, id, false);
    expect(warGuild(testWorld.world, guildId)).toBeUndefined();
  }
  await pass(10 * 3600);
  await anna.ask(war, 'GetGuildWarInfo');
  const kinds = lettersOf(anna.player, anna.id).map(({ kind }) => kind);
  expect(kinds).toContain(MailType.EMailTypeGuildWarWin);
});

it('only the best guilds of the strongest zone can use the flags that they have won', async () => {
  begin(7, WarPhase.Relax, 170);
  const guild = guildOf(anna.player);
  const [strongest] = leagueOf(testWorld.world).zones;
  const [top] = guildsOf(anna.player);
  expect(strongest).toContain(top.id);
  const wear = () =>
    anna.ask(guilds, 'ChangeAvatar', { icon: 'gonghui_img_tuan1', avatar: 'gonghui_img_qizi12' });
  await expect(wear()).rejects.toMatchObject({ code: ErrorCode.BadRequest });
  leave(anna.player, guild as never, anna.id, true);
  enter(anna.player, top, newMember(anna.id, testWorld.world.now, LEADER));
  await pass(900);
  // Without news of neighbours, only the flags are a reason to fetch the guild's data again.
  simulateGuild(anna.player, top);
  anna.pushes.length = 0;
  await anna.ask(war, 'GetGuildWarInfo');
  const updates = anna.pushes.filter((push) => push instanceof GuildUpdateP_Guild_S2C);
  expect(updates.map(({ updateType }) => updateType)).toContain(GuildUpdateType.Base);
  const { guildDetail } = await anna.ask(guilds, 'GetPlayerGuild');
  const rank = top.honour?.rank ?? 0;
  expect(rank).toBeGreaterThan(0);
  expect([...(guildDetail?.exAvatars ?? [])].map(({ id }) => id)).toEqual(
    rank === 1 ? [11, 12] : rank <= 3 ? [11] : [],
  );
  if (rank === 1) await wear();
  else await expect(wear()).rejects.toBeDefined();
});

it('each guild of a zone meets each other once, and phases follow each other without gaps', () => {
  const met = [1, 2, 3, 4, 5, 6, 7].flatMap((round) => pairsOf([1, 2, 3, 4, 5, 6, 7, 8], round));
  expect(new Set(met.map((pair) => [...pair].sort().join())).size).toBe(28);
  warPace.phase = 20;
  const { rounds, end } = timesFrom(1000);
  const phases = rounds.flatMap(({ sInfos }) => sInfos);
  expect(phases.every(({ startDt }, i) => startDt === 1000 + 20 * i)).toBe(true);
  expect([phases.length, end]).toEqual([44, 1000 + 44 * 20]);
});
