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
let heard: (number | undefined)[];
const hear = (reply: { err?: number } | undefined) => heard.push(reply && (reply.err ?? 0));

beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  ranks = RankModule.Ins;
  heard = [];
});
afterEach(() => vi.restoreAllMocks());

const asked = () => line.sent.map(([, message]) => (message as { rankType: number }).rankType);
const answer = (request: number, err = 0) =>
  line.receive(new GetCommonRankR_Ranking_S2C(), { err }, line.sent[request][2]);
const lose = (request: number) => {
  for (const arg of line.sent[request][2]) if (arg instanceof RequestWaiter) arg.fail({ reason: 'timeout' });
};

it('asks once for what several want, one list after the other', () => {
  for (const list of [
    RankingType.RankingTypeFightCap,
    RankingType.RankingTypeGuild,
    RankingType.RankingTypeFightCap,
  ])
    ranks.getRankList(list, undefined, undefined, hear);
  expect(asked()).toEqual([RankingType.RankingTypeFightCap]);
  answer(0);
  expect([asked(), heard]).toEqual([
    [RankingType.RankingTypeFightCap, RankingType.RankingTypeGuild],
    [0, 0],
  ]);
});

it('holds an answer as long as the caller allows, and a refusal not at all', () => {
  const list = RankingType.RankingTypeChampion;
  const told: unknown[] = [];
  ranks.addListener(RankEventType.GetRankList, (_, [, reply]) => told.push((reply as { err: number }).err));
  ranks.getRankList(list, undefined, undefined, hear);
  answer(0, 11545);
  ranks.getRankList(list, undefined, undefined, hear);
  answer(1);
  ranks.getRankList(list, undefined, undefined, hear);
  expect([asked().length, heard, told]).toEqual([2, [11545, 0, 0], [11545, 0]]);
  ranks.getRankList(list, 0, 0, hear);
  ranks.clearLocalRankList(list);
  expect([asked().length, ranks.getLocalRankList(list)]).toEqual([3, undefined]);
});

it('a lost answer frees the next list', () => {
  ranks.getRankList(RankingType.RankingTypeGuild, undefined, undefined, hear);
  ranks.getRankList(RankingType.RankingTypeFightCap, undefined, undefined, hear);
  lose(0);
  answer(1);
  expect(heard).toEqual([undefined, 0]);
});
