import type { Route } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import type { RechargeModule } from '#module/recharge/RechargeModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { entityKinds } from '#server/game/entities';
import { rechargeOf } from '#server/game/recharge/shelf';
import { agree } from './agree';
import { GameHost } from './GameHost';
import { middle, type Player } from './Player';
import { cutLine, interceptOnce, loseAnswer, loseRequest } from './payments';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  PlayerModule: typeof PlayerModule;
  RechargeModule: typeof RechargeModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const { EEntityTypeMoney: Money, EEntityTypeItem: Item, EEntityTypeExp: Exp } = EntityType;
const [DIAMOND, VOUCHER] = [1, 34800001];
/** Diamonds and price of the most expensive pack, which is listed first. */
const [PACK, PRICE] = [6480, 648];

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  player = await host.join();
  await player.tap('hangupView/resourceBar/add');
  await player.find('rechargeView/blb_price');
});

const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.serverPlayer, code) ?? 0;
const payments = () => rechargeOf(host.serverPlayer).payments;

/** Waits until client and server hold the same data, and returns the number of diamonds. */
async function expectSync(): Promise<number> {
  const clientState = () =>
    player.run((voucher) => {
      const { exp, vipGiftGot } = game.PlayerModule.Ins.playerVip;
      return {
        diamonds: game.WalletModule.Ins.getCurrency(1),
        vouchers: game.BagModule.Ins.getItemNumByID(voucher),
        exp: Number(exp),
        gifts: Object.keys(vipGiftGot).length,
        bought: game.RechargeModule.Ins.goodList.reduce((sum, { buy_num }) => sum + buy_num, 0),
      };
    }, VOUCHER);
  const { diamonds } = await agree(clientState, () => ({
    diamonds: count(Money, DIAMOND),
    vouchers: count(Item, VOUCHER),
    exp: count(Exp, Experience.EExpTypeVip),
    gifts: expect.any(Number),
    bought: Object.values(rechargeOf(host.serverPlayer).bought).reduce((sum, times) => sum + times, 0),
  }));
  return diamonds;
}

/** Buys the most expensive pack. Taps its visible price, as lists also hold hidden cells. */
async function buy(): Promise<void> {
  await player.waitUntilStill();
  const price = (await player.texts()).find(({ text }) => text === `${PRICE}元`);
  if (!price) throw new Error(`No pack for ${PRICE}元 shows`);
  await player.tapIn('rechargeView', () => middle(price));
}

it('a purchase that fails at any step says so, charges once at most, and leaves the next one possible', async () => {
  await player.waitForText('测试支付：不会扣款');
  let diamonds = await expectSync();
  let paid = 0;
  // The first purchase brings its diamonds twice.
  let bonus = PACK;
  const steps: [action: string, way: (route: Route) => Promise<unknown>, words: string, isPaid: boolean][] = [
    ['getOrder', loseRequest, '获取订单失败', false],
    ['getOrder', loseAnswer, '获取订单失败', false],
    ['getOrder', (route) => route.fulfill({ body: '<html>' }), '获取订单失败', false],
    ['test_pay', (route) => route.fulfill({ json: { msg: 'no such order' } }), '充值失败', false],
    ['test_pay', loseRequest, '', true],
    ['test_pay', loseAnswer, '', true],
    ['test_pay', cutLine(host), '', true],
  ];
  for (const [action, way, words, isPaid] of steps) {
    await interceptOnce(player, action, way);
    await buy();
    if (words) await player.waitForText(words);
    if (isPaid) {
      await player.takeReward();
      diamonds += PACK + bonus;
      bonus = 0;
      paid++;
    }
    expect(await expectSync()).toBe(diamonds);
    expect(payments()).toBe(paid);
    // The recharge service accepts one order in two seconds.
    await player.page.waitForTimeout(2200);
  }
  await buy();
  await player.takeReward();
  expect(await expectSync()).toBe(diamonds + PACK);
  await player.savePicture('recharge-bought');
});

it('a payment without any answer is charged once, and its goods arrive', async () => {
  await player.page.route((url) => url.searchParams.get('action') === 'test_pay', loseAnswer);
  const diamonds = await expectSync();
  await buy();
  await player.takeReward();
  expect(await expectSync()).toBe(diamonds + 2 * PACK);
  expect(payments()).toBe(1);
});

it('vouchers are sold and pay for diamonds, and gifts of the VIP levels are sold', async () => {
  await player.tapIn('rechargeView', () => [515, 342]);
  await player.waitForText('可购买');
  await player.waitUntilStill();
  await player.savePicture('recharge-vouchers');
  await buy();
  await player.takeReward();
  await expectSync();
  expect(count(Item, VOUCHER)).toBe(PRICE + 80);

  await player.tapIn('rechargeView', () => [205, 342]);
  await player.waitForText('VIP特权');
  await player.find('rechargeView/btn_oppr');
  await buy();
  await player.tap('commonTipsDialog/btn_confirm');
  await player.takeReward();
  await expectSync();
  expect(count(Item, VOUCHER)).toBe(80);

  await player.tap('rechargeView/btn_oppr');
  const before = await expectSync();
  await player.tap('ActView94/node_buy');
  await player.savePicture('recharge-vip-ask');
  await player.tap('commonTipsDialog/btn_confirm');
  await player.takeReward();
  expect(await expectSync()).toBe(before - 100);
  expect(await player.run(() => game.PlayerModule.Ins.playerVip.vipGiftGot)).toEqual({ 0: true });
  await player.savePicture('recharge-vip');
});
