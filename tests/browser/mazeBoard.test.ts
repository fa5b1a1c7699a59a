import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import type { BagModule } from '#module/bag/BagModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import type { EEntityType_Common_Enum as Entity } from '#proxy/proto/CommonProto';
import type { MazeLayer } from '#rules/activities/maze';
import { activities } from '#server/game/activities/activity';
import { actOf } from '#server/game/activities/acts';
import { Cell } from '#server/game/activities/maze_board/events';
import { tellNews } from '#server/game/activities/news';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { entityKinds, give, take } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { diamonds, Item, item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  ActivityModule: typeof ActivityModule;
  BagModule: typeof BagModule;
  UIMgr: typeof UIMgr;
  see(path: string): { shown: boolean } | undefined;
}
declare const game: Stores;

const { NewMagpie, IWD_LightGrid, ExtremeBattle } = Activity;
let host: GameHost;
let player: Player;

beforeAll(async () => {
  for (const code of [NewMagpie, IWD_LightGrid, ExtremeBattle]) turnedOn.add(String(code));
  host = await GameHost.start();
});
afterAll(async () => {
  turnedOn.clear();
  await host.close();
});
afterEach(() => player.leave());

const enter = () =>
  host.join((newcomer) => {
    jumpTo(newcomer, 45, 1);
    give(newcomer, [item(Item.Apple, 30), item(Item.Seedling, 40), diamonds(1000)]);
  });
const open = (code: number) => player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);
const leave = () => player.run(() => game.UIMgr.Ins.close('ActEntranceView'));

const held = (thing: Item) => entityKinds[item(thing, 1)[0] as Entity]?.count?.(host.served, thing) ?? 0;
/** Client and server hold the same of the activity, and as many of what it costs. */
async function agree(code: number, thing: Item): Promise<void> {
  const act = actOf(host.served, code);
  const told = act && JSON.parse(JSON.stringify(activities.get(code)?.tell(act)));
  const seen = ([which, what]: number[]) => [
    game.ActivityModule.Ins.getData(which),
    game.BagModule.Ins.getItemNumByID(what),
  ];
  await expect
    .poll(() => player.run(seen, [code, thing]), { timeout: PATIENCE })
    .toEqual([told, held(thing)]);
}
const isOpen = (view: string) => player.run((name) => game.UIMgr.Ins.isOpen(name), view);
const opened = (view: string) => expect.poll(() => isOpen(view), { timeout: PATIENCE }).toBe(true);
const closed = (view: string) => expect.poll(() => isOpen(view), { timeout: PATIENCE }).toBe(false);
const dismiss = (view: string) => player.run((name) => game.UIMgr.Ins.close(name), view);

/** Taps on the page of an activity once the window takes touches again. */
async function play(path: string): Promise<void> {
  await player.find(path, PATIENCE);
  await player.page.waitForFunction(() => !game.see('ActEntranceView/blockNode')?.shown);
  await player.tap(path);
}

it('the maze: a choice, a shop, luck, a surprise, and the end of a chapter', {
  timeout: 6 * PATIENCE,
}, async () => {
  player = await enter();
  const own = () =>
    actOf(host.served, NewMagpie)?.own as { next: MazeLayer; grid: number; layer: number; chapter: number };
  /** What lies above the player becomes one of a kind, and he steps on it. */
  const step = async (cell: Cell, row = 1) => {
    await agree(NewMagpie, Item.Apple);
    const before = own().layer;
    own().next = own().next.map(([key, old], i) => [key, i === own().grid - 1 ? cell : old] as const);
    tellNews(host.served, NewMagpie, true);
    await agree(NewMagpie, Item.Apple);
    await play(`Actview348/cell_${row}_4`);
    await expect.poll(() => own().layer, { timeout: PATIENCE }).toBe(before + 1);
  };
  await open(NewMagpie);
  await player.read('第1章第0层', PATIENCE);
  expect(own().next).toHaveLength(7);

  await step(Cell.Beehive);
  await player.tap('ActView348TalkView/btn_1');
  await player.tap('ActView348TipsView/ColorBtn');
  await closed('Actview348TipsView');

  await step(Cell.Cheaper);
  await player.tap('ActView348TipsView/ColorBtn');
  await player.read('优惠在迷宫商店中购买');

  await step(Cell.Shop);
  await player.tap('ActView348ShopView/goodsButton');
  await player.tap('actview88UseView/btn_buy');
  await opened('CommonRewardView');
  await dismiss('CommonRewardView');
  await player.keep('maze-shop');
  await agree(NewMagpie, Item.SummonTicket);
  expect(held(Item.SummonTicket)).toBeGreaterThan(0);
  await player.tap('ActView348ShopView/btn_close');

  await step(Cell.Surprise);
  await opened('CommonRewardView');
  await dismiss('CommonRewardView');

  // Whoever leaves in the middle of a step has taken it once.
  await agree(NewMagpie, Item.Apple);
  const apples = held(Item.Apple);
  await step(Cell.LargeChest);
  await leave();
  await agree(NewMagpie, Item.Apple);
  expect([held(Item.Apple), own().layer]).toEqual([apples - 1, 5]);

  // A step that is refused leaves the way free.
  await open(NewMagpie);
  const left = held(Item.Apple);
  take(host.served, [item(Item.Apple, left)]);
  await play('Actview348/cell_1_4');
  await player.read('道具', PATIENCE);
  give(host.served, [item(Item.Apple, left)]);
  await step(Cell.Chest);
  await leave();

  // The last steps of the chapter lead up to its chest.
  Object.assign(own(), { layer: 9 });
  tellNews(host.served, NewMagpie, true);
  await open(NewMagpie);
  await step(Cell.Chest, 2);
  await player.read('第1章第10层');
  await step(Cell.Chest, 3);
  await player.read('第1章第11层');
  const tickets = held(Item.SummonTicket);
  await play('Actview348/baseBlockEnd');
  await opened('ActView348EndView');
  await player.keep('maze-end');
  await dismiss('ActView348EndView');
  expect(held(Item.SummonTicket) - tickets).toBe(2);
  await play('Actview348/baseBlockEnd');
  await player.read('第2章第0层');
  await agree(NewMagpie, Item.Apple);
  expect(player.errors).toEqual([]);
});

it('the garden: flowers, the first line and a chest', { timeout: 5 * PATIENCE }, async () => {
  player = await enter();
  const own = () => actOf(host.served, IWD_LightGrid)?.own as { lights: number[]; total: number };
  await open(IWD_LightGrid);
  await play('ActView356/onceBtn');
  await expect.poll(() => own().lights.length, { timeout: PATIENCE }).toBe(1);
  await agree(IWD_LightGrid, Item.Seedling);

  // The next one completes a row, wherever it falls.
  Object.assign(own(), {
    lights: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15],
    total: 15,
    isSure: true,
  });
  tellNews(host.served, IWD_LightGrid, true);
  await agree(IWD_LightGrid, Item.Seedling);
  const before = held(Item.Seedling);
  await play('ActView356/onceBtn');
  await expect.poll(() => own().lights.length, { timeout: PATIENCE }).toBe(16);
  // Three walks, then what they have fetched.
  await opened('CommonRewardView');
  await player.keep('garden-line');
  await dismiss('CommonRewardView');
  await player.find('ActView356/resetBtn', PATIENCE);
  await agree(IWD_LightGrid, Item.Seedling);
  expect(held(Item.Seedling)).toBe(before - 1);

  const tickets = held(Item.SummonTicket);
  await play('ActView356/ladderStep3');
  await opened('CommonRewardView');
  await dismiss('CommonRewardView');
  await agree(IWD_LightGrid, Item.SummonTicket);
  expect(held(Item.SummonTicket) - tickets).toBe(2);
  await play('ActView356/resetBtn');
  await player.find('ActView356/tenBtn', PATIENCE);

  // Ten at once: gone in the middle of the longest show, all of it is paid once.
  const left = held(Item.Seedling);
  await play('ActView356/tenBtn');
  await expect.poll(() => own().total, { timeout: PATIENCE }).toBeGreaterThan(16);
  await leave();
  await agree(IWD_LightGrid, Item.Seedling);
  expect(held(Item.Seedling)).toBe(left - 10);
  await dismiss('CommonRewardView');
  await open(IWD_LightGrid);
  await play('ActView356/onceBtn');
  await expect.poll(() => held(Item.Seedling), { timeout: PATIENCE }).toBe(left - 11);
  expect(player.errors).toEqual([]);
});

it('the challenge: a floor is won by its fight', { timeout: 5 * PATIENCE }, async () => {
  player = await enter();
  for (const hero of heroesOf(host.served).heroes) Object.assign(hero, { level: 150, section: 15 });
  await open(ExtremeBattle);
  await player.read('当前层数：1/30', PATIENCE);
  await play('ActViewPVEBarrier/btn_challenge');
  const purse = held(Item.Honey);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  await player.keep('floor-won');
  await player.tap('battle_result_view/lb_close', PATIENCE);
  await closed('BattleResultView');
  await player.read('当前层数：2/30');
  await agree(ExtremeBattle, Item.Honey);
  expect(held(Item.Honey)).toBe(purse);

  // Gone before the answer comes: the floor is won, and paid, all the same.
  await play('ActViewPVEBarrier/btn_challenge');
  await leave();
  await agree(ExtremeBattle, Item.Honey);
  await open(ExtremeBattle);
  await player.read('当前层数：3/30');
  expect(player.errors).toEqual([]);
});
