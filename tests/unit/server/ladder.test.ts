import { beforeEach, expect, it } from 'vitest';
import { QualifyingLevelLO } from '#config/table/ladder';
import { BattleOutcome, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { placeAt } from '#rules/ladder/levels';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { CLOCK_TOLERANCE } from '#server/game/days';
import { give } from '#server/game/entities';
import { climber, earningsOf, ladderOf, placeOf, standAt } from '#server/game/ladder/state';
import { peopleOn } from '#server/game/people/index';
import { endedPeriods, lettersOf } from '#server/game/world/index';
import battle from '#server/modules/Battle';
import ladder from '#server/modules/Qualifying';
import ranking from '#server/modules/Ranking';
import { diamonds } from '#tables/game/codes';
import { giveTeam } from './giveTeam';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const [HOUR, DAY] = [3_600_000, 86_400_000];
/** Noon of the last day of a season. */
const LAST_DAY = Date.UTC(2026, 0, 18, 4);
let testWorld: TestWorld;
let anna: TestPlayer;

async function joinLadder(name: string, level = 110): Promise<TestPlayer> {
  const who = await testWorld.join(name);
  adventureOf(who.player).record = 110;
  giveTeam(who.player, level);
  who.player.role.fightCap = level * 1000;
  return who;
}

beforeEach(async () => {
  testWorld = await startTestWorld(LAST_DAY);
  anna = await joinLadder('anna');
});

const refused = (asked: Promise<unknown>) => expect(asked).rejects.toThrow();
const infoOf = async (who: TestPlayer) => (await who.ask(ladder, 'GetClientInfo')).player;
const lettersTo = (who: TestPlayer) =>
  lettersOf(who.player, who.id).filter(({ kind }) => kind === MailType.EMailTypeServerQualifying);

it('there are five battles a day: a win adds a star, and more battles can be bought', async () => {
  anna = await joinLadder('anna', 160);
  expect(await infoOf(anna)).toMatchObject({ level: 1, hLevel: 1, cBattleTimes: 5 });
  // Five wins lead through the stars of bronze and the match for promotion.
  for (const level of [2, 3, 4, 5, 6]) {
    const { battleRecord } = await anna.ask(ladder, 'StartMatch');
    const watched = anna.pushes.findLast((push) => push instanceof SBattleInfoP_Battle_S2C);
    expect([watched?.battleInfo?.uuid, watched?.result]).toEqual([
      battleRecord?.battleUuid,
      battleRecord?.result,
    ]);
    expect(await infoOf(anna)).toMatchObject({ level, hLevel: level, promotionL: level === 5 ? [0, 0] : [] });
  }
  await refused(anna.ask(ladder, 'StartMatch'));
  give(anna.player, [diamonds(1000)]);
  await refused(anna.ask(ladder, 'BuyBattleTimes', { num: 3 }));
  expect((await anna.ask(ladder, 'BuyBattleTimes', { num: 2 })).player?.cBattleTimes).toBe(2);
  for (const code of [1, 2]) await anna.ask(ladder, 'ReceiveBattleTimesReward', { code });
  await refused(anna.ask(ladder, 'ReceiveBattleTimesReward', { code: 2 }));
  await clock.advance(DAY);
  expect(await infoOf(anna)).toMatchObject({
    cBattleTimes: 7,
    buyBattleTimes: 0,
    dailyBattleTimesTargeted: [],
  });
  const letters = lettersOf(anna.player, anna.id).map(({ amounts }) => amounts);
  expect(letters, 'the third reward was not claimed').toContainEqual([diamonds(15)]);
});

it('players are matched with each other, also while one is away, and both can replay the match', async () => {
  const bella = await joinLadder('bella');
  await bella.ask(ladder, 'StartMatch');
  bella.leave();
  const { battleRecord } = await anna.ask(ladder, 'StartMatch');
  expect([battleRecord?.attackBaseInfo?.name, battleRecord?.defenceBaseInfo?.name]).toEqual([
    anna.player.role.name,
    bella.player.role.name,
  ]);
  // Two players meet once a day.
  expect((await anna.ask(ladder, 'StartMatch')).battleRecord?.defenceBaseInfo?.playerId).not.toBe(bella.id);

  const back = await testWorld.join('bella');
  const seen = [...((await infoOf(back))?.battleRecordL ?? [])].at(-1);
  expect(seen).toMatchObject({ battleUuid: battleRecord?.battleUuid, challengerId: anna.id });
  expect([seen?.result, battleRecord?.result].sort()).toEqual([
    BattleOutcome.EBattleResultWin,
    BattleOutcome.EBattleResultLose,
  ]);
  await back.ask(battle, 'BattlePlayBack', { uuids: [seen?.battleUuid ?? ''] });
  expect(back.pushes.some((push) => push instanceof SBattleInfoP_Battle_S2C)).toBe(true);
});

it('a player who is away at the end of a season is paid once, and begins the next one league lower', async () => {
  await anna.ask(ladder, 'StartMatch');
  standAt(anna.player, placeAt(14));
  const late = await joinLadder('late');
  await infoOf(late);
  const { since } = ladderOf(anna.player);
  anna.leave();
  await clock.advance(13 * HOUR);
  const earned = earningsOf(14, LAST_DAY / 1000 + 12 * 3600 - since);
  expect(earned.every(([, , num]) => num > 0)).toBe(true);

  await infoOf(late);
  const back = await testWorld.join('anna');
  expect(await infoOf(back)).toMatchObject({ level: 9, hLevel: 14, season: 1 });
  expect(ladderOf(back.player).since - since).toBeGreaterThanOrEqual(12 * 3600);
  const [letter, ...more] = lettersTo(back);
  expect([letter.amounts, more]).toEqual([expect.arrayContaining([diamonds(150), ...earned]), []]);
  // A player without a match gets only the earnings of the league.
  expect(lettersTo(late)[0].amounts).toEqual(earningsOf(1, 12 * 3600));

  await clock.advance(HOUR);
  await infoOf(back);
  await clock.advance(14 * DAY);
  expect((await infoOf(back))?.level).toBe(4);
  expect(lettersTo(back).length).toBe(2);
});

it('a season that an older version has paid isn’t paid again', async () => {
  await anna.ask(ladder, 'StartMatch');
  endedPeriods(anna.player).last.Qualifying = ladderOf(anna.player).season;
  anna.leave();
  await clock.advance(13 * HOUR);
  const back = await testWorld.join('anna');
  expect((await infoOf(back))?.season).toBe(1);
  expect(lettersTo(back)).toEqual([]);
});

it('a new season begins without the stars of the last one', async () => {
  const top = QualifyingLevelLO.store.length;
  const highest = () => Math.max(...peopleOn(anna.player).map((who) => placeOf(who).level));
  expect(highest()).toBeGreaterThan(top + 3);
  await clock.advance(13 * HOUR);
  expect(highest()).toBe(top);
});

it('a match that is being watched when the season ends counts for it, and pays once', async () => {
  anna = await joinLadder('anna', 235);
  await clock.advance(12 * HOUR - 5000);
  await infoOf(anna);
  standAt(anna.player, placeAt(15));
  await anna.ask(ladder, 'StartMatch');
  await clock.advance(10_000);
  // The match was won in the last seconds: the season ended in platinum, and the new one begins in gold.
  expect(await infoOf(anna)).toMatchObject({ level: 11, hLevel: 16, season: 1, cBattleTimes: 5 });
  await infoOf(anna);
  expect(lettersTo(anna).map(({ amounts }) => amounts)).toEqual([expect.arrayContaining([diamonds(200)])]);
});

it('a league’s earnings are claimed as they come, its prize once', async () => {
  climber(anna.player);
  await refused(anna.ask(ladder, 'ReceiveHangUpRewards'));
  await clock.advance(HOUR + 540_000);
  const { clientReward, player } = await anna.ask(ladder, 'ReceiveHangUpRewards');
  expect([...(clientReward?.money ?? []), ...(clientReward?.items ?? [])].map(({ num }) => num)).toEqual(
    expect.arrayContaining(earningsOf(1, 3600).map(([, , num]) => num)),
  );
  // The nine minutes since the last payment count for the next one.
  expect(Number(player?.lHangUpTargetedDt)).toBe(testWorld.world.now - 540);
  await refused(anna.ask(ladder, 'ReceiveHangUpRewards'));
  // The client's clock may be a second ahead.
  await clock.advance(59_000);
  await anna.ask(ladder, 'ReceiveHangUpRewards');
  await clock.advance(DAY);
  const full = await anna.ask(ladder, 'ReceiveHangUpRewards');
  expect(Number(full.player?.lHangUpTargetedDt)).toBe(testWorld.world.now + CLOCK_TOLERANCE);

  await refused(anna.ask(ladder, 'ReceiveHLevelReward', { code: 2 }));
  expect([
    ...((await anna.ask(ladder, 'ReceiveHLevelReward', { code: 1 })).player?.hLevelTargeted ?? []),
  ]).toEqual([1]);
  await refused(anna.ask(ladder, 'ReceiveHLevelReward', { code: 1 }));
});

it('a player who has missed a whole season finds its earnings after returning', async () => {
  climber(anna.player);
  anna.leave();
  await clock.advance(14 * DAY + 13 * HOUR);
  const back = await testWorld.join('anna');
  expect((await infoOf(back))?.season).toBe(2);
  const { clientReward } = await back.ask(ladder, 'ReceiveHangUpRewards');
  expect([...(clientReward?.items ?? [])].map(({ num }) => num)).toEqual([earningsOf(1, 12 * 3600)[0][2]]);
});

it('each area ranks its best fifty; a player can like each of them once a day, and five in all', async () => {
  const { areaId = 0, areas } = await anna.ask(ladder, 'GetClientInfo');
  expect([areaId, areas]).toEqual([1, 4]);
  const { ranks, rankThumbsUpRecordMap } = await anna.ask(ladder, 'GetRankByAreaId', { areaId });
  const ids = [...ranks].map(({ playerBaseInfo }) => Number(playerBaseInfo?.playerId));
  const levels = [...ranks].map(({ key }) => Number(key));
  expect([ids.length, levels]).toEqual([50, [...levels].sort((a, b) => b - a)]);
  const { selfRank } = await anna.ask(ranking, 'GetCommonRank', {
    rankType: RankingType.RankingTypeServerQualifying,
  });
  expect(JSON.parse(selfRank?.additionInfo ?? '')).toEqual({ qualifyingLevel: 1 });

  const [first] = ids;
  const reply = await anna.ask(ladder, 'ThumbsUpPlayer', { playerId: first, times: 1 });
  expect(reply.rankThumbsUpRecordMap.get(first)).toBe(1 + (rankThumbsUpRecordMap.get(first) ?? 0));
  await refused(anna.ask(ladder, 'ThumbsUpPlayer', { playerId: first, times: 1 }));
  for (const playerId of ids.slice(1, 5)) await anna.ask(ladder, 'ThumbsUpPlayer', { playerId, times: 1 });
  await refused(anna.ask(ladder, 'ThumbsUpPlayer', { playerId: ids[5], times: 1 }));
  await clock.advance(DAY);
  await anna.ask(ladder, 'ThumbsUpPlayer', { playerId: first, times: 1 });
});
