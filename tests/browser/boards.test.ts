import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import type { BagModule } from '#module/bag/BagModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { EEntityType_Common_Enum as Entity } from '#proxy/proto/CommonProto';
import type { Act } from '#server/game/activities/Act';
import { activities } from '#server/game/activities/activity';
import { actOf } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { type Amount, entityKinds, give } from '#server/game/entities';
import { Item, item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  ActivityModule: typeof ActivityModule;
  BagModule: typeof BagModule;
  UIMgr: typeof UIMgr;
}
declare const game: Stores;

const { DiceBoard, Turntable, FlopGame, IWD_IntimacyGift, ValentineSendFlowers } = Activity;
let host: GameHost;
let player: Player;

beforeAll(async () => {
  for (const code of [DiceBoard, Turntable, FlopGame, IWD_IntimacyGift, ValentineSendFlowers])
    turnedOn.add(String(code));
  host = await GameHost.start();
});
afterAll(async () => {
  turnedOn.clear();
  await host.close();
});
afterEach(() => player.leave());

async function enter(code: number, ...things: Amount[]): Promise<void> {
  player = await host.join((newcomer) => {
    jumpTo(newcomer, 45, 1);
    give(newcomer, things);
  });
  await open(code);
}
const open = (code: number) => player.run((which) => game.ActivityModule.Ins.openViewByCode(which), code);

const prizes = [
  ...[Item.LuckyDie, Item.Fuel, Item.FlowerToken, Item.SpringBag, Item.Rose, Item.Tulips, Item.CrystalBall],
  ...[Item.SummonTicket, Item.WishStar, Item.Honey, Item.Iron, Item.SummonerFeather, Item.Torch, Item.Horn],
];
const ownedThere = () =>
  prizes.map((code) => entityKinds[Entity.EEntityTypeItem]?.count?.(host.served, code));

/** Client and server hold the same of the activity, and the same things: all was paid once. */
async function agree(code: number): Promise<void> {
  const held = ([which, items]: readonly [number, readonly number[]]) => [
    game.ActivityModule.Ins.getData(which),
    items.map((thing) => game.BagModule.Ins.getItemNumByID(thing)),
  ];
  const told = () => {
    const act = actOf(host.served, code);
    return act && JSON.parse(JSON.stringify(activities.get(code)?.tell(act)));
  };
  const both = async () => {
    const seen = await player.run(held, [code, prizes] as const);
    return [seen, [told(), ownedThere()]];
  };
  await expect
    .poll(
      async () => {
        const [here, there] = await both();
        return JSON.stringify(here) === JSON.stringify(there) || both();
      },
      { timeout: PATIENCE },
    )
    .toBe(true);
}

/** The board has played all of it, and the player has seen what he got. */
async function finish(code: number): Promise<void> {
  await agree(code);
  await expect
    .poll(async () => (await player.see('ActEntranceView/blockNode'))?.shown, { timeout: PATIENCE })
    .toBeFalsy();
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
}
const left = (code: Item) => entityKinds[Entity.EEntityTypeItem]?.count?.(host.served, code);
const spent = (code: Item, rest: number) => expect.poll(() => left(code), { timeout: PATIENCE }).toBe(rest);

/** Leaves in the middle of what is being played. */
async function leaveEarly(code: number): Promise<void> {
  await player.tap('ActEntranceView/btn_close');
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('ActEntranceView'));
  await agree(code);
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
  await open(code);
}

it('dice lead around the board, and a lap brings a prize', { timeout: 5 * PATIENCE }, async () => {
  await enter(DiceBoard, item(Item.LuckyDie, 41));
  await player.tap('ActView343/use_one_btn', PATIENCE);
  await spent(Item.LuckyDie, 40);
  await finish(DiceBoard);
  await player.tap('ActView343/use_ten_btn');
  await spent(Item.LuckyDie, 30);
  await player.keep('boards-dice');
  await leaveEarly(DiceBoard);
  await player.tap('ActView343/use_ten_btn');
  await spent(Item.LuckyDie, 20);
  await finish(DiceBoard);
  await player.tap('ActView343/toggle_skip');
  await player.tap('ActView343/use_ten_btn');
  await spent(Item.LuckyDie, 10);
  await finish(DiceBoard);
  await player.tap('ActView343/get_reward_btn');
  await expect.poll(() => actOf(host.served, DiceBoard)?.taken(1), { timeout: PATIENCE }).toBe(1);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(DiceBoard);
  expect(player.errors).toEqual([]);
});

it('a car runs to its prize, and on from there', { timeout: 5 * PATIENCE }, async () => {
  await enter(Turntable, item(Item.Fuel, 52));
  await player.tap('luckyTableView/btnRun1', PATIENCE);
  await player.tap('commonRewardView/sure_btn', PATIENCE);
  await spent(Item.Fuel, 50);
  await player.tap('commonRewardView/open_crystal_btn', PATIENCE);
  await spent(Item.Fuel, 40);
  await player.keep('boards-race');
  await leaveEarly(Turntable);
  await player.tap('luckyTableView/toggle_skip');
  await player.tap('luckyTableView/btnRun10');
  await player.find('commonRewardView/open_crystal_btn', PATIENCE);
  await spent(Item.Fuel, 30);
  await finish(Turntable);
  expect(player.errors).toEqual([]);
});

it('cards turn one by one and all at once, until a new round begins', { timeout: 5 * PATIENCE }, async () => {
  await enter(FlopGame, item(Item.FlowerToken, 20));
  await player.tap('ActView353/card', PATIENCE);
  await spent(Item.FlowerToken, 19);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(FlopGame);
  await player.tap('ActView353/flipCardBtn');
  await player.tap('commonTipsDialog/btn_confirm');
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await spent(Item.FlowerToken, 11);
  await finish(FlopGame);
  await player.tap('ActView353/btn_refresh');
  const open = () => Object.keys((actOf(host.served, FlopGame) as Act<{ open: object }>).own.open).length;
  await expect.poll(open, { timeout: PATIENCE }).toBe(0);
  await finish(FlopGame);
  // Whoever leaves in the middle keeps the cards that he has turned, and sees what they brought.
  await player.tap('ActView353/flipCardBtn');
  await player.tap('commonTipsDialog/btn_confirm');
  await expect.poll(open, { timeout: PATIENCE }).toBeGreaterThan(2);
  await player.keep('boards-cards');
  await leaveEarly(FlopGame);
  expect(player.errors).toEqual([]);
});

it('gifts make friends, who give something back', { timeout: 5 * PATIENCE }, async () => {
  await enter(IWD_IntimacyGift, item(Item.CrystalBall, 5));
  await player.find('ActView355/btn_give', PATIENCE);
  const gifts = await player.find('ActView355/scl_gift_choice');
  // The fourth of the upper row.
  await player.page.mouse.click(gifts.x + gifts.width * 0.7, gifts.y + gifts.height / 4);
  for (let rest = 4; rest >= 1; rest--) {
    await player.tap('ActView355/btn_give');
    await spent(Item.CrystalBall, rest);
    if (rest === 4) await player.keep('boards-gift');
    if (rest === 3) await leaveEarly(IWD_IntimacyGift);
    else await finish(IWD_IntimacyGift);
    if (rest === 3) await player.page.mouse.click(gifts.x + gifts.width * 0.7, gifts.y + gifts.height / 4);
  }
  await player.tap('ActView355/reward_list');
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(IWD_IntimacyGift);
  expect(left(Item.SummonTicket)).toBeGreaterThan(0);
  expect(player.errors).toEqual([]);
});

it('a hero thanks for flowers', { timeout: 5 * PATIENCE }, async () => {
  await enter(ValentineSendFlowers, item(Item.Rose, 12));
  await player.tap('ActView351View/first/flowerButton', PATIENCE);
  await player.tap('actview88UseView/maxBtn');
  await player.tap('actview88UseView/btn_buy');
  await spent(Item.Rose, 0);
  await player.page.waitForFunction(() => game.UIMgr.Ins.isOpen('CommonRewardView'));
  await finish(ValentineSendFlowers);
  expect(player.errors).toEqual([]);
});
