import type { Route } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import type { RechargeModule } from '#module/recharge/RechargeModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { entityKinds } from '#server/game/entities';
import { rechargeOf } from '#server/game/recharge/shelf';
import { GameHost } from './GameHost';
import { middle, type Player } from './Player';
import { cutLine, lose, loseAnswer, payOnce } from './payments';

/** What the game's own page offers besides. */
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
/** The dearest pack stands first. */
const [PACK, PRICE] = [6480, 648];

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

beforeEach(async () => {
  player = await host.join();
  await player.tap('hangupView/resourceBar/add');
  await player.find('rechargeView/blb_price');
});
afterEach(() => player.leave());

const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.served, code) ?? 0;
const payments = () => rechargeOf(host.served).payments;

/** Both sides tell the same; answers the diamonds. */
async function agree(): Promise<number> {
  const seen = () =>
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
  await expect.poll(seen).toEqual({
    diamonds: count(Money, DIAMOND),
    vouchers: count(Item, VOUCHER),
    exp: count(Exp, Experience.EExpTypeVip),
    gifts: expect.any(Number),
    bought: Object.values(rechargeOf(host.served).bought).reduce((sum, times) => sum + times, 0),
  });
  return count(Money, DIAMOND);
}

/** Lists keep cells for later: only the price that shows will do. */
async function buy(): Promise<void> {
  await player.rest();
  const price = (await player.texts()).find(({ text }) => text === `${PRICE}元`);
  if (!price) throw new Error('Nothing is for sale');
  await player.tapIn('rechargeView', () => middle(price));
}

it('a purchase that fails at any step says so, charges once at most, and leaves the next one possible', async () => {
  await player.read('测试支付：不会扣款');
  let diamonds = await agree();
  let paid = 0;
  // The first diamonds come twice.
  let bonus = PACK;
  const steps: [action: string, way: (route: Route) => Promise<unknown>, words: string, isPaid: boolean][] = [
    ['getOrder', lose, '获取订单失败', false],
    ['getOrder', loseAnswer, '获取订单失败', false],
    ['getOrder', (route) => route.fulfill({ body: '<html>' }), '获取订单失败', false],
    ['test_pay', (route) => route.fulfill({ json: { msg: 'no such order' } }), '充值失败', false],
    ['test_pay', lose, '', true],
    ['test_pay', loseAnswer, '', true],
    ['test_pay', cutLine(host), '', true],
  ];
  for (const [action, way, words, isPaid] of steps) {
    await payOnce(player, action, way);
    await buy();
    if (words) await player.read(words);
    if (isPaid) {
      await player.takeReward();
      diamonds += PACK + bonus;
      bonus = 0;
      paid++;
    }
    expect(await agree()).toBe(diamonds);
    expect(payments()).toBe(paid);
    // The next purchase takes two seconds to be possible.
    await player.page.waitForTimeout(2200);
  }
  await buy();
  await player.takeReward();
  expect(await agree()).toBe(diamonds + PACK);
  await player.keep('recharge-bought');
});

it('a payment that never hears an answer is paid once, and its goods come', async () => {
  await player.page.route((url) => url.searchParams.get('action') === 'test_pay', loseAnswer);
  const diamonds = await agree();
  await buy();
  await player.takeReward();
  expect(await agree()).toBe(diamonds + 2 * PACK);
  expect(payments()).toBe(1);
});

it('sells vouchers, which pay for diamonds, and the gifts of the VIP levels', async () => {
  await player.tapIn('rechargeView', () => [515, 342]);
  await player.read('可购买');
  await player.rest();
  await player.keep('recharge-vouchers');
  await buy();
  await player.takeReward();
  await agree();
  expect(count(Item, VOUCHER)).toBe(PRICE + 80);

  await player.tapIn('rechargeView', () => [205, 342]);
  await player.read('VIP特权');
  await player.find('rechargeView/btn_oppr');
  await buy();
  await player.tap('commonTipsDialog/btn_confirm');
  await player.takeReward();
  await agree();
  expect(count(Item, VOUCHER)).toBe(80);

  await player.tap('rechargeView/btn_oppr');
  const before = await agree();
  await player.tap('ActView94/node_buy');
  await player.keep('recharge-vip-ask');
  await player.tap('commonTipsDialog/btn_confirm');
  await player.takeReward();
  expect(await agree()).toBe(before - 100);
  expect(await player.run(() => game.PlayerModule.Ins.playerVip.vipGiftGot)).toEqual({ 0: true });
  await player.keep('recharge-vip');
});
