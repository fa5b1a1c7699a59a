import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Item, item } from '#tables/game/codes';
import { TIMEOUT } from './GameHost';
import { Participant } from './Participant';
import type { Player } from './Player';

declare const game: { UIMgr: typeof UIMgr };

const { DiceBoard, Turntable, FlopGame, IWD_IntimacyGift, ValentineSendFlowers } = ActivityType;
const bella = new Participant([DiceBoard, Turntable, FlopGame, IWD_IntimacyGift, ValentineSendFlowers]);
let player: Player;

beforeEach(() => {
  player = bella.player;
});

const prizes = [
  ...[Item.LuckyDie, Item.Fuel, Item.FlowerToken, Item.SpringBag, Item.Rose, Item.Tulips, Item.CrystalBall],
  ...[Item.SummonTicket, Item.WishStar, Item.Honey, Item.Iron, Item.SummonerFeather, Item.Torch, Item.Horn],
];

/** Waits until the animation has ended and client and server hold the same data, and closes the rewards. */
async function finish(code: number): Promise<void> {
  await bella.expectSync(code, ...prizes);
  await bella.waitUntilPlayed();
  await bella.dismiss('CommonRewardView');
}

/** Leaves during the animation, and opens the board again. */
async function leaveEarly(code: number): Promise<void> {
  await bella.leaveByButton();
  await bella.expectSync(code, ...prizes);
  await bella.open(code);
}

/** Starts a turn, then taps the switch that shortens its animation: it must still react, unlike all other nodes. */
async function throwSwitch(path: string, button: string): Promise<void> {
  const { x, y, width, height } = await player.find(path);
  await player.tap(button);
  // The animation could end before a busy machine taps.
  await player.setPace(0);
  await player.tapAt(x + width / 2, y + height / 2);
  await player.setPace(1);
  await player.find(`${path}/checkMark`);
}

it('dice move the player around the board, and a lap brings a prize', async () => {
  bella.setAmounts(item(Item.LuckyDie, 41));
  await bella.open(DiceBoard);
  await player.tap('ActView343/use_one_btn', TIMEOUT);
  await bella.waitForCount(Item.LuckyDie, 40);
  await finish(DiceBoard);
  await player.tap('ActView343/use_ten_btn');
  await bella.waitForCount(Item.LuckyDie, 30);
  await player.savePicture('boards-dice');
  await leaveEarly(DiceBoard);
  await player.tap('ActView343/use_ten_btn');
  await bella.waitForCount(Item.LuckyDie, 20);
  await finish(DiceBoard);
  await throwSwitch('ActView343/toggle_skip', 'ActView343/use_ten_btn');
  await bella.waitForCount(Item.LuckyDie, 10);
  await finish(DiceBoard);
  await player.tap('ActView343/get_reward_btn');
  await expect.poll(() => bella.act(DiceBoard).taken(1), { timeout: TIMEOUT }).toBe(1);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(DiceBoard);
});

it('a car drives to a prize, and from there to the next one', async () => {
  bella.setAmounts(item(Item.Fuel, 52));
  await bella.open(Turntable);
  await player.tap('luckyTableView/btnRun1', TIMEOUT);
  await player.tap('commonRewardView/sure_btn', TIMEOUT);
  await bella.waitForCount(Item.Fuel, 50);
  await player.tap('commonRewardView/open_crystal_btn', TIMEOUT);
  await bella.waitForCount(Item.Fuel, 40);
  await player.savePicture('boards-race');
  await leaveEarly(Turntable);
  await throwSwitch('luckyTableView/toggle_skip', 'luckyTableView/btnRun10');
  await player.find('commonRewardView/open_crystal_btn', TIMEOUT);
  await bella.waitForCount(Item.Fuel, 30);
  await finish(Turntable);
});

it('cards turn one by one and all at once, until a new round begins', async () => {
  bella.setAmounts(item(Item.FlowerToken, 20));
  await bella.open(FlopGame);
  await player.tap('ActView353/card', TIMEOUT);
  await bella.waitForCount(Item.FlowerToken, 19);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(FlopGame);
  await player.tap('ActView353/flipCardBtn');
  await player.tap('commonTipsDialog/btn_confirm');
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await bella.waitForCount(Item.FlowerToken, 11);
  await finish(FlopGame);
  await player.tap('ActView353/btn_refresh');
  const open = () => Object.keys(bella.act<{ open: object }>(FlopGame).own.open).length;
  await expect.poll(open, { timeout: TIMEOUT }).toBe(0);
  await finish(FlopGame);
  // A player who leaves during the animation keeps the turned cards, and sees their rewards.
  await player.tap('ActView353/flipCardBtn');
  await player.tap('commonTipsDialog/btn_confirm');
  await expect.poll(open, { timeout: TIMEOUT }).toBeGreaterThan(2);
  await player.savePicture('boards-cards');
  await leaveEarly(FlopGame);
});

it('gifts raise a friendship, which brings rewards', async () => {
  bella.setAmounts(item(Item.CrystalBall, 5));
  await bella.open(IWD_IntimacyGift);
  await player.find('ActView355/btn_give', TIMEOUT);
  const choose = () =>
    player.tapIn('ActView355/scl_gift_choice', ({ x, y, width, height }) => [
      x + width * 0.7,
      y + height / 4,
    ]);
  // The fourth gift of the upper row.
  await choose();
  for (let rest = 4; rest >= 1; rest--) {
    await player.tap('ActView355/btn_give');
    await bella.waitForCount(Item.CrystalBall, rest);
    if (rest === 4) await player.savePicture('boards-gift');
    if (rest === 3) await leaveEarly(IWD_IntimacyGift);
    else await finish(IWD_IntimacyGift);
    if (rest === 3) await choose();
  }
  const tickets = bella.count(Item.SummonTicket);
  await player.tap('ActView355/reward_list');
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(IWD_IntimacyGift);
  expect(bella.count(Item.SummonTicket)).toBeGreaterThan(tickets);
});

it('a hero gives a reward for flowers', async () => {
  bella.setAmounts(item(Item.Rose, 12));
  await bella.open(ValentineSendFlowers);
  await player.tap('ActView351View/first/flowerButton', TIMEOUT);
  await player.tap('actview88UseView/maxBtn');
  await player.tap('actview88UseView/btn_buy');
  await bella.waitForCount(Item.Rose, 0);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(ValentineSendFlowers);
});
