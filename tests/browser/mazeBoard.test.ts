import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import { ActivityType } from '#proxy/proto/ActivityProto';
import type { WrittenLayer } from '#rules/activities/maze';
import { Cell } from '#server/game/activities/maze_board/events';
import { tellNews } from '#server/game/activities/news';
import { take } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { diamonds, Item, item } from '#tables/game/codes';
import { TIMEOUT } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';

declare const game: { UIMgr: typeof UIMgr };

const { NewMagpie, IWD_LightGrid, ExtremeBattle } = ActivityType;
const anna = new Participant([NewMagpie, IWD_LightGrid, ExtremeBattle]);
let player: Player;

beforeEach(() => {
  player = anna.player;
});

const isOpen = (view: string) => player.run((name) => game.UIMgr.Ins.isOpen(name), view);
const waitUntilOpen = (view: string) => expect.poll(() => isOpen(view), { timeout: TIMEOUT }).toBe(true);
const waitUntilClosed = (view: string) => expect.poll(() => isOpen(view), { timeout: TIMEOUT }).toBe(false);

/** Taps on the page of an activity once the window takes touches again. */
async function tapWhenFree(path: string): Promise<void> {
  await player.find(path, TIMEOUT);
  await anna.waitUntilPlayed();
  await player.tap(path);
}

it('the maze: a choice, a shop, luck, a surprise, and the end of a chapter', async () => {
  anna.setAmounts(item(Item.Apple, 30), diamonds(1000));
  const state = () =>
    anna.act<{ next: WrittenLayer; grid: number; layer: number; chapter: number }>(NewMagpie).own;
  /** Changes the cell above the player to this kind, and steps on it. */
  const step = async (cell: Cell, row = 1) => {
    await anna.expectSync(NewMagpie, Item.Apple);
    const before = state().layer;
    state().next = state().next.map(([key, old], i) => [key, i === state().grid - 1 ? cell : old] as const);
    tellNews(anna.serverPlayer, NewMagpie, true);
    await anna.expectSync(NewMagpie, Item.Apple);
    await tapWhenFree(`Actview348/cell_${row}_4`);
    await expect.poll(() => state().layer, { timeout: TIMEOUT }).toBe(before + 1);
  };
  await anna.open(NewMagpie);
  await player.waitForText('第1章第0层', TIMEOUT);
  expect(state().next).toHaveLength(7);

  await step(Cell.Beehive);
  await player.tap('ActView348TalkView/btn_1');
  await player.tap('ActView348TipsView/ColorBtn');
  await waitUntilClosed('Actview348TipsView');

  await step(Cell.CheaperShops);
  await player.tap('ActView348TipsView/ColorBtn');
  await player.waitForText('优惠在迷宫商店中购买');

  await step(Cell.Shop);
  await player.tap('ActView348ShopView/goodsButton');
  await player.tap('actview88UseView/btn_buy');
  await anna.takeReward();
  await player.savePicture('maze-shop');
  await anna.expectSync(NewMagpie, Item.SummonTicket);
  expect(anna.count(Item.SummonTicket)).toBeGreaterThan(0);
  await player.tap('ActView348ShopView/btn_close');

  await step(Cell.Surprise);
  await anna.takeReward();

  // A step counts once, also when the player leaves during its animation.
  await anna.expectSync(NewMagpie, Item.Apple);
  const apples = anna.count(Item.Apple);
  await step(Cell.LargeChest);
  await anna.leave();
  await anna.expectSync(NewMagpie, Item.Apple);
  expect([anna.count(Item.Apple), state().layer]).toEqual([apples - 1, 5]);

  // After a refused step the next one works.
  await anna.open(NewMagpie);
  const left = anna.count(Item.Apple);
  take(anna.serverPlayer, [item(Item.Apple, left)]);
  await tapWhenFree('Actview348/cell_1_4');
  await player.waitForText('道具', TIMEOUT);
  anna.setAmounts(item(Item.Apple, left));
  await step(Cell.Chest);
  await anna.leave();

  // Continues just before the end of the chapter, where a chest waits.
  Object.assign(state(), { layer: 9 });
  tellNews(anna.serverPlayer, NewMagpie, true);
  await anna.open(NewMagpie);
  await step(Cell.Chest, 2);
  await player.waitForText('第1章第10层');
  await step(Cell.Chest, 3);
  await player.waitForText('第1章第11层');
  const tickets = anna.count(Item.SummonTicket);
  await tapWhenFree('Actview348/baseBlockEnd');
  await waitUntilOpen('ActView348EndView');
  await player.savePicture('maze-end');
  await anna.dismiss('ActView348EndView');
  expect(anna.count(Item.SummonTicket) - tickets).toBe(2);
  await tapWhenFree('Actview348/baseBlockEnd');
  await player.waitForText('第2章第0层');
  await anna.expectSync(NewMagpie, Item.Apple);
});

it('the garden: flowers, the first line and a chest', async () => {
  anna.setAmounts(item(Item.Seedling, 40));
  const state = () => anna.act<{ lights: number[]; total: number }>(IWD_LightGrid).own;
  await anna.open(IWD_LightGrid);
  await tapWhenFree('ActView356/onceBtn');
  await expect.poll(() => state().lights.length, { timeout: TIMEOUT }).toBe(1);
  await anna.expectSync(IWD_LightGrid, Item.Seedling);

  // The next flower completes a row, whichever place it gets.
  Object.assign(state(), {
    lights: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15],
    total: 15,
    isSure: true,
  });
  tellNews(anna.serverPlayer, IWD_LightGrid, true);
  await anna.expectSync(IWD_LightGrid, Item.Seedling);
  const before = anna.count(Item.Seedling);
  await tapWhenFree('ActView356/onceBtn');
  await expect.poll(() => state().lights.length, { timeout: TIMEOUT }).toBe(16);
  // The rewards show after three walks.
  await waitUntilOpen('CommonRewardView');
  await player.savePicture('garden-line');
  await anna.dismiss('CommonRewardView');
  await player.find('ActView356/resetBtn', TIMEOUT);
  await anna.expectSync(IWD_LightGrid, Item.Seedling);
  expect(anna.count(Item.Seedling)).toBe(before - 1);

  const tickets = anna.count(Item.SummonTicket);
  await tapWhenFree('ActView356/ladderStep3');
  await anna.takeReward();
  await anna.expectSync(IWD_LightGrid, Item.SummonTicket);
  expect(anna.count(Item.SummonTicket) - tickets).toBe(2);
  await tapWhenFree('ActView356/resetBtn');
  await player.find('ActView356/tenBtn', TIMEOUT);

  // Leaves during the longest animation, that of ten flowers: they are paid once.
  const left = anna.count(Item.Seedling);
  await tapWhenFree('ActView356/tenBtn');
  await expect.poll(() => state().total, { timeout: TIMEOUT }).toBeGreaterThan(16);
  await anna.leave();
  await anna.expectSync(IWD_LightGrid, Item.Seedling);
  expect(anna.count(Item.Seedling)).toBe(left - 10);
  await anna.dismiss('CommonRewardView');
  await anna.open(IWD_LightGrid);
  await tapWhenFree('ActView356/onceBtn');
  await expect.poll(() => anna.count(Item.Seedling), { timeout: TIMEOUT }).toBe(left - 11);
});

it('the challenge: a floor is won by its fight', async () => {
  for (const hero of heroesOf(anna.serverPlayer).heroes) Object.assign(hero, { level: 150, section: 15 });
  await anna.open(ExtremeBattle);
  await player.waitForText('当前层数：1/30', TIMEOUT);
  const begin = async () => {
    await tapWhenFree('ActViewPVEBarrier/btn_challenge');
    // The server pays the floor at once, but only after it has received the request.
    const nextFloor = () => anna.act<{ floor: number }>(ExtremeBattle).own.floor;
    await expect.poll(nextFloor, { timeout: TIMEOUT }).toBe(2);
    return anna.count(Item.Honey);
  };
  const honey = await player.tapInTime('battle_view/btn_skip', begin, TIMEOUT);
  await player.find('battle_result_view/closeTips', TIMEOUT);
  await player.savePicture('floor-won');
  await player.tap('battle_result_view/lb_close', TIMEOUT);
  await waitUntilClosed('BattleResultView');
  await player.waitForText('当前层数：2/30');
  await anna.expectSync(ExtremeBattle, Item.Honey);
  expect(anna.count(Item.Honey)).toBe(honey);

  // Leaves before the answer arrives: the floor is won and paid nevertheless.
  await tapWhenFree('ActViewPVEBarrier/btn_challenge');
  await anna.leave();
  await anna.expectSync(ExtremeBattle, Item.Honey);
  await anna.open(ExtremeBattle);
  await player.waitForText('当前层数：3/30');
});
