import { beforeEach, describe, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import type { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { GashaponModule } from '#module/gasha/GashaponModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { ShopModule } from '#module/shop/ShopModule';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { deeds } from '#server/game/tasks/deeds';
import { agree } from './agree';
import { GameHost, PACE, TIMEOUT } from './GameHost';
import { retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  see(path: string): { shown: boolean } | undefined;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  GashaponModule: typeof GashaponModule;
  ShopModule: typeof ShopModule;
  WalletModule: typeof WalletModule;
  EntityDataLoader: typeof EntityDataLoader;
}
declare const game: Stores;

const TICKET = 30000016;
const { EEntityTypeItem: Item, EEntityTypeMoney: Money } = EntityType;

const host = new GameHost();
let player: Player;

/** Continues with the shared player. A new one has passed `record` stages, and owns plenty of money. */
const join = async (record = 0) => {
  player = await host.reusePlayer((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: record + 1, record, claimed: record });
    give(newcomer, [
      [Item, TICKET, 60],
      [Money, Currency.EPropertyTypeDiamond, 20_000],
      [Money, Currency.EPropertyTypeGold, 20_000_000],
      [EntityType.EEntityTypeExp, Experience.EExpTypeVip, 1_000_000],
    ]);
  });
};

const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.serverPlayer, code) ?? 0;
const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);
const open = (name: string, data?: object) =>
  player.run(([view, values]) => game.UIMgr.Ins.open(view, 0, values), [name, data] as const);

/** Tickets, money and heroes of the player, as the client's stores hold them. */
const clientState = () =>
  player.run((ticket) => {
    const wallet = game.WalletModule.Ins;
    return {
      tickets: game.BagModule.Ins.getItemNumByID(ticket),
      money: [wallet.getCurrency(1), wallet.getCurrency(2)],
      heroes: game.HeroModule.Ins.heroList.length,
    };
  }, TICKET);

/** Waits until client and server hold the same data, and returns them. */
const expectSync = () =>
  agree(clientState, () => ({
    tickets: count(Item, TICKET),
    money: [count(Money, 1), count(Money, 2)],
    heroes: heroesOf(host.serverPlayer).heroes.length,
  }));

/** Taps through the presentation of new heroes until the rewards show. */
const seeRewards = () =>
  expect
    .poll(
      async () => {
        await player.dismiss('NewHeroGetView');
        return (await player.see('commonRewardView/sure_btn'))?.shown;
      },
      { timeout: TIMEOUT },
    )
    .toBe(true);

/** Closes all rewards and presentations of new heroes. */
const closeRewards = () => player.dismiss(['CommonRewardView', 'NewHeroGetView', 'GashaponResultView']);

describe('recruiting', () => {
  const calls = () => deeds(host.serverPlayer, TaskDeed.HighGashaponTimes);

  beforeEach(async () => {
    await join();
    await open('GashaponMainView');
    await player.find('gashaponMainView/btn_10');
  });

  it('calls one hero for free and, from the rewards, ten more, with the promised red one among them', async () => {
    const before = await expectSync();
    await player.tap('gashaponMainView/btn_1');
    await player.wait(300);
    await player.savePicture('recruit-box');
    await seeRewards();
    expect((await expectSync()).tickets).toBe(before.tickets);

    await player.tap('commonRewardView/open_crystal_btn');
    await expect.poll(calls, { timeout: TIMEOUT }).toBe(11);
    await seeRewards();
    await player.savePicture('recruit-ten');
    expect((await expectSync()).tickets).toBe(before.tickets - 10);
    // A new player owns no red hero yet, and so gets the hero, not its shards.
    const colors = heroesOf(host.serverPlayer).heroes.map(({ code }) => HeroLO.get(code)?.color ?? 0);
    expect(Math.max(...colors)).toBeGreaterThanOrEqual(ColorType.EColorTypeRed);

    await player.dismiss('CommonRewardView');
    await player.find('gashaponResultView/newcomerName');
    await player.savePicture('recruit-newcomers');
    await closeRewards();
    await player.find('gashaponMainView/btn_10');
  });

  it('calls once for two taps in quick succession', async () => {
    const before = calls();
    // On a busy machine, the rewards could otherwise open before the second tap.
    await player.setPace(0);
    await player.tap('gashaponMainView/btn_10');
    await player.tapAt(528, 1098);
    await player.setPace(PACE);
    await seeRewards();
    expect(calls()).toBe(before + 10);
    await closeRewards();
    await expectSync();
  });

  it('can be closed while an earlier reward is open behind it', async () => {
    await player.run(() => {
      const entityList = game.EntityDataLoader.Ins.getRewardList([{ type: 1, code: 1, num: 5 } as never]);
      game.UIMgr.Ins.close('GashaponMainView', false);
      game.UIMgr.Ins.open('CommonRewardView', 0, { entityList });
      game.UIMgr.Ins.open('GashaponMainView', 0);
    });
    await player.tap('gashaponMainView/btn_close');
    await player.takeReward();
  });

  it('works again after a call was refused or lost', async () => {
    const hasCome = async () => {
      const isDecided = () =>
        game.UIMgr.Ins.isOpen('CommonRewardView') || game.see('gashaponMainView/btn_10')?.shown;
      await player.page.waitForFunction(isDecided, undefined, { timeout: TIMEOUT });
      return isOpen('CommonRewardView');
    };
    for (const fault of ['refuse', 'close'] as const) {
      const call = () => player.tap('gashaponMainView/btn_10');
      await retryAfterFault(host, player, fault, call, hasCome);
      await closeRewards();
      await expectSync();
    }
  });
});

describe('shops', () => {
  beforeEach(async () => {
    await host.dropPlayer();
    // After 14 stages the black market sells packs for gold.
    await join(14);
  });

  const KINDS = [
    ShopType.ShopTypeRefresh,
    ShopType.ShopTypeMystery,
    ShopType.ShopTypeDerma,
    ShopType.ShopTypeHonour,
  ];
  const slots = (type: ShopType) =>
    player.run(
      (shop) =>
        [...(game.ShopModule.Ins.infoOf(shop)?.buyRecords ?? [])].map(({ id, grid, num }) => ({
          id,
          grid,
          num,
        })),
      type,
    );
  const bought = (list: { num: number }[]) => list.reduce((sum, { num }) => sum + num, 0);
  const purchases = (type: ShopType) => deeds(host.serverPlayer, TaskDeed.ShopBuyTimes, 'ever', type);

  const enter = async (shopType: ShopType) => {
    await player.run((type) => game.ShopModule.Ins.getShopInfo(type), shopType);
    await open('ShopRefreshView', { shopType });
    await expect.poll(async () => (await slots(shopType)).length).toBe(6);
  };

  it('sell the chosen number, once for each double tap', async () => {
    for (const type of KINDS) {
      await enter(type);
      const before = await expectSync();
      await player.tap('shopRefreshView/goodsButton');
      await player.tap('shopBuyNumView/plusBtn');
      await player.savePicture(`shop-buy-${type}`);
      // A slow page may take the tap for a long press, which adds more than one.
      const chosen = Number((await player.find('shopBuyNumView/edit')).text);
      const { x, y, width, height } = await player.find('shopBuyNumView/btn_buy');
      await player.page.mouse.dblclick(x + width / 2, y + height / 2);
      await expect.poll(() => purchases(type), { timeout: TIMEOUT }).toBe(chosen);
      await expect.poll(() => isOpen('ShopBuyNumView')).toBe(false);
      await closeRewards();
      expect((await expectSync()).money).not.toEqual(before.money);
      expect(purchases(type)).toBe(chosen);
    }
  });

  it('keep the purchase open when it is refused, and sell at the next tap', async () => {
    const type = ShopType.ShopTypeRefresh;
    await enter(type);
    await player.tap('shopRefreshView/goodsButton');
    const buy = () => player.tap('shopBuyNumView/btn_buy');
    await retryAfterFault(host, player, 'refuse', buy, () => purchases(type) === 1);
    await closeRewards();
    await expectSync();
  });

  it('refresh their goods for free, then for diamonds, also after a refused or lost request', async () => {
    const refresh = async () => {
      await player.tap('shopRefreshView/btn_refresh');
      await player.tap('commonTipsDialog/btn_confirm');
    };
    const state = (type: ShopType) =>
      player.run((shop) => {
        const { count = 0, buyCount = 0 } = game.ShopModule.Ins.infoOf(shop) ?? {};
        return [count, buyCount];
      }, type);
    for (const type of KINDS) {
      await enter(type);
      await player.wait(1500);
      await player.savePicture(`shop-${type}`);
      for (let [free] = await state(type); free >= 0; free--) {
        const [diamonds] = (await expectSync()).money;
        await refresh();
        await expect.poll(() => state(type)).toEqual(free ? [free - 1, 0] : [0, 1]);
        expect((await expectSync()).money[0] < diamonds).toBe(free === 0);
      }
    }
    for (const fault of ['refuse', 'close'] as const) {
      const [, paid] = await state(ShopType.ShopTypeHonour);
      const isNew = async () => (await state(ShopType.ShopTypeHonour))[1] > paid;
      await retryAfterFault(host, player, fault, refresh, isNew);
      await expectSync();
    }
  });

  it('automatically buy the goods that the player has ticked, once for each refresh', async () => {
    const type = ShopType.ShopTypeRefresh;
    await enter(type);
    await player.tap('shopRefreshView/btn_autoBuy');
    await player.tap('shopAutoBuyPanel/check_autoBuy');
    await player.savePicture('shop-auto');
    await player.tap('shopAutoBuyPanel/btn_save');
    const ticked = () =>
      player.run((shop) => [...(game.ShopModule.Ins.infoOf(shop)?.autoBuyInfo?.autoBuyIds ?? [])], type);
    await expect.poll(async () => (await ticked()).length).toBeGreaterThan(0);
    await expect.poll(() => isOpen('ShopAutoBuyPanel')).toBe(false);

    // Ticks all goods that are on sale now.
    const ids = (await slots(type)).map(({ id }) => id);
    await player.run(([shop, all]) => game.ShopModule.Ins.setAutoBuyGoods(shop, all, () => {}), [
      type,
      ids,
    ] as const);
    await expect.poll(ticked).toEqual(ids);
    const before = await expectSync();
    await player.tap('shopRefreshView/check_autoBuy');
    await expect.poll(async () => bought(await slots(type)), { timeout: TIMEOUT }).toBe(ids.length);
    await player.waitUntilStill();
    await player.savePicture('shop-sold-out');
    await closeRewards();
    const after = await expectSync();
    expect(after.money).not.toEqual(before.money);
    expect(purchases(type)).toBe(ids.length);
  });
});
