import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import { AgentConfig } from '#core/agent/AgentConfig';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { TimerManager } from '#core/utils/time/TimerManager';
import { HttpMgr } from '#extension/http/HttpMgr';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import type { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { rechargeRequests } from '#module/recharge/rechargeRequests';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ItemType } from '#proxy/proto/PropProto';
import type { GoodsInfo } from '#rules/recharge/goods';
import { type FakeHost, openHost } from '../../core/sdk/fakeHost';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [COUPON, SMALL, LARGE] = [201, 202, 203];
fillTable(ItemLO, [
  { id: COUPON, type: ItemType.EPropTypeRecharge, effect: [1001] as never },
  { id: SMALL, type: ItemType.EPropTypeRechargeGold, color: 5 },
  { id: LARGE, type: ItemType.EPropTypeRechargeGold, color: 4 },
]);

const goods = { id: 1001, product_id: 'gems', product_name: 'gems', price: 6, diamond: 60, module_id: 1010 };
const PURCHASE = goods as unknown as GoodsInfo;
/** Toast before each test payment. */
const TEST_PAYMENT_TOAST = '测试支付：不会扣款';
const ORDER = '{"status":"ok","data":{"order_id":"o1","url":"https://pay.test/o1"}}';

let host: FakeHost;
let now: number;
/** Answers of the recharge server by action. Undefined fails the request, "never" leaves it unanswered. */
let answers: Partial<Record<string, string | undefined>>;
let actions: string[];

function startHost(checkConfig: object = {}): void {
  host = openHost();
  Object.assign(AgentConfig.Ins.checkConfig, checkConfig);
  vi.spyOn(AgentConfig.Ins, 'getHost').mockReturnValue('https://recharge.test/api');
  vi.spyOn(PopMgr.Ins, 'addMidMsg').mockImplementation((text) => void host.toasts.push(text));
  vi.spyOn(TimerManager, 'getServerTime').mockImplementation(() => now);
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  HttpMgr.Ins.sender = async (url) => {
    const action = new URL(url).searchParams.get('action') ?? '';
    actions.push(action);
    const text = answers[action];
    if (text === 'never') return new Promise(() => {});
    return { status: text === undefined ? 503 : 200, text: text ?? '' };
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  now = 1000;
  actions = [];
  answers = { getOrder: ORDER, get_order_gp: ORDER, test_pay: '{"msg":"success"}' };
  startHost();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Buys the goods, and waits long enough for every answer and timeout. */
async function buy(): Promise<void> {
  now += 60;
  RechargeMgr.Ins.purchase(PURCHASE);
  await vi.advanceTimersByTimeAsync(60_000);
}

it.each([
  ['refused', { getOrder: '{"status":"error"}' }, '获取订单失败', 0],
  ['no JSON', { getOrder: '<html>' }, '获取订单失败', 0],
  ['failed', { getOrder: undefined }, '获取订单失败', 0],
  ['never answered', { getOrder: 'never' }, '获取订单失败', 0],
  ['unpaid', { test_pay: '{"msg":"no such order"}' }, '充值失败', 1],
  ['lost on the way back', { test_pay: undefined }, '没有收到支付结果，已支付的商品会自动送达', 3],
])(
  'an order that is %s ends with a toast, and the next one works',
  async (_what, faults, toast, payments) => {
    Object.assign(answers, faults);
    await buy();
    expect(host.toasts).toEqual(payments ? [TEST_PAYMENT_TOAST, toast] : [toast]);
    expect(actions.filter((action) => action === 'test_pay')).toHaveLength(payments);
    expect(RechargeModule.Ins.purchaseInfo).toBeUndefined();
    Object.assign(answers, { getOrder: ORDER, test_pay: '{"msg":"success"}' });
    await buy();
    expect(actions.at(-1)).toBe('test_pay');
  },
);

describe('the list of goods', () => {
  /** Callbacks that answer the requests, oldest first: with a list of goods, or with an error if `bought` is omitted. */
  let replies: ((bought?: number) => Promise<unknown>)[];
  const buyNum = () => RechargeModule.Ins.getGoodInfo(goods.id)?.buy_num;
  beforeEach(() => {
    replies = [];
    HttpMgr.Ins.sender = () =>
      new Promise((resolve) => {
        replies.push((buy_num) => {
          const isLost = buy_num === undefined;
          const text = isLost ? '' : JSON.stringify({ data: [{ ...goods, buy_num }] });
          resolve({ status: isLost ? 503 : 200, text });
          return vi.advanceTimersByTimeAsync(2000);
        });
      });
    RechargeMgr.Ins.getGoodList();
    RechargeMgr.Ins.getGoodList();
  });

  it('is the latest one, although its request fails first and an older reply comes last', async () => {
    await replies[1]();
    await replies[2](1);
    await replies[0](0);
    expect([buyNum(), replies.length]).toEqual([1, 3]);
  });

  it("isn't that of a player who has left", async () => {
    RechargeModule.Ins.onExitGame();
    await replies[0](1);
    await replies[1]();
    expect([buyNum(), replies.length]).toEqual([undefined, 2]);
  });
});

it('takes one purchase at a time', async () => {
  answers.getOrder = 'never';
  RechargeMgr.Ins.purchase(PURCHASE);
  await vi.advanceTimersByTimeAsync(1000);
  RechargeMgr.Ins.purchase(PURCHASE);
  await vi.advanceTimersByTimeAsync(2000);
  RechargeMgr.Ins.purchase(PURCHASE);
  expect(host.toasts).toEqual(['支付中，请稍后再试', '有未完成的支付，请等待结果']);
  await vi.advanceTimersByTimeAsync(0);
  expect(actions).toEqual(['getOrder']);
});

it('accepts purchases after the server has set its time back', async () => {
  await buy();
  now -= 3600;
  await buy();
  expect(actions.filter((action) => action === 'test_pay')).toHaveLength(2);
});

it('fetches the goods if the push of their delivery was lost, and says so once the server has answered', async () => {
  const line = new FakeLine();
  await buy();
  expect(line.sent.map(([name]) => name)).toEqual(['GetPlayerItem', 'GetPlayerInfo']);
  expect(host.toasts, 'the connection may be dead').toEqual([TEST_PAYMENT_TOAST]);
  for (const [, , args] of line.sent) tellWaiters(args, (waiter) => waiter.reply({}));
  expect(host.toasts).toEqual([TEST_PAYMENT_TOAST, '商品已送达']);
});

it('never logs the parameters of an order or its payment', async () => {
  await buy();
  expect(actions).toEqual(['getOrder', 'test_pay']);
  expect(host.logs.join()).not.toMatch(/session_key|sign=|order_id/);
});

it('opens a payment link if the host takes no payments', async () => {
  startHost({ IosUrlRecharge: { [SDKMgr.Ins.sdk.getOsCode()]: 1 }, CustomPayAction: 'other' });
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  await buy();
  expect(actions).toEqual(['get_order_gp']);
  expect(open.mock.calls[0][2]).toEqual({ url: 'https://pay.test/o1', name: 'gems', price: 6 });
  expect(RechargeModule.Ins.purchaseInfo).toBeUndefined();
});

it.each([
  ['the host tells its result', () => SDKMgr.Ins.dispatchEvent(SDKMgrEvents.PayCB, { payResult: 1 })],
  ['the goods arrive', () => RechargeMgr.Ins.onDelivered('o1')],
  ['it has taken too long', () => vi.advanceTimersByTime(300_000)],
])('the host’s payment lasts until %s', async (_what, end) => {
  AgentConfig.Ins.useThirdSystem = true;
  await buy();
  expect(RechargeMgr.Ins.isBuying).toBe(true);
  end();
  expect(RechargeMgr.Ins.isBuying).toBe(false);
});

it('a payment that the host fails to start leaves the next one possible', async () => {
  AgentConfig.Ins.useThirdSystem = true;
  const pay = vi.spyOn(SDKMgr.Ins.sdk, 'purchase').mockImplementation(() => {
    throw new Error('no payments today');
  });
  await buy();
  await buy();
  expect(pay).toHaveBeenCalledTimes(2);
});

it('shows the result of the host’s payment; only a negative number is a failure', () => {
  RechargeMgr.Ins;
  for (const payResult of [-1, 0, undefined]) SDKMgr.Ins.dispatchEvent(SDKMgrEvents.PayCB, { payResult });
  const good = '兑换成功，请稍后查收邮件';
  expect(host.toasts).toEqual(['兑换失败', good, good]);
});

it.each([
  ['the coupon for these goods', { [COUPON]: 1, [LARGE]: 9 }, {}, { code: COUPON, num: 1 }],
  ['the best kind of voucher that suffices', { [SMALL]: 5, [LARGE]: 9 }, {}, { code: LARGE, num: 6 }],
  ['no mix of two kinds of vouchers', { [SMALL]: 5, [LARGE]: 5 }, {}, undefined],
  ['no vouchers for goods that exclude them', { [LARGE]: 9 }, { module_id: 1012 }, undefined],
])('pays with %s', async (_what, items, changes, payment) => {
  startHost({ Coupon: 1 });
  const line = new FakeLine();
  for (const [code, num] of Object.entries(items)) BagModule.Ins.addItem({ code: Number(code), num });
  const ask = vi
    .spyOn(CommonModule.Ins, 'showCommonTip')
    .mockImplementation(({ onConfirm }) => onConfirm?.());
  const done = vi.fn();
  const event = { activityType: ActivityType.DiamondGifts, productName: 'gifts' };
  RechargeMgr.Ins.purchase({ ...PURCHASE, ...changes }, 0, '', 'ext', event, done);
  const [, sent, args = []] = line.sent.find(([name]) => name === 'UseProp') ?? [];
  if (payment) expect(sent).toMatchObject({ ...payment, id: 1001, ext: 'ext' });
  else expect(sent).toBeUndefined();
  // The question closes when this event ends.
  if (payment) expect(ask.mock.lastCall?.[0].activityCode).toBe(event.activityType);
  tellWaiters(args, (waiter) => waiter.reply({}));
  expect(done).toHaveBeenCalledTimes(payment ? 1 : 0);
  await vi.advanceTimersByTimeAsync(0);
  expect(actions.includes('getOrder')).toBe(!payment);
});

it('asks to pay with vouchers again only when the last payment is answered: the goods may be sold out', () => {
  startHost({ Coupon: 1 });
  const line = new FakeLine();
  BagModule.Ins.addItem({ code: LARGE, num: 99 });
  const ask = vi
    .spyOn(CommonModule.Ins, 'showCommonTip')
    .mockImplementation(({ onConfirm }) => onConfirm?.());
  const counts = [1, 2].map(() => {
    RechargeMgr.Ins.purchase(PURCHASE);
    return ask.mock.calls.length;
  });
  tellWaiters(line.requests('UseProp')[0][2], (waiter) => waiter.reply({}));
  RechargeMgr.Ins.purchase(PURCHASE);
  expect([...counts, ask.mock.calls.length, host.toasts]).toEqual([1, 1, 2, ['支付中，请稍后再试']]);
  line.close();
  LostAnswers.Ins.onReloaded();
});

it('vouchers are spent once, although the answer gets lost and the player taps again', () => {
  startHost({ Coupon: 1 });
  const line = new FakeLine();
  BagModule.Ins.addItem({ code: LARGE, num: 99 });
  vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation(({ onConfirm }) => onConfirm?.());
  const payments = () => line.requests('UseProp').length;
  RechargeMgr.Ins.purchase(PURCHASE);
  line.close();
  RechargeMgr.Ins.purchase(PURCHASE);
  expect(payments()).toBe(1);
  expect(host.toasts).toEqual(['没有收到支付结果，已支付的商品会自动送达', '上一次的结果还在路上，请稍等']);
  LostAnswers.Ins.onReloaded();
  RechargeMgr.Ins.purchase(PURCHASE);
  expect(payments()).toBe(2);
  line.close();
  LostAnswers.Ins.onReloaded();
});

it.each([
  [93, ['商品已送达']],
  [99, []],
])('a lost answer to a payment with vouchers: with %i of 99 left, the player reads %j', (left, toasts) => {
  startHost({ Coupon: 1 });
  const line = new FakeLine();
  BagModule.Ins.updateItem({ code: LARGE, num: 99 });
  vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation(({ onConfirm }) => onConfirm?.());
  RechargeMgr.Ins.purchase(PURCHASE);
  line.close();
  BagModule.Ins.updateItem({ code: LARGE, num: left });
  LostAnswers.Ins.onReloaded();
  expect(host.toasts.slice(1)).toEqual(toasts);
});

it('after a lost answer, the player sees what a VIP gift has brought', () => {
  const line = new FakeLine();
  BagModule.Ins.updateItem({ code: SMALL, num: 0 });
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  rechargeRequests.buyVipGift(1);
  line.close();
  BagModule.Ins.updateItem({ code: SMALL, num: 5 });
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[SMALL, 5]]);
});
