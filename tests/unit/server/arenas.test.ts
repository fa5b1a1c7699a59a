import { beforeEach, expect, it } from 'vitest';
import { BattleOutcome, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { ArenaZone, EntityType } from '#proxy/proto/CommonProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { OPPONENT_OFFSETS } from '#rules/arena/points';
import { clock } from '#runtime/Clock';
import { ErrorCode } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { letIn } from '#server/game/arena/war';
import { entityKinds, give } from '#server/game/entities';
import { person } from '#server/game/people/index';
import { rankReward } from '#server/game/rankings/rankRewards';
import { lettersOf } from '#server/game/world/index';
import { timePasses } from '#server/game/world/time';
import battles from '#server/modules/Battle';
import ranking from '#server/modules/Ranking';
import season from '#server/modules/SeasonArena';
import war from '#server/modules/ServerArena';
import { diamonds, Item, item } from '#tables/game/codes';
import { giveTeam } from './giveTeam';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const [HOUR, DAY] = [3_600_000, 86_400_000];
/** Noon of a Sunday. */
const SUNDAY = Date.UTC(2026, 0, 18, 4);
let testWorld: TestWorld;
let anna: TestPlayer;

async function joinArena(name: string, level = 40): Promise<TestPlayer> {
  const who = await testWorld.join(name);
  adventureOf(who.player).record = 40;
  giveTeam(who.player, level);
  // A request that clients send at each login opens the arena.
  await who.ask(season, 'GetSeasonArenaInfo');
  return who;
}

beforeEach(async () => {
  testWorld = await startTestWorld(SUNDAY);
  anna = await joinArena('anna', 200);
});

const refused = (asked: Promise<unknown>) => expect(asked).rejects.toThrow();
const tickets = ({ player }: TestPlayer) =>
  entityKinds[EntityType.EEntityTypeItem]?.count?.(player, Item.ArenaTicket);
const idsOf = (list: Iterable<{ baseInfo?: { playerId?: number } }>) =>
  [...list].map(({ baseInfo }) => Number(baseInfo?.playerId));
const offersTo = async (who: TestPlayer) => idsOf((await who.ask(season, 'Refresh')).chalList);
const lettersTo = (who: TestPlayer, kind: MailType) =>
  lettersOf(who.player, who.id).filter((letter) => letter.kind === kind);
const scoresOf = ({ attackKeyStr, defenceKeyStr }: BattleRecord_GameDef_S2C) =>
  [attackKeyStr, defenceKeyStr].map((text) => JSON.parse(text));

it('opens with tickets, and offers five opponents around the player’s own points; each fight takes a ticket', async () => {
  const newcomer = await testWorld.join('early');
  await refused(newcomer.ask(season, 'GetSeasonArenaInfo'));
  expect((await anna.ask(season, 'GetSeasonArenaInfo')).info).toMatchObject({ grade: 1000, dailyCount: 0 });
  await clock.advance(15_000);
  const { chalList } = await anna.ask(season, 'Refresh');
  const grades = [...chalList].map(({ grade }) => grade);
  expect(grades.every((grade, i) => Math.abs(grade - 1000 - OPPONENT_OFFSETS[i]) < 20)).toBe(true);
  expect(tickets(anna)).toBe(5);
  const unknown = anna.ask(season, 'Challenge', { targetId: 999 });
  await expect(unknown).rejects.toMatchObject({ code: ErrorCode.OpponentsChanged });

  for (let fights = 1; fights <= 5; fights++) {
    const [targetId] = await offersTo(anna);
    const { info, extInfo, clientCost } = await anna.ask(season, 'Challenge', { targetId });
    const battle = anna.pushes.findLast((push) => push instanceof SBattleInfoP_Battle_S2C);
    expect([battle?.battleInfo?.uuid, battle?.result]).toEqual([
      extInfo?.battleUuid,
      BattleOutcome.EBattleResultWin,
    ]);
    expect(battle?.clientReward?.money.length).toBe(1);
    expect([info?.dailyCount, clientCost?.items.length]).toEqual([fights, 1]);
    expect(Number(extInfo?.grade)).toBeGreaterThan(12);
  }
  const [targetId] = await offersTo(anna);
  await refused(anna.ask(season, 'Challenge', { targetId }));
  give(anna.player, [diamonds(1000)]);
  await anna.ask(season, 'BuyChallengeCount', { num: 2 });
  await anna.ask(season, 'Challenge', { targetId });
  expect(tickets(anna)).toBe(1);
  await clock.advance(DAY);
  expect((await anna.ask(season, 'GetSeasonArenaInfo')).info?.dailyCount).toBe(0);
  expect(tickets(anna)).toBe(6);
});

it('a player can be challenged while away, without loss; both see the fight and can replay it', async () => {
  const bella = await joinArena('bella', 20);
  bella.leave();
  expect(await offersTo(anna)).toContain(bella.id);
  const { extInfo } = await anna.ask(season, 'Challenge', { targetId: bella.id });
  expect([extInfo?.grade, extInfo?.tGrade]).toEqual([12, 0]);
  // A player can challenge the same opponent once a day.
  expect(await offersTo(anna)).not.toContain(bella.id);

  const back = await testWorld.join('bella');
  const [mine] = (await anna.ask(season, 'GetBattleRecord')).records;
  const [hers] = (await back.ask(season, 'GetBattleRecord')).records;
  expect(hers).toEqual(mine);
  expect([Number(hers.attackBaseInfo?.playerId), hers.result]).toEqual([
    anna.id,
    BattleOutcome.EBattleResultWin,
  ]);
  expect(scoresOf(hers)).toEqual([
    { rKey: 1012, pKey: 1000 },
    { rKey: 1000, pKey: 1000 },
  ]);
  await back.ask(battles, 'BattlePlayBack', { uuids: [hers.battleUuid] });
  expect(back.pushes.some((push) => push instanceof SBattleInfoP_Battle_S2C)).toBe(true);

  // An online player loses the points that the challenger wins.
  const carla = await joinArena('carla', 200);
  await carla.ask(season, 'Refresh');
  await clock.advance(15_000);
  await carla.ask(season, 'Challenge', { targetId: back.id });
  expect((await back.ask(season, 'GetSeasonArenaInfo')).info?.grade).toBe(988);
});

it('neighbours challenge each player twice a day, which costs nothing while the player is away', async () => {
  const weak = await joinArena('weak', 1);
  weak.leave();
  await clock.advance(3 * DAY);
  const back = await testWorld.join('weak');
  const records = [...(await back.ask(season, 'GetBattleRecord')).records];
  expect(records.length).toBe(6);
  expect(new Set(records.map(({ defenceBaseInfo }) => Number(defenceBaseInfo?.playerId)))).toEqual(
    new Set([weak.id]),
  );
  expect((await back.ask(season, 'GetSeasonArenaInfo')).info?.grade).toBe(1000);
});

it('a player who is away at the end of a day and a week is paid once for each', async () => {
  const late = await joinArena('late');
  anna.leave();
  // The next request of any player ends them: the day at 21:00, the week at midnight.
  const letters = [];
  for (const hours of [8.9, 0.2, 3.9]) {
    await clock.advance(hours * HOUR);
    await late.ask(season, 'GetSeasonArenaInfo');
    letters.push(lettersOf(late.player, anna.id).length);
  }
  expect(letters).toEqual([0, 1, 2]);
  const back = await testWorld.join('anna');
  const { info } = await back.ask(season, 'GetSeasonArenaInfo');
  await back.ask(season, 'Refresh');
  for (const [kind, list] of [
    [MailType.EMailTypeSeasonArenaDailyRank, RankingType.RankingTypeSeasonArenaDaily],
    [MailType.EMailTypeSeasonArenaSeasonRank, RankingType.RankingTypeSeasonArenaWeek],
  ] as const) {
    const [{ gaps, amounts }, ...more] = lettersTo(back, kind);
    expect([amounts, more]).toEqual([rankReward(list, Number(gaps[0])), []]);
  }
  const { selfRank } = await back.ask(ranking, 'GetCommonRank', {
    rankType: RankingType.RankingTypeSeasonArenaDaily,
  });
  expect([selfRank?.rank, Number(selfRank?.key)]).toEqual([info?.rank, info?.grade]);
});

it('the rewards of several days without players arrive also if the server stops while it sends them', async () => {
  const daily = () => lettersTo(anna, MailType.EMailTypeSeasonArenaDailyRank).length;
  anna.leave();
  await clock.advance(3 * DAY);
  for (const _ of timePasses(anna.player)) if (daily()) break;
  expect(daily()).toBe(1);
  anna = await testWorld.join('anna');
  expect(daily()).toBe(3);
});

const warInfo = (who: TestPlayer) => who.ask(war, 'GetServerArenaInfo');

it('the best of all servers fight in three zones, five times a day, and bought fights stay', async () => {
  await clock.advance(15_000);
  expect(await warInfo(anna)).toMatchObject({ inWar: false });
  await refused(anna.ask(war, 'Refresh'));
  letIn(anna.player, ArenaZone.Peak);
  const { inWar, warType, info, chalList } = await warInfo(anna);
  expect([inWar, warType, info?.grade, info?.dailyCount]).toEqual([true, ArenaZone.Peak, 1000, 5]);
  expect(chalList.length).toBe(5);
  const peak = { rankType: RankingType.RankingTypeServerArena };
  const { ranks, selfRank } = await anna.ask(ranking, 'GetCommonRank', peak);
  const servers = new Set([...ranks].map(({ playerBaseInfo }) => playerBaseInfo?.serverId));
  expect([servers.size, ranks.length, selfRank?.rank]).toEqual([4, 173, info?.rank]);

  give(anna.player, [diamonds(1000), item(Item.ServerArenaTicket, 1)]);
  await refused(anna.ask(war, 'BuyChallengeCount', { num: 6 }));
  await anna.ask(war, 'BuyChallengeCount', { num: 2 });
  expect((await anna.ask(war, 'UseCountItem', { num: 1 })).info).toMatchObject({
    dailyCount: 8,
    buyChalCount: 2,
  });
  for (let left = 7; left >= 2; left--) {
    const [targetId] = idsOf((await anna.ask(war, 'Refresh')).chalList);
    const reply = await anna.ask(war, 'Challenge', { targetId });
    expect(reply.info?.dailyCount).toBe(left);
  }
  expect([...(await anna.ask(war, 'GetBattleRecord')).records].length).toBe(6);
  await clock.advance(13 * HOUR);
  // Two bought fights are left from the day before.
  letIn(anna.player);
  expect((await warInfo(anna)).info).toMatchObject({ dailyCount: 7, buyChalCount: 0, grade: 1000 });
});

it('a war that ends while its players are away pays each once, and tells who has risen or dropped out', async () => {
  await clock.advance(DAY);
  letIn(anna.player);
  const fights = async () => {
    for (let left = 5; left > 0; left--) {
      const { chalList } = await anna.ask(war, 'Refresh');
      await anna.ask(war, 'Challenge', { targetId: idsOf(chalList)[0] });
    }
  };
  // Anna gets the team of the strongest neighbour.
  const { Hero, Equip, Summoner } = person(testWorld.world, 1)?.role.parts ?? {};
  Object.assign(anna.player.role.parts, structuredClone({ Hero, Equip, Summoner }));
  adventureOf(anna.player).record = 230;
  await fights();
  await clock.advance(DAY);
  await fights();
  const { info } = await warInfo(anna);
  expect(info?.rank).toBe(1);
  anna.leave();
  // Longer than the time for which the server catches up.
  await clock.advance(70 * DAY);
  anna = await testWorld.join('anna');
  await warInfo(anna);
  const [letter, ...more] = lettersTo(anna, MailType.EMailTypeServerArenaRankRewards);
  expect([letter.gaps.length, more]).toEqual([1, []]);
  expect(lettersTo(anna, MailType.EMailTypeServerArenaRise).length).toBe(1);
  // She no longer is among the best of her server, and gets one letter about it.
  expect(lettersTo(anna, MailType.EMailTypeServerArenaNotJoin).length).toBe(1);
  expect((await warInfo(anna)).inWar).toBe(false);
});
