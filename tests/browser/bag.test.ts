import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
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
import { GameHost, PATIENCE } from './GameHost';
import { once, onceMore } from './once';
import { middle, type Player } from './Player';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  RuneModule: typeof RuneModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const { EEntityTypeItem: Item, EEntityTypeMoney: Money, EEntityTypeRune: Rune } = EntityType;
const GOLD = Currency.EPropertyTypeGold;
/** A gift, a chest, a box of choice, pieces of a key, a shell to sell, honey. */
const MODELS = [30000501, 30000502, 30000503, 30000504, 30000801, 30000001];
const FIRST = 31000000;
const KINDS = 1000;
const [GIFT, CHEST, CHOICE, KEY, SHELL] = MODELS.map((_, place) => FIRST + place);
const SIMPLE_RUNE = 100000301;
const HONEY = 30000001;

/** As many kinds of items as a player of many years has. The first ones are the best of all. Runs on both sides. */
function addKinds([table, models, first, kinds]: readonly [typeof ItemLO, number[], number, number]): void {
  for (let i = 0; i < kinds; i++) {
    const id = first + i;
    const color = i < models.length ? 7 : 1 + (i % 6);
    const row = Object.create(table.get(models[i % models.length]) as object, {
      id: { value: id },
      color: { value: color },
    });
    // A table that has been read takes no more rows by itself.
    (table.store as unknown as { map: Map<number, object> }).map.set(id, row);
  }
}

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
  addKinds([ItemLO, MODELS, FIRST, KINDS]);
});
afterAll(() => host.close());

beforeEach(async () => {
  player = await host.stay((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 52, record: 51, claimed: 51 });
    const items = Array.from(
      { length: KINDS },
      (_, i): Amount => [Item, FIRST + i, i < 6 ? 900 - 100 * i : 20],
    );
    give(newcomer, [
      [Item, 30000001, 50],
      ...items,
      [Money, Currency.EPropertyTypeDiamond, 5000],
      [Rune, SIMPLE_RUNE, 3],
    ]);
  });
  await player.page.evaluate(
    `(${addKinds})([game.BagModule.Ins.allItems[0].config.constructor, ${JSON.stringify(MODELS)}, ${FIRST}, ${KINDS}])`,
  );
  if (!(await isOpen('BagView'))) await player.tap('mainView/menu1001');
  await player.tapIn('bagView', () => [103, 234]);
  await player.find('bagView/btnUse');
});

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);
const own = (code: number) => entityKinds[Item]?.count?.(host.served, code) ?? 0;
const money = (code: number) => entityKinds[Money]?.count?.(host.served, code) ?? 0;

/** Both sides tell the same of all items, runes and money. */
async function agree(): Promise<void> {
  const seen = async () => {
    // What was won counts as soon as its screen is closed.
    if (await isOpen('CommonRewardView')) await player.takeReward();
    return player.run(() => ({
      items: Object.fromEntries(game.BagModule.Ins.allItems.map(({ code, num }) => [code, num])),
      runes: game.RuneModule.Ins.runeList.reduce((sum, { num }) => sum + Number(num), 0),
      money: [1, 2].map((code) => game.WalletModule.Ins.getCurrency(code)),
    }));
  };
  await expect.poll(seen, { timeout: PATIENCE }).toEqual({
    items: { ...(host.served.role.parts.Bag as { items: object }).items },
    runes: allRunes(host.served).reduce((sum, { num }) => sum + Number(num), 0),
    money: [money(1), money(2)],
  });
}

/** Two presses of a hurried finger. */
async function press(path: string): Promise<void> {
  await player.page.mouse.dblclick(...middle(await player.reach(path)));
}

const openTab = async (tab: number, name: string) => {
  await player.tapIn('bagView', () => [103 + 103 * tab, 234]);
  await player.rest();
  await player.keep(`bag-${name}`);
};
/** Chooses a thing of the first row, and presses the card's button. */
const act = async (place: number, dialog: string) => {
  await player.tapIn('bagView', () => [112 + 124 * place, 350]);
  await once(
    () => player.tap('bagView/btnUse'),
    () => isOpen(dialog),
  );
};

it('holds a thousand kinds of items in their order, and draws them again within a frame or two', async () => {
  await agree();
  const [ranks, times] = await player.run(() => {
    const view = game.UIMgr.Ins.getView('BagView') as unknown as {
      rows: { info: { color: number; hasNum: number } }[];
      updateList(): void;
    };
    const taken = Array.from({ length: 9 }, () => {
      const start = performance.now();
      view.updateList();
      return performance.now() - start;
    });
    return [view.rows.map(({ info }) => info.color * 1e6 + info.hasNum), taken] as const;
  });
  expect(ranks.length).toBeGreaterThan(600);
  expect(ranks).toEqual([...ranks].sort((a, b) => b - a));
  expect(Math.min(...times)).toBeLessThan(30);
});

it('uses, opens and puts together what is in the first tab, once for each double tap', async () => {
  await player.keep('bag-gifts');
  const before = [GIFT, CHEST, KEY].map(own);
  await once(
    async () => {
      await act(0, 'BagNonselectableItemUsePanel');
      await press('bagNonselectableItemUsePanel/useBtn');
    },
    () => own(GIFT) < before[0],
  );
  await agree();
  await once(
    async () => {
      await act(1, 'BagNonselectableItemUsePanel');
      await player.tap('bagNonselectableItemUsePanel/a10Btn');
      await press('bagNonselectableItemUsePanel/useBtn');
    },
    () => own(CHEST) < before[1],
  );
  await agree();
  const honey = own(HONEY);
  await once(
    async () => {
      await act(2, 'BagItemUseView');
      await player.tap('bagItemUseView/useBtn');
      expect(own(CHOICE)).toBe(700);
      await player.tap('bagItemUseView/choice');
      await player.keep('bag-choice');
      await press('bagItemUseView/useBtn');
    },
    () => own(CHOICE) < 700,
  );
  await agree();
  await once(
    async () => {
      await act(3, 'BagNonselectableItemUsePanel');
      await press('bagNonselectableItemUsePanel/useBtn');
    },
    () => own(KEY) < before[2],
  );
  await agree();
  expect([GIFT, CHEST, CHOICE, KEY].map(own)).toEqual([899, 789, 699, 590]);
  expect(own(HONEY)).toBeGreaterThan(honey);
});

it('sells treasures, and takes runes apart', async () => {
  await openTab(1, 'materials');
  const [gold, shells] = [money(GOLD), own(SHELL)];
  await once(
    async () => {
      await player.tap('bagView/cardCell');
      await player.find('itemDetailView/btn_left');
      await player.keep('bag-sell');
      await press('itemDetailView/btn_left');
    },
    () => own(SHELL) < shells,
  );
  await agree();
  expect(own(SHELL)).toBe(shells - 1);
  expect(money(GOLD)).toBeGreaterThanOrEqual(gold + 2000);

  await openTab(4, 'runes');
  await once(
    async () => {
      await player.tap('bagView/ColorBtn');
      await press('runeAllReSolveView/btn_decompose');
    },
    () => allRunes(host.served).length === 0,
  );
  await agree();
  await openTab(5, 'artifacts');
});

it('turns free touches, then diamonds, into gold', async () => {
  const touches = () => host.served.role.parts.TouchGoldHand as { free: number; bought: number } | undefined;
  const touch = (button: string, free: number, bought: number) =>
    once(
      () => press(`touchGoldView/${button}`),
      () => touches()?.free === free && touches()?.bought === bought,
    );
  await player.tap('bagView/resourceItem');
  await player.find('touchGoldView/freeBtn');
  const before = [money(1), money(GOLD)];
  await touch('freeBtn', 1, 0);
  await player.rest();
  await player.keep('gold-won');
  await player.takeReward();
  await touch('freeBtn', 2, 0);
  expect(money(1)).toBe(before[0]);
  await player.takeReward();
  await touch('oneBtn', 2, 1);
  await player.takeReward();
  await player.keep('gold-paid');
  await touch('tenBtn', 2, 3);
  await agree();
  expect(money(1)).toBeLessThan(before[0]);
  expect(money(GOLD)).toBeGreaterThan(before[1]);
});

it('goes on after a refused and a lost request', async () => {
  for (const fault of ['refuse', 'drop', 'close'] as const) {
    const gifts = own(GIFT);
    const use = async () => {
      if (!(await isOpen('BagNonselectableItemUsePanel'))) await act(0, 'BagNonselectableItemUsePanel');
      await player.tap('bagNonselectableItemUsePanel/useBtn');
    };
    await onceMore(host, player, fault, use, () => own(GIFT) < gifts);
    await agree();
    expect(own(GIFT)).toBeGreaterThanOrEqual(gifts - 2);
    await player.run(() => game.UIMgr.Ins.close('BagNonselectableItemUsePanel'));
  }
});
