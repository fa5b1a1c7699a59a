import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PopMgr } from '#framework/view/PopMgr';
import * as FriendProto from '#proxy/proto/FriendProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { forgetSingles } from '#runtime/single';

const { GetOperation, GiveOperation, QuickGetAndGiveOperation } = FriendProto.FriendGoodsOperation;

let shown: unknown[][] = [];

beforeEach(() => {
  forgetSingles();
  shown = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((...values) => void shown.push(values));
});
afterEach(() => vi.restoreAllMocks());

test.each([
  ['a gift given', { operationType: GiveOperation }, 1],
  ['a gift collected', { operationType: GetOperation }, 0],
  ['both at once', { operationType: QuickGetAndGiveOperation, canGive: true }, 1],
  ['both at once, with no friend left to give to', { operationType: QuickGetAndGiveOperation }, 0],
  ['a late reply', undefined, 0],
])('%s shows the toast for a sent gift only if one was sent: %o', (_, gift, times) => {
  const reply = new FriendProto.OperateFriendGoodsR_Friend_S2C();
  FriendProxy.Ins.OperateFriendGoodsRResponse(reply, gift ? [gift] : []);
  expect(shown).toEqual(Array(times).fill(['赠送成功']));
});

test("a friend request shows the applicant's name", () => {
  const push = Object.assign(new FriendProto.NewRequestP_Friend_S2C(), {
    requestInfo: { baseInfo: { name: 'Ann' } },
  });
  FriendProxy.Ins.NewRequestPPush(push);
  expect(shown).toEqual([['Ann申请添加您为好友']]);
});
