import { beforeAll, beforeEach, expect, it } from 'vitest';
import { ItemLO } from '#config/table/items';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { RuneModule } from '#module/rune/RuneModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { adventureOf } from '#server/game/adventure/state';
import { type Amount, entityKinds, give } from '#server/game/entities';
import { allRunes } from '#server/game/gear/runes';
import { agree } from './agree';
import { GameHost } from './GameHost';
import { once, retryAfterFault } from './once';
import { middle, type Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  RuneModule: typeof RuneModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const { EEntityTypeItem: Item, EEntityTypeMoney: Money, EEntityTypeRune: Rune } = EntityType;
const GOLD = Currency.EPropertyTypeGold;
/** Items whose rows `addKinds` copies: a gift, a chest, a box of choice, pieces of a key, a shell to sell, honey. */
const MODELS = [30000501, 30000502, 30000503, 30000504, 30000801, 30000001];
const FIRST_CODE = 31000000;
const KIND_COUNT = 1000;
const [GIFT, CHEST, CHOICE, KEY, SHELL] = MODELS.map((_, place) => FIRST_CODE + place);
const SIMPLE_RUNE = 100000301;
const HONEY = 30000001;

/** Adds kinds of items, as a player collects them in years. The first ones sort to the top. Runs on both sides. */
function addKinds([table, models, first, kinds]: readonly [typeof ItemLO, number[], number, number]): void {
  for (let i = 0; i < kinds; i++) {
    const id = first + i;
    const color = i < models.length ? 7 : 1 + (i % 6);
    const row = Object.create(table.get(models[i % models.length]) as object, {
      id: { value: id },
      color: { value: color },
    });
    // A loaded table is read-only, so the row goes into its map.
    (table.store as unknown as { map: Map<number, object> }).map.set(id, row);
  }
}

const host = new GameHost();
let player: Player;

beforeAll(async () => {
  addKinds([ItemLO, MODELS, FIRST_CODE, KIND_COUNT]);
});

beforeEach(async () => {
  player = await host.reusePlayer((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 52, record: 51, claimed: 51 });
    const items = Array.from(
      { length: KIND_COUNT },
      (_, i): Amount => [Item, FIRST_CODE + i, i < 6 ? 900 - 100 * i : 20],
    );
    give(newcomer, [
      [Item, 30000001, 50],
      ...items,
      [Money, Currency.EPropertyTypeDiamond, 5000],
      [Rune, SIMPLE_RUNE, 3],
    ]);
  });
  await player.page.evaluate(
    `(${addKinds})([game.BagModule.Ins.allItems[0].config.constructor, ${JSON.stringify(MODELS)}, ${FIRST_CODE}, ${KIND_COUNT}])`,
  );
  if (!(await isOpen('BagView'))) await player.tap('mainView/menu1001');
  await player.tapIn('bagView', () => [103, 234]);
  await player.find('bagView/btnUse');
});

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);
const countOf = (code: number) => entityKinds[Item]?.count?.(host.serverPlayer, code) ?? 0;
const money = (code: number) => entityKinds[Money]?.count?.(host.serverPlayer, code) ?? 0;

/** Waits until client and server hold the same items, runes and money. */
async function expectSync(): Promise<void> {
  const clientState = async () => {
    // The bag counts rewards only after their screen has closed.
    if (await isOpen('CommonRewardView')) await player.takeReward();
    return player.run(() => ({
      items: Object.fromEntries(game.BagModule.Ins.allItems.map(({ code, num }) => [code, num])),
      runes: game.RuneModule.Ins.runeList.reduce((sum, { num }) => sum + Number(num), 0),
      money: [1, 2].map((code) => game.WalletModule.Ins.getCurrency(code)),
    }));
  };
  const serverState = () => ({
    items: { ...(host.serverPlayer.role.parts.Bag as { items: object }).items },
    runes: allRunes(host.serverPlayer).reduce((sum, { num }) => sum + Number(num), 0),
    money: [money(1), money(2)],
  });
  await agree(clientState, serverState);
}

/** Taps a button twice in quick succession. */
async function doubleTap(path: string): Promise<void> {
  await player.page.mouse.dblclick(...middle(await player.reach(path)));
}

const openTab = async (tab: number, name: string) => {
  await player.tapIn('bagView', () => [103 + 103 * tab, 234]);
  await player.waitUntilStill();
  await player.savePicture(`bag-${name}`);
};
/** Selects an item of the first row, and taps the button on its card, which opens a dialog. */
const useItem = async (place: number, dialog: string) => {
  await player.tapIn('bagView', () => [112 + 124 * place, 350]);
  await once(
    () => player.tap('bagView/btnUse'),
    () => isOpen(dialog),
  );
};

it('the bag sorts a thousand kinds of items', async () => {
  await expectSync();
  const ranks = await player.run(() => {
    const view = game.UIMgr.Ins.getView('BagView') as unknown as {
      rows: { info: { color: number; hasNum: number } }[];
    };
    return view.rows.map(({ info }) => info.color * 1e6 + info.hasNum);
  });
  expect(ranks.length).toBeGreaterThan(600);
  expect(ranks).toEqual([...ranks].sort((a, b) => b - a));
});

it('gifts, chests and pieces of a key are used, once for each double tap', async () => {
  await player.savePicture('bag-gifts');
  const before = [GIFT, CHEST, KEY].map(countOf);
  await once(
    async () => {
      await useItem(0, 'BagNonselectableItemUsePanel');
      await doubleTap('bagNonselectableItemUsePanel/useBtn');
    },
    () => countOf(GIFT) < before[0],
  );
  await expectSync();
  await once(
    async () => {
      await useItem(1, 'BagNonselectableItemUsePanel');
      await player.tap('bagNonselectableItemUsePanel/a10Btn');
      await doubleTap('bagNonselectableItemUsePanel/useBtn');
    },
    () => countOf(CHEST) < before[1],
  );
  await expectSync();
  const honey = countOf(HONEY);
  await once(
    async () => {
      await useItem(2, 'BagItemUseView');
      await player.tap('bagItemUseView/useBtn');
      expect(countOf(CHOICE)).toBe(700);
      await player.tap('bagItemUseView/choice');
      await player.savePicture('bag-choice');
      await doubleTap('bagItemUseView/useBtn');
    },
    () => countOf(CHOICE) < 700,
  );
  await expectSync();
  await once(
    async () => {
      await useItem(3, 'BagNonselectableItemUsePanel');
      await doubleTap('bagNonselectableItemUsePanel/useBtn');
    },
    () => countOf(KEY) < before[2],
  );
  await expectSync();
  expect([GIFT, CHEST, CHOICE, KEY].map(countOf)).toEqual([899, 789, 699, 590]);
  expect(countOf(HONEY)).toBeGreaterThan(honey);
});

it('treasures are sold, and runes are taken apart', async () => {
  await openTab(1, 'materials');
  const [gold, shells] = [money(GOLD), countOf(SHELL)];
  await once(
    async () => {
      await player.tap('bagView/cardCell');
      await player.find('itemDetailView/btn_left');
      await player.savePicture('bag-sell');
      await doubleTap('itemDetailView/btn_left');
    },
    () => countOf(SHELL) < shells,
  );
  await expectSync();
  expect(countOf(SHELL)).toBe(shells - 1);
  expect(money(GOLD)).toBeGreaterThanOrEqual(gold + 2000);

  await openTab(4, 'runes');
  await once(
    async () => {
      await player.tap('bagView/ColorBtn');
      await doubleTap('runeAllReSolveView/btn_decompose');
    },
    () => allRunes(host.serverPlayer).length === 0,
  );
  await expectSync();
  await openTab(5, 'artifacts');
});

it('gold comes from free touches, then for diamonds', async () => {
  const touches = () =>
    (host.serverPlayer.role.parts.Tries as Record<string, { used: number; bought: number }>).TouchGoldHand;
  const touch = (button: string, free: number, bought: number) =>
    once(
      () => doubleTap(`touchGoldView/${button}`),
      () => touches()?.used === free && touches()?.bought === bought,
    );
  await player.tap('bagView/resourceItem');
  await player.find('touchGoldView/freeBtn');
  const before = [money(1), money(GOLD)];
  await touch('freeBtn', 1, 0);
  await player.waitUntilStill();
  await player.savePicture('gold-won');
  await player.takeReward();
  await touch('freeBtn', 2, 0);
  expect(money(1)).toBe(before[0]);
  await player.takeReward();
  await touch('oneBtn', 2, 1);
  await player.takeReward();
  await player.savePicture('gold-paid');
  await touch('tenBtn', 2, 3);
  await expectSync();
  expect(money(1)).toBeLessThan(before[0]);
  expect(money(GOLD)).toBeGreaterThan(before[1]);
});

it('the bag still works after refused and lost requests', async () => {
  for (const fault of ['refuse', 'drop', 'close'] as const) {
    const gifts = countOf(GIFT);
    const use = async () => {
      if (!(await isOpen('BagNonselectableItemUsePanel'))) await useItem(0, 'BagNonselectableItemUsePanel');
      await player.tap('bagNonselectableItemUsePanel/useBtn');
    };
    await retryAfterFault(host, player, fault, use, () => countOf(GIFT) < gifts);
    await expectSync();
    expect(countOf(GIFT)).toBeGreaterThanOrEqual(gifts - 2);
    await player.run(() => game.UIMgr.Ins.close('BagNonselectableItemUsePanel'));
  }
});
