import type { Route } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import { RuneLO } from '#config/table/gear';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import type { RuneModule } from '#module/rune/RuneModule';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';
import { actOf, turnOn } from '#server/game/activities/acts';
import { tellNews } from '#server/game/activities/news';
import { turnedOn } from '#server/game/activities/turnedOn';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { entityKinds, give } from '#server/game/entities';
import { allRunes, RUNE } from '#server/game/gear/runes';
import { diamonds, gold } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { cutLine, lose, loseAnswer, payOnce } from './payments';

interface Stores {
  ActivityModule: typeof ActivityModule;
  RuneModule: typeof RuneModule;
  UIMgr: typeof UIMgr;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

let host: GameHost;
let player: Player;

beforeAll(async () => {
  turnedOn.add('DiamondGifts');
  host = await GameHost.start();
});
afterAll(async () => {
  turnedOn.clear();
  await host.close();
});
afterEach(() => player.leave());

const [MONEY, DIAMOND] = diamonds(1);
const countOnServer = () => entityKinds[MONEY as 1]?.count?.(host.served, DIAMOND) ?? 0;

/** Both sides hold the same of an activity and of the wallet. */
async function agree(code: number, wanted: object): Promise<void> {
  const told = (which: unknown) => ({
    data: game.ActivityModule.Ins.getData(which as number),
    diamonds: game.WalletModule.Ins.getCurrency(1),
  });
  await expect
    .poll(() => player.run(told, code), { timeout: PATIENCE })
    .toMatchObject({ data: wanted, diamonds: countOnServer() });
}

async function takeReward(): Promise<void> {
  await player.find('commonRewardView/lb_close', PATIENCE);
  await player.page.mouse.click(360, 1200);
  await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('CommonRewardView'));
}

const isOn = (code: unknown) => game.ActivityModule.Ins.isOpen(code as number);
const open = (code: number) =>
  player.run((which: unknown) => game.ActivityModule.Ins.openViewByCode(which as number), code);

it('sells cards and packs, gives their free gifts, and trades', { timeout: 4 * PATIENCE }, async () => {
  player = await host.join((newcomer) => {
    jumpTo(newcomer, 45, 1);
    give(newcomer, [diamonds(1000)]);
  });
  await open(DREAM_CARD);
  await player.read('30元');
  await player.tap('Actview2009/btnNode');
  await takeReward();
  await agree(DREAM_CARD, { giftDt: 0 });
  await player.tap('Actview2009/btnNode');
  await takeReward();
  await agree(DREAM_CARD, { giftDt: 1 });

  await open(Activity.TimeLimitGift);
  await player.read('6元');
  await player.tap('activityRow/btn_operate');
  await takeReward();
  await agree(Activity.TimeLimitGift, { giftL: [{ code: 1, times: 1 }] });
  // What is free has gone to the end of the list.
  await player.tap('activityRow/btn_operate');
  await takeReward();
  await agree(Activity.TimeLimitGift, { giftL: [1, 2].map((code) => ({ code, times: 1 })) });

  // Its rows bear the names of those of the page before it, so the first one is tapped by its place.
  const tapFirst = () => player.page.mouse.click(574, 515, { delay: 40 });
  await open(Activity.DiamondGifts);
  await player.read('小宝箱');
  await player.rest();
  await tapFirst();
  await takeReward();
  await agree(Activity.DiamondGifts, { targeted: [{ code: 1, times: 1 }] });
  await player.rest();
  const before = countOnServer();
  await tapFirst();
  await player.tap('commonTipsDialog/btn_confirm');
  await takeReward();
  await agree(Activity.DiamondGifts, { targeted: [1, 2].map((code) => ({ code, times: 1 })) });
  expect(countOnServer()).toBe(before - 180);
  expect(player.errors).toEqual([]);
});

/** Somebody who came yesterday, with something to spend: whatever the calendar says, only these activities run besides the first ones. */
const settled = (stage: number, ...codes: Activity[]) =>
  host.join((newcomer) => {
    newcomer.role.createDt -= 86_400;
    jumpTo(newcomer, stage, 1);
    give(newcomer, [diamonds(1000), gold(100_000), [RUNE, RuneLO.store.getValues()[0].code, 1]]);
    for (const code of codes) turnOn(newcomer, code);
  });

const clearScreen = () =>
  player.run((layer: unknown) => game.UIMgr.Ins.closeByLayerType(layer as UILayerType), UILayerType.View);

/** The service takes one order in two seconds, and what opens by itself lets the first taps through. */
const pause = () => player.page.waitForTimeout(2200);

interface Sale {
  readonly code: Activity;
  readonly button: string;
  /** What both sides know when it is bought. */
  readonly wanted: object;
  /** Small things are told of in passing. */
  readonly isQuiet?: boolean;
  /** For what comes by itself, some time. */
  readonly granted?: (now: number) => object;
}

it('sells each kind of gift once', { timeout: 6 * PATIENCE }, async () => {
  const day = 86_400;
  const sales: readonly Sale[] = [
    { code: Activity.SmallGift, button: 'ActView341/buyBtn', wanted: { targeted: [1] } },
    { code: Activity.GroupBuying, button: 'ActView342/btn_buy', wanted: { targeted: { 1: 1 } } },
    {
      code: Activity.LiveRefreshShop,
      button: 'ActViewLiveStream/btn_ope',
      wanted: { buyRecords: [{ num: 1 }, {}, {}, {}, {}, {}] },
      isQuiet: true,
    },
    { code: Activity.NoRechargeGift, button: 'ActView32/buyBtn', wanted: { targeted: [1] } },
    {
      code: Activity.TriggerGifts,
      button: 'ActView90/btn_buy',
      wanted: { gifts: expect.stringMatching(/"buyDt":[1-9]/) },
      granted: (now) => ({
        gifts: [{ uuid: 'g1', code: 1, triggerDt: now, buyDt: 0, triggerType: 3, triggerKey: 20 }],
      }),
    },
    {
      code: Activity.PassGift,
      button: 'ActView334/btn_buy',
      wanted: { targeted: [1] },
      granted: (now) => ({ offers: { 1: { giftType: 2, endDt: now + day } } }),
    },
  ];
  const buy = async (button: string, isQuiet = false) => {
    await player.find(button, PATIENCE);
    await pause();
    await player.tap(button);
    if (!isQuiet) await takeReward();
  };
  player = await settled(20, ...sales.map(({ code }) => code));
  // It opens by itself, too: the others come when he has seen it.
  await open(Activity.Newfirstrecharge);
  await buy('ActView345/buyBtn', true);
  await agree(Activity.Newfirstrecharge, { lDt: expect.any(Number) });
  await buy('ActView345/btn_get');
  await agree(Activity.Newfirstrecharge, { oneisget: true, twoisget: false });
  await player.tap('ActView345/btn_close');
  await buy('ActView2/buyBtn');
  await agree(Activity.CareerGift, { targeted: [{ code: 1 }] });
  // It has made room for the rewards, and is there again with the next pack.
  await player.find('ActView2/buyBtn');
  await player.read('12元');

  for (const { code, button, wanted, isQuiet, granted } of sales) {
    const act = actOf(host.served, code);
    if (act && granted) {
      Object.assign(act.own, granted(act.now));
      tellNews(host.served, code);
      await expect.poll(() => player.run(isOn, code), { timeout: PATIENCE }).toBe(true);
    }
    await clearScreen();
    await open(code);
    await buy(button, isQuiet);
    await agree(code, wanted);
  }
  expect(player.errors).toEqual([]);
});

it('turns one rune into another of its level', { timeout: 4 * PATIENCE }, async () => {
  player = await settled(60, Activity.Replacement);
  const before = allRunes(host.served);
  await open(Activity.Replacement);
  for (const slot of ['originSlot', 'targetSlot']) {
    await player.tap(`ActView338/${slot}`, PATIENCE);
    await player.tap('swapRune/btn');
    await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('ActView338RuneSelect'));
  }
  await player.tap('ActView338/btn_displace');
  await takeReward();
  const runes = () => game.RuneModule.Ins.runeList.map(({ code, num }) => [Number(code), Number(num)]);
  await expect
    .poll(() => player.run(runes))
    .toEqual(allRunes(host.served).map(({ code, num }) => [code, num]));
  expect(allRunes(host.served)).not.toEqual(before);
  await agree(Activity.Replacement, {});
});

it('charges and gives once, whatever gets lost on the way', { timeout: 5 * PATIENCE }, async () => {
  player = await settled(20, Activity.NoRechargeGift, Activity.SmallGift, Activity.GroupBuying);
  await open(Activity.NoRechargeGift);
  const setbacks = [
    ['getOrder', lose, '获取订单失败'],
    ['test_pay', (route: Route) => route.fulfill({ json: { msg: 'no such order' } }), '充值失败'],
  ] as const;
  for (const [action, way, words] of setbacks) {
    await payOnce(player, action, way);
    await player.tap('ActView32/buyBtn', PATIENCE);
    await player.read(words);
    await agree(Activity.NoRechargeGift, { targeted: [] });
    await pause();
  }
  await payOnce(player, 'test_pay', loseAnswer);
  await player.tap('ActView32/buyBtn');
  await takeReward();
  await agree(Activity.NoRechargeGift, { targeted: [1] });

  await open(Activity.SmallGift);
  await player.find('ActView341/buyBtn', PATIENCE);
  await pause();
  await payOnce(player, 'test_pay', cutLine(host));
  await player.tap('ActView341/buyBtn');
  await takeReward();
  await agree(Activity.SmallGift, { targeted: [1] });

  await open(Activity.GroupBuying);
  await player.find('ActView342/btn_buy', PATIENCE);
  Object.assign(host.server.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView342/btn_buy');
  await expect.poll(() => actOf(host.served, Activity.GroupBuying)?.taken(1)).toBe(1);
  host.server.faults.rates = {};
  await agree(Activity.GroupBuying, { targeted: { 1: 1 } });
});
