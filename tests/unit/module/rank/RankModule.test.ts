import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { RankEventType } from '#module/rank/RankEventType';
import { RankModule } from '#module/rank/RankModule';
import { GetCommonRankR_Ranking_S2C, RankingType } from '#proxy/proto/RankingProto';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
let ranks: RankModule;
let replies: (number | undefined)[];
const onReply = (reply: { err?: number } | undefined) => replies.push(reply && (reply.err ?? 0));

beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  ranks = RankModule.Ins;
  replies = [];
});
afterEach(() => vi.restoreAllMocks());

const requestedLists = () => line.sent.map(([, message]) => (message as { rankType: number }).rankType);
const answer = (request: number, err = 0) =>
  line.receive(new GetCommonRankR_Ranking_S2C(), { err }, line.sent[request][2]);
const lose = (request: number, reason: 'timeout' | 'closed') => {
  for (const arg of line.sent[request][2]) if (arg instanceof RequestWaiter) arg.fail({ reason });
};

it('sends one request for all callers of a list, and requests one list at a time', () => {
  for (const list of [
    RankingType.RankingTypeFightCap,
    RankingType.RankingTypeGuild,
    RankingType.RankingTypeFightCap,
  ])
    ranks.getRankList(list, undefined, undefined, onReply);
  expect(requestedLists()).toEqual([RankingType.RankingTypeFightCap]);
  answer(0);
  expect([requestedLists(), replies]).toEqual([
    [RankingType.RankingTypeFightCap, RankingType.RankingTypeGuild],
    [0, 0],
  ]);
});

it('caches an answer for as long as the caller allows, and a refusal not at all', () => {
  const list = RankingType.RankingTypeChampion;
  const eventErrors: unknown[] = [];
  ranks.addListener(RankEventType.GetRankList, (_, [, reply]) =>
    eventErrors.push((reply as { err: number }).err),
  );
  ranks.getRankList(list, undefined, undefined, onReply);
  answer(0, 11545);
  ranks.getRankList(list, undefined, undefined, onReply);
  answer(1);
  ranks.getRankList(list, undefined, undefined, onReply);
  expect([requestedLists().length, replies, eventErrors]).toEqual([2, [11545, 0, 0], [11545, 0]]);
  ranks.getRankList(list, 0, 0, onReply);
  ranks.clearLocalRankList(list);
  expect([requestedLists().length, ranks.getLocalRankList(list)]).toEqual([3, undefined]);
});

it('the player’s own rank stays known until the next list arrives, so that screens can go on showing it', () => {
  const list = RankingType.RankingTypeChampion;
  ranks.getRankList(list);
  line.receive(new GetCommonRankR_Ranking_S2C(), { selfRank: { rank: 7 } as never }, line.sent[0][2]);
  ranks.clearLocalRankList(list);
  expect(ranks.ownRankIn(list)).toBe(7);
});

it('requests a list again after a lost answer, and goes on to the next list if all answers are lost', () => {
  ranks.getRankList(RankingType.RankingTypeChampion, undefined, undefined, onReply);
  ranks.getRankList(RankingType.RankingTypeGuild, undefined, undefined, onReply);
  ranks.getRankList(RankingType.RankingTypeFightCap, undefined, undefined, onReply);
  lose(0, 'timeout');
  answer(1);
  expect(replies).toEqual([0]);
  for (const request of [2, 3, 4]) lose(request, 'timeout');
  answer(5);
  expect(replies).toEqual([0, undefined, 0]);
});

it('requests a list again after a reconnect if its answer was lost with the connection', () => {
  ranks.getRankList(RankingType.RankingTypeGuild, undefined, undefined, onReply);
  lose(0, 'closed');
  ranks.onUpdateData();
  answer(1);
  expect(replies).toEqual([0]);
});
