import { readFileSync } from 'node:fs';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { UseProp_Bag_C2S } from '#proxy/proto/BagProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { GetLoginGameCommonInfo_LoginGame_C2S } from '#proxy/proto/LoginGameProto';
import type { Role_Login_S2C } from '#proxy/proto/LoginProto';
import { GetVipLevelGift_PlayerInfo_C2S } from '#proxy/proto/PlayerInfoProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { LogMgr } from '#runtime/LogMgr';
import { goodsOf } from '#server/game/activities/activity';
import { joinRun } from '#server/game/activities/acts';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import type { Player } from '#server/game/Player';
import { beforeLogin } from '#server/game/player/loginInfo';
import { sell } from '#server/game/recharge/shelf';
import { deeds } from '#server/game/tasks/deeds';
import { type RunningServer, startServer } from '#server/startServer';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { settings, TestClient } from './TestClient';

const { EEntityTypeMoney: Money, EEntityTypeItem: Item } = EntityType;
const [DIAMOND, VOUCHER, COUPON] = [1, 34800001, 30000172];
/** The smallest pack of diamonds, and a pack of vouchers. */
const [SMALL, VOUCHERS] = [
  { product_id: 1001, money: 6 },
  { product_id: 2001, money: 30 },
];

let server: RunningServer;
let data: string;
let client: TestClient;
let served: Player;
let role: Role_Login_S2C;
let session_key: string;
let names = 0;

beforeAll(async () => {
  LogMgr.enabled = false;
  readGame(main, preload);
  data = await mkdtemp(join(tmpdir(), 'recharge-'));
  server = await startServer({ settings, data });
  beforeLogin((player) => {
    served = player;
  });
});
afterAll(async () => {
  await server.close();
  await rm(data, { recursive: true });
});

const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(served, code) ?? 0;
const enter = async () => {
  await client.enter(name(), role);
  await client.send(new GetLoginGameCommonInfo_LoginGame_C2S());
};
const name = () => `payer${names}`;

afterEach(() => client.socket.close());
beforeEach(async () => {
  names++;
  client = new TestClient(server.port);
  await client.ask('register', { username: name(), password: 'secret' });
  session_key = String((await client.ask('login', { username: name(), password: 'secret' })).session_key);
  role = await client.play(name(), 'secret');
  await enter();
});

const order = (product_id: number, player_id = role.playerId, key = session_key) =>
  client.ask('getOrder', { player_id, product_id, session_key: key });
const pay = (order_id: string, { product_id, money }: typeof SMALL, playerID = role.playerId) =>
  client.ask('test_pay', { order_id, product_id, money, playerID, server_id: 3 });
async function buy(goods: typeof SMALL): Promise<string> {
  const { order_id } = (await order(goods.product_id)).data as { order_id: string };
  expect(await pay(order_id, goods)).toEqual({ msg: 'success' });
  // The order is on the disk at once, so that it survives a crash of the server.
  expect(readFileSync(join(data, 'accounts', `${name()}.json`), 'utf8')).toContain(order_id);
  return order_id;
}

it('delivers an order once, the first diamonds twice, and vouchers with their bonus', async () => {
  const before = count(Money, DIAMOND);
  const id = await buy(SMALL);
  await pay(id, SMALL);
  expect(count(Money, DIAMOND)).toBe(before + 120);
  await buy(SMALL);
  expect(count(Money, DIAMOND)).toBe(before + 180);
  await buy(VOUCHERS);
  expect(count(Item, VOUCHER)).toBe(31);
  await expect.poll(() => client.pushes.filter((push) => 'orderId' in push)).toHaveLength(3);
  expect(client.pushes).toContainEqual(expect.objectContaining({ orderId: id }));
});

it('takes orders only from players who have logged in, and payments only for what was ordered', async () => {
  expect(await order(SMALL.product_id, role.playerId, '')).toEqual({ status: 'error' });
  const { order_id } = (await order(SMALL.product_id)).data as { order_id: string };
  const before = count(Money, DIAMOND);
  for (const wrong of [
    pay(order_id, { product_id: 1007, money: 648 }),
    pay(order_id, { ...SMALL, money: 1 }),
    pay(order_id, SMALL, role.playerId - 1),
    pay('constructor', SMALL),
  ]) {
    expect((await wrong).msg).not.toBe('success');
  }
  expect(count(Money, DIAMOND)).toBe(before);
});

it('keeps the goods of a player who is away until the next visit', async () => {
  const before = count(Money, DIAMOND);
  const { order_id } = (await order(SMALL.product_id)).data as { order_id: string };
  client.socket.close();
  await expect.poll(() => served.world.players.has(name())).toBe(false);
  await pay(order_id, SMALL);
  expect(count(Money, DIAMOND)).toBe(before);
  await enter();
  await expect.poll(() => client.pushes).toContainEqual(expect.objectContaining({ orderId: order_id }));
  expect(count(Money, DIAMOND)).toBe(before + 120);
});

it('takes coupons and vouchers for goods, but none for vouchers', async () => {
  give(served, [
    [Item, VOUCHER, 40],
    [Item, COUPON, 1],
  ]);
  const before = count(Money, DIAMOND);
  const use = (code: number, num: number, id: number) =>
    client.send(new UseProp_Bag_C2S(), { code, num, id });
  for (const [code, num, id] of [
    [COUPON, 1, 1002],
    [VOUCHER, 29, 1002],
    [VOUCHER, 30, VOUCHERS.product_id],
  ]) {
    expect(await use(code, num, id)).toHaveProperty('err');
  }
  await use(COUPON, 1, 1001);
  await use(VOUCHER, 30, 1002);
  expect([count(Item, COUPON), count(Item, VOUCHER)]).toEqual([0, 10]);
  expect(count(Money, DIAMOND)).toBe(before + 120 + 600);
  // VIP experience came with the purchase of the vouchers, not with their use.
  expect(count(EntityType.EEntityTypeExp, Experience.EExpTypeVip)).toBe(0);
});

it('sells the gifts of an activity, at their price, to players who may buy them', async () => {
  const code = ActivityType.TimeLimitGift;
  const gift = { product_id: goodsOf(code, 3), money: 12 };
  const ext = JSON.stringify({ activityType: code, reward: [[1, 1, 1e9]] });
  const ask = (product_id: number) =>
    client.ask('getOrder', {
      product_id,
      player_id: role.playerId,
      session_key,
      purchase_type: 2,
      modulePayExt: encodeURIComponent(ext),
    });
  joinRun(served, code);
  expect(await ask(gift.product_id), 'still locked').toEqual({ status: 'error' });
  adventureOf(served).record = 40;
  // Cheaper goods can't be ordered in place of the gift.
  expect(await ask(SMALL.product_id)).toEqual({ status: 'error' });
  const before = count(Money, DIAMOND);
  const { order_id } = (await ask(gift.product_id)).data as { order_id: string };
  expect(await pay(order_id, gift)).toEqual({ msg: 'success' });
  expect(count(Money, DIAMOND)).toBe(before + 240);
  expect([TaskDeed.RechargeTimes, TaskDeed.RechargeMoney].map((deed) => deeds(served, deed))).toEqual([
    1, 12,
  ]);

  // Vouchers buy the same gift, up to its limit.
  give(served, [[Item, VOUCHER, 24]]);
  const exchange = () =>
    client.send(new UseProp_Bag_C2S(), { code: VOUCHER, num: 12, id: gift.product_id, ext });
  await exchange();
  expect([count(Money, DIAMOND), count(Item, VOUCHER)]).toEqual([before + 480, 12]);
  expect(await exchange(), 'sold out').toHaveProperty('err');
});

it('delivers the whole content of a pack', async () => {
  const content = [
    [Item, VOUCHER, 3],
    [Item, COUPON, 2],
  ] as const;
  sell({ id: 3002, product_name: '礼包', price: 12, module_id: 1, content });
  await buy({ product_id: 3002, money: 12 });
  expect([count(Item, VOUCHER), count(Item, COUPON)]).toEqual([3, 2]);
});

it('sells the gift of each VIP level once, to those who have reached it', async () => {
  const ask = (vipLevel: number) => client.send(new GetVipLevelGift_PlayerInfo_C2S(), { vipLevel });
  expect(await ask(1)).toHaveProperty('err');
  await buy(SMALL);
  const before = count(Money, DIAMOND);
  expect(deeds(served, TaskDeed.VipLevelChange)).toBe(1);
  give(served, [[EntityType.EEntityTypeExp, Experience.EExpTypeVip, 1]]);
  await expect.poll(() => client.pushes.at(-1)).toMatchObject({ playerVipInfo: { exp: 61 } });
  expect(await ask(1)).toMatchObject({ playerVip: { vipLevel: 1, vipGiftGot: '[1]' } });
  expect(await ask(1)).toHaveProperty('err');
  expect(count(Money, DIAMOND)).toBe(before - 200);
});
