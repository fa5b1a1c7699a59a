import { expect, it } from 'vitest';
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
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
declare const game: {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  FishingModule: typeof FishingModule;
  TaskModule: typeof TaskModule;
  WalletModule: typeof WalletModule;
};

/** Number of fish in a full tank. */
const TANK_SIZE = 43;
/** Fish of the first pond: two orange ones, and the best one. */
const [KOI, TURTLE, CROC] = [160_000_107, 160_000_108, 160_000_109];
const TICKET = 30_000_228;
/** Daily orders: eight small fish for one star, the turtle for four stars, and any other one. */
const [FEW_STARS, MANY_STARS, OTHER] = [40_001, 40_117, 40_005];
const [ITEM, MONEY] = [EntityType.EEntityTypeItem, EntityType.EEntityTypeMoney];
const COINS = Currency.EPropertyTypeFishGold;

const host = new GameHost();
let player: Player;

const fishOf = (code: number, i: number): Catch => ({
  uuid: `friend${i}`,
  code,
  size: 4000 + 10 * i,
  dt: i,
  isNewSize: false,
  isNewHandBook: false,
});
const tankOf = (...codes: number[]) => codes.map(fishOf);

/** For `host.join`: a new player who has unlocked fishing, with this state of an angler. */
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

/** The tank, the daily orders, tickets and coins, as the client's stores hold them. */
const clientState = () =>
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

/** The same values, as the server holds them. */
function serverState() {
  const { serverPlayer } = host;
  const { tank, tankLevel } = fishingOf(serverPlayer);
  const claimed = claimsOf(serverPlayer, TaskType.FishingDaily).tasks;
  return {
    tank: tank.map(({ uuid }) => uuid).sort(),
    level: tankLevel,
    orders: tasksOf(serverPlayer, TaskType.FishingDaily).map((row) => [
      row.code,
      recordOf(serverPlayer, TaskType.FishingDaily, row).key,
      claimed.includes(row.code),
    ]),
    tickets: entityKinds[ITEM]?.count?.(serverPlayer, TICKET),
    coins: entityKinds[MONEY]?.count?.(serverPlayer, COINS),
  };
}

/** Waits until client and server hold the same data. */
const expectSync = () => agree(clientState, serverState);
const waitUntil = (look: () => unknown) => expect.poll(look, { timeout: TIMEOUT }).toBe(true);
const open = (name: string) => player.run((view) => game.UIMgr.Ins.open(view, 0, {}), name);
const confirm = () => player.tap('commonTipsDialog/btn_confirm', TIMEOUT);

it('the selected fish is sold even if another one disappears meanwhile, and the tank is upgraded', async () => {
  player = await host.join(angler({ tank: tankOf(CROC, KOI, TURTLE, KOI) }, 190));
  await expectSync();
  await open('FishingMainView');
  await player.tap('fishingMainView/fishingBox', TIMEOUT);
  await player.find('fishingBoxAttrView/cur_fishIconItem', TIMEOUT);
  await player.savePicture('fishing-tank');
  await player.tap('fishingBoxAttrView/btn_selll_all');
  const first = await player.find('fishAllSellView/boxedFish/btn_sell', TIMEOUT);
  await player.savePicture('fishing-sale');
  // The second row holds the turtle.
  const rowHeight = 136;
  await player.tapIn('fishAllSellView', () => [
    first.x + first.width / 2,
    first.y + first.height / 2 + rowHeight,
  ]);
  await player.waitForText('荷叶龟');
  const { serverPlayer: owner } = host;
  const { tank } = fishingOf(owner);
  fishAt(owner, { tank: tank.filter(({ uuid }) => uuid !== 'friend1') });
  owner.push(new FishListP_Fishing_S2C(), { removeUuids: ['friend1'] });
  await waitUntil(async () => (await clientState()).tank.length === 3);
  await confirm();
  await waitUntil(() => fishingOf(owner).tank.length === 2);
  await player.takeReward();
  expect(serverState()).toMatchObject({ tank: ['friend0', 'friend3'], coins: 200 });
  await expectSync();

  await player.tap('fishAllSellView/btn_close');
  await player.tap('fishingBoxAttrView/btn_aquarium');
  await player.find('fishingBoxView/nodeBox', TIMEOUT);
  await player.tap('fishingBoxView/upgradeBtn');
  await player.tap('fishingBoxUpgradeView/btn_upgrade', TIMEOUT);
  await waitUntil(() => fishingOf(host.serverPlayer).tankLevel === 2);
  expect(serverState().coins).toBe(0);
  await expectSync();
  await player.waitForText('Lv.3');
  await player.savePicture('fishing-upgrade');
});

it('a catch for which the tank has no room replaces a fish of the same type', async () => {
  const crowd = Array.from({ length: TANK_SIZE }, (_, i) => (i < TANK_SIZE - 3 ? CROC : KOI));
  player = await host.join(angler({ tank: tankOf(...crowd), fish: fishOf(KOI, 99) }));
  await waitUntil(async () => (await clientState()).tank.length === TANK_SIZE);
  await player.run(() => game.FishingModule.Ins.openCurrenFishDetailView());
  await player.tap('fishDetailView/placeBtn', TIMEOUT);
  await player.find('fishingBoxChangeView/list_type/boxedFish', TIMEOUT);
  await player.savePicture('fishing-swap');
  await player.tap('fishingBoxChangeView/list_type/boxedFish/btn_change');
  await confirm();
  await waitUntil(() => fishingOf(host.serverPlayer).fish === undefined);
  expect(serverState().tank).toContain('friend99');
  expect(serverState().tank).not.toContain(`friend${TANK_SIZE - 3}`);
  await player.takeReward();
  await expectSync();
});

it('an order is paid once, and another one is exchanged for a ticket', async () => {
  const orders = [FEW_STARS, MANY_STARS, OTHER].map((code, i) => ({ code, caught: i ? 0 : 8 }));
  player = await host.join(angler({ day: dayOf(Math.floor(Date.now() / 1000)), orders }));
  await expectSync();
  await open('FishingDailyTaskView');
  await player.find('fishingDailyView/order', TIMEOUT);
  await player.savePicture('fishing-orders');
  await player.tap('fishingDailyView/order/btn_getReward');
  await player.takeReward();
  expect(serverState()).toMatchObject({ coins: 30, tickets: 1 });
  await expectSync();

  // Exchanges the order in the second row.
  const { x, y } = await player.find('fishingDailyView/order', TIMEOUT);
  const rowHeight = 276;
  await player.tapIn('fishingDailyView', () => [x + 554, y + 64 + rowHeight]);
  await confirm();
  await waitUntil(() => serverState().tickets === 0);
  await expectSync();
  const codes = (await clientState()).orders.map(([code]) => code);
  expect(codes).toHaveLength(3);
  expect(codes).not.toContain(MANY_STARS);
  await player.savePicture('fishing-orders-later');
});
