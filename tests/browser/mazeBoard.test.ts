import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import { ActivityType } from '#proxy/proto/ActivityProto';
import type { WrittenLayer } from '#rules/activities/maze';
import { Cell } from '#server/game/activities/maze_board/events';
import { tellNews } from '#server/game/activities/news';
import { take } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { diamonds, Item, item } from '#tables/game/codes';
import { PATIENCE } from './GameHost';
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
const opened = (view: string) => expect.poll(() => isOpen(view), { timeout: PATIENCE }).toBe(true);
const closed = (view: string) => expect.poll(() => isOpen(view), { timeout: PATIENCE }).toBe(false);

/** Taps on the page of an activity once the window takes touches again. */
async function play(path: string): Promise<void> {
  await player.find(path, PATIENCE);
  await anna.watch();
  await player.tap(path);
}

it('the maze: a choice, a shop, luck, a surprise, and the end of a chapter', {
  timeout: 6 * PATIENCE,
}, async () => {
  anna.own(item(Item.Apple, 30), diamonds(1000));
  const own = () =>
    anna.act<{ next: WrittenLayer; grid: number; layer: number; chapter: number }>(NewMagpie).own;
  /** What lies above the player becomes one of a kind, and he steps on it. */
  const step = async (cell: Cell, row = 1) => {
    await anna.agree(NewMagpie, Item.Apple);
    const before = own().layer;
    own().next = own().next.map(([key, old], i) => [key, i === own().grid - 1 ? cell : old] as const);
    tellNews(anna.served, NewMagpie, true);
    await anna.agree(NewMagpie, Item.Apple);
    await play(`Actview348/cell_${row}_4`);
    await expect.poll(() => own().layer, { timeout: PATIENCE }).toBe(before + 1);
  };
  await anna.open(NewMagpie);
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
  await anna.takeReward();
  await player.keep('maze-shop');
  await anna.agree(NewMagpie, Item.SummonTicket);
  expect(anna.count(Item.SummonTicket)).toBeGreaterThan(0);
  await player.tap('ActView348ShopView/btn_close');

  await step(Cell.Surprise);
  await anna.takeReward();

  // Whoever leaves in the middle of a step has taken it once.
  await anna.agree(NewMagpie, Item.Apple);
  const apples = anna.count(Item.Apple);
  await step(Cell.LargeChest);
  await anna.leave();
  await anna.agree(NewMagpie, Item.Apple);
  expect([anna.count(Item.Apple), own().layer]).toEqual([apples - 1, 5]);

  // A step that is refused leaves the way free.
  await anna.open(NewMagpie);
  const left = anna.count(Item.Apple);
  take(anna.served, [item(Item.Apple, left)]);
  await play('Actview348/cell_1_4');
  await player.read('道具', PATIENCE);
  anna.own(item(Item.Apple, left));
  await step(Cell.Chest);
  await anna.leave();

  // The last steps of the chapter lead up to its chest.
  Object.assign(own(), { layer: 9 });
  tellNews(anna.served, NewMagpie, true);
  await anna.open(NewMagpie);
  await step(Cell.Chest, 2);
  await player.read('第1章第10层');
  await step(Cell.Chest, 3);
  await player.read('第1章第11层');
  const tickets = anna.count(Item.SummonTicket);
  await play('Actview348/baseBlockEnd');
  await opened('ActView348EndView');
  await player.keep('maze-end');
  await anna.dismiss('ActView348EndView');
  expect(anna.count(Item.SummonTicket) - tickets).toBe(2);
  await play('Actview348/baseBlockEnd');
  await player.read('第2章第0层');
  await anna.agree(NewMagpie, Item.Apple);
});

it('the garden: flowers, the first line and a chest', { timeout: 5 * PATIENCE }, async () => {
  anna.own(item(Item.Seedling, 40));
  const own = () => anna.act<{ lights: number[]; total: number }>(IWD_LightGrid).own;
  await anna.open(IWD_LightGrid);
  await play('ActView356/onceBtn');
  await expect.poll(() => own().lights.length, { timeout: PATIENCE }).toBe(1);
  await anna.agree(IWD_LightGrid, Item.Seedling);

  // The next one completes a row, wherever it falls.
  Object.assign(own(), {
    lights: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15],
    total: 15,
    isSure: true,
  });
  tellNews(anna.served, IWD_LightGrid, true);
  await anna.agree(IWD_LightGrid, Item.Seedling);
  const before = anna.count(Item.Seedling);
  await play('ActView356/onceBtn');
  await expect.poll(() => own().lights.length, { timeout: PATIENCE }).toBe(16);
  // Three walks, then what they have fetched.
  await opened('CommonRewardView');
  await player.keep('garden-line');
  await anna.dismiss('CommonRewardView');
  await player.find('ActView356/resetBtn', PATIENCE);
  await anna.agree(IWD_LightGrid, Item.Seedling);
  expect(anna.count(Item.Seedling)).toBe(before - 1);

  const tickets = anna.count(Item.SummonTicket);
  await play('ActView356/ladderStep3');
  await anna.takeReward();
  await anna.agree(IWD_LightGrid, Item.SummonTicket);
  expect(anna.count(Item.SummonTicket) - tickets).toBe(2);
  await play('ActView356/resetBtn');
  await player.find('ActView356/tenBtn', PATIENCE);

  // Ten at once: gone in the middle of the longest show, all of it is paid once.
  const left = anna.count(Item.Seedling);
  await play('ActView356/tenBtn');
  await expect.poll(() => own().total, { timeout: PATIENCE }).toBeGreaterThan(16);
  await anna.leave();
  await anna.agree(IWD_LightGrid, Item.Seedling);
  expect(anna.count(Item.Seedling)).toBe(left - 10);
  await anna.dismiss('CommonRewardView');
  await anna.open(IWD_LightGrid);
  await play('ActView356/onceBtn');
  await expect.poll(() => anna.count(Item.Seedling), { timeout: PATIENCE }).toBe(left - 11);
});

it('the challenge: a floor is won by its fight', { timeout: 5 * PATIENCE }, async () => {
  for (const hero of heroesOf(anna.served).heroes) Object.assign(hero, { level: 150, section: 15 });
  await anna.open(ExtremeBattle);
  await player.read('当前层数：1/30', PATIENCE);
  await play('ActViewPVEBarrier/btn_challenge');
  const purse = anna.count(Item.Honey);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  await player.keep('floor-won');
  await player.tap('battle_result_view/lb_close', PATIENCE);
  await closed('BattleResultView');
  await player.read('当前层数：2/30');
  await anna.agree(ExtremeBattle, Item.Honey);
  expect(anna.count(Item.Honey)).toBe(purse);

  // Gone before the answer comes: the floor is won, and paid, all the same.
  await play('ActViewPVEBarrier/btn_challenge');
  await anna.leave();
  await anna.agree(ExtremeBattle, Item.Honey);
  await anna.open(ExtremeBattle);
  await player.read('当前层数：3/30');
});
