import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { FishingModule } from '#module/fishing/FishingModule';
import type { TaskModule } from '#module/task/TaskModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { FishListP_Fishing_S2C } from '#proxy/proto/FishingProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { adventureOf } from '#server/game/adventure/state';
import { dayOf } from '#server/game/days';
import { entityKinds, give } from '#server/game/entities';
import { type Catch, fishingOf } from '#server/game/fishing/angler';
import { fishAt } from '#server/game/fishing/samples';
import type { Player as ServerPlayer } from '#server/game/Player';
import { claimsOf, recordOf, tasksOf } from '#server/game/tasks/taskBook';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

/** What the game's own page offers besides. */
declare const game: {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  FishingModule: typeof FishingModule;
  TaskModule: typeof TaskModule;
  WalletModule: typeof WalletModule;
};

/** Of the pond: two who are orange, and the king. */
/** So many fish live in a tank that is full. */
const ROOM = 43;
const [KOI, TURTLE, CROC] = [160_000_107, 160_000_108, 160_000_109];
const TICKET = 30_000_228;
/** Eight small fish for one star, and the turtle for four. */
const [FEW_STARS, MANY_STARS, OTHER] = [40_001, 40_117, 40_005];
const [ITEM, MONEY] = [EntityType.EEntityTypeItem, EntityType.EEntityTypeMoney];
const COINS = Currency.EPropertyTypeFishGold;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());
afterEach(() => player.leave());

const friend = (code: number, i: number): Catch => ({
  uuid: `friend${i}`,
  code,
  size: 4000 + 10 * i,
  dt: i,
  isNewSize: false,
  isNewHandBook: false,
});
const tankOf = (...codes: number[]) => codes.map(friend);

/** Somebody who has found the pond. */
const angler =
  (state: Parameters<typeof fishAt>[1], coins = 0) =>
  (newcomer: ServerPlayer) => {
    Object.assign(adventureOf(newcomer), { section: 101, record: 100, claimed: 100 });
    give(newcomer, [
      [MONEY, COINS, coins],
      [ITEM, TICKET, 1],
    ]);
    fishAt(newcomer, state);
  };

/** The tank, the orders and the purse, as the client's stores know them. */
const known = () =>
  player.run(
    ({ ticket, coins, daily }) => {
      const { fishList, fishingInfo } = game.FishingModule.Ins;
      return {
        tank: [...fishList].map(({ uuid }) => uuid).sort(),
        level: fishingInfo?.level,
        orders: game.TaskModule.Ins.tasksOf(daily).map(({ code, key, isTarget }) => [code, key, isTarget]),
        tickets: game.BagModule.Ins.getItemNumByID(ticket),
        coins: game.WalletModule.Ins.getCurrency(coins),
      };
    },
    { ticket: TICKET, coins: COINS as number, daily: TaskType.FishingDaily as number },
  );

/** The same, as the server knows it. */
function served() {
  const { served } = host;
  const { tank, tankLevel } = fishingOf(served);
  const claimed = claimsOf(served, TaskType.FishingDaily).tasks;
  return {
    tank: tank.map(({ uuid }) => uuid).sort(),
    level: tankLevel,
    orders: tasksOf(served, TaskType.FishingDaily).map((row) => [
      row.code,
      recordOf(served, TaskType.FishingDaily, row).key,
      claimed.includes(row.code),
    ]),
    tickets: entityKinds[ITEM]?.count?.(served, TICKET),
    coins: entityKinds[MONEY]?.count?.(served, COINS),
  };
}

const agree = () => expect.poll(known, { timeout: PATIENCE }).toEqual(served());
const comesTrue = (look: () => unknown) => expect.poll(look, { timeout: PATIENCE }).toBe(true);
const open = (name: string) => player.run((view) => game.UIMgr.Ins.open(view, 0, {}), name);
const confirm = () => player.tap('commonTipsDialog/btn_confirm', PATIENCE);

it('the fish that was asked about is sold, whoever else leaves meanwhile; and the tank grows', async () => {
  player = await host.join(angler({ tank: tankOf(CROC, KOI, TURTLE, KOI) }, 190));
  await agree();
  await open('FishingMainView');
  await player.tap('fishingMainView/fishingBox', PATIENCE);
  await player.find('fishingBoxAttrView/cur_fishIconItem', PATIENCE);
  await player.keep('fishing-tank');
  await player.tap('fishingBoxAttrView/btn_selll_all');
  const first = await player.find('fishAllSellView/boxedFish/btn_sell', PATIENCE);
  await player.keep('fishing-sale');
  // The second row holds the turtle.
  const ROW = 136;
  await player.tapIn('fishAllSellView', () => [first.x + first.width / 2, first.y + first.height / 2 + ROW]);
  await player.read('荷叶龟');
  const { served: friends } = host;
  const { tank } = fishingOf(friends);
  fishAt(friends, { tank: tank.filter(({ uuid }) => uuid !== 'friend1') });
  friends.push(new FishListP_Fishing_S2C(), { removeUuids: ['friend1'] });
  await comesTrue(async () => (await known()).tank.length === 3);
  await confirm();
  await comesTrue(() => fishingOf(friends).tank.length === 2);
  await player.takeReward();
  expect(served()).toMatchObject({ tank: ['friend0', 'friend3'], coins: 200 });
  await agree();

  await player.tap('fishAllSellView/btn_close');
  await player.tap('fishingBoxAttrView/btn_aquarium');
  await player.find('fishingBoxView/nodeBox', PATIENCE);
  await player.tap('fishingBoxView/upgradeBtn');
  await player.tap('fishingBoxUpgradeView/btn_upgrade', PATIENCE);
  await comesTrue(() => fishingOf(host.served).tankLevel === 2);
  expect(served().coins).toBe(0);
  await agree();
  await player.read('Lv.3');
  await player.keep('fishing-upgrade');
});

it('who has no room for a catch lets a fish of the same type go', async () => {
  const crowd = Array.from({ length: ROOM }, (_, i) => (i < ROOM - 3 ? CROC : KOI));
  player = await host.join(angler({ tank: tankOf(...crowd), fish: friend(KOI, 99) }));
  await comesTrue(async () => (await known()).tank.length === ROOM);
  await player.run(() => game.FishingModule.Ins.openCurrenFishDetailView());
  await player.tap('fishDetailView/placeBtn', PATIENCE);
  await player.find('fishingBoxChangeView/list_type/boxedFish', PATIENCE);
  await player.keep('fishing-swap');
  await player.tap('fishingBoxChangeView/list_type/boxedFish/btn_change');
  await confirm();
  await comesTrue(() => fishingOf(host.served).fish === undefined);
  expect(served().tank).toContain('friend99');
  expect(served().tank).not.toContain(`friend${ROOM - 3}`);
  await player.takeReward();
  await agree();
});

it('an order is paid once, and another one is exchanged for a ticket', async () => {
  const orders = [FEW_STARS, MANY_STARS, OTHER].map((code, i) => ({ code, caught: i ? 0 : 8 }));
  player = await host.join(angler({ day: dayOf(Math.floor(Date.now() / 1000)), orders }));
  await agree();
  await open('FishingDailyTaskView');
  await player.find('fishingDailyView/order', PATIENCE);
  await player.keep('fishing-orders');
  await player.tap('fishingDailyView/order/btn_getReward');
  await player.takeReward();
  expect(served()).toMatchObject({ coins: 30, tickets: 1 });
  await agree();

  // The second row.
  const { x, y } = await player.find('fishingDailyView/order', PATIENCE);
  const ROW = 276;
  await player.tapIn('fishingDailyView', () => [x + 554, y + 64 + ROW]);
  await confirm();
  await comesTrue(() => served().tickets === 0);
  await agree();
  const codes = (await known()).orders.map(([code]) => code);
  expect(codes).toHaveLength(3);
  expect(codes).not.toContain(MANY_STARS);
  await player.keep('fishing-orders-later');
});
