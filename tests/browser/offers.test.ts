import type { Route } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { RuneLO } from '#config/table/gear';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ActivityModule } from '#module/activity/ActivityModule';
import type { RuneModule } from '#module/rune/RuneModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';
import { joinRun, turnOn } from '#server/game/activities/acts';
import { tellNews } from '#server/game/activities/news';
import { jumpTo } from '#server/game/adventure/jumpTo';
import { entityKinds, give } from '#server/game/entities';
import { allRunes, RUNE } from '#server/game/gear/runes';
import { diamonds, gold } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';
import { cutLine, interceptOnce, loseAnswer, loseRequest } from './payments';

interface Stores {
  ActivityModule: typeof ActivityModule;
  RuneModule: typeof RuneModule;
  UIMgr: typeof UIMgr;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const TURNED_ON = [
  ...[
    ActivityType.SmallGift,
    ActivityType.GroupBuying,
    ActivityType.LiveRefreshShop,
    ActivityType.NoRechargeGift,
  ],
  ...[ActivityType.DiamondGifts, ActivityType.Replacement],
];
const DAY = 86_400;

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  // A player who was created yesterday, with money and a rune, for whom the tested activities run.
  player = await host.reusePlayer((newcomer) => {
    newcomer.role.createDt -= DAY;
    jumpTo(newcomer, 45, 1);
    give(newcomer, [diamonds(1000), gold(300_000), [RUNE, RuneLO.store.getValues()[0].code, 1]]);
    for (const code of TURNED_ON) turnOn(newcomer, code);
  });
});

const [MONEY, DIAMOND] = diamonds(1);
const countOnServer = () => entityKinds[MONEY as 1]?.count?.(host.serverPlayer, DIAMOND) ?? 0;

/** Waits until the client has these data of an activity, and as many diamonds as the server. */
async function expectSync(code: number, wanted: object): Promise<void> {
  const clientState = (which: number) => ({
    data: game.ActivityModule.Ins.getData(which),
    diamonds: game.WalletModule.Ins.getCurrency(1),
  });
  const look = async () => {
    const { data, diamonds } = await player.run(clientState, code);
    return { data, missing: countOnServer() - diamonds };
  };
  await expect.poll(look, { timeout: TIMEOUT, interval: 20 }).toMatchObject({ data: wanted, missing: 0 });
}

/** Closes the rewards, and the presentation of a new hero in front of them. */
async function takeReward(): Promise<void> {
  await player.find('commonRewardView/lb_close', TIMEOUT);
  await player.run(() => {
    for (const view of ['NewHeroGetView', 'CommonRewardView'])
      if (game.UIMgr.Ins.isOpen(view)) game.UIMgr.Ins.close(view);
  });
}

/** Opens an activity's screen, after closing all others. */
async function open(code: number): Promise<void> {
  await player.page.waitForFunction((which) => game.ActivityModule.Ins.isOpen(which), code);
  await player.run(
    ({ code, layer }) => {
      game.UIMgr.Ins.closeByLayerType(layer);
      game.ActivityModule.Ins.openViewByCode(code);
    },
    { code, layer: UILayerType.View },
  );
}

/** Gives the player an offer that comes by itself, and opens its screen. */
async function offer(code: ActivityType, granted: (now: number) => object): Promise<void> {
  const act = joinRun(host.serverPlayer, code);
  if (act) Object.assign(act.own, granted(act.now));
  tellNews(host.serverPlayer, code);
  await open(code);
}

/** Waits until the recharge service accepts the next order: it allows one in two seconds. */
const pause = () => player.page.waitForTimeout(2200);

async function pay(button: string): Promise<void> {
  await player.find(button, TIMEOUT);
  await pause();
  await player.tap(button);
}

async function buy(button: string): Promise<void> {
  await pay(button);
  await takeReward();
}

/** Taps the button in the first row of the page that shows. Another row may just have left that place. */
async function tapFirst(): Promise<void> {
  await player.aim();
  await player.tap('ActEntranceView/activityRow[1]/btn_operate');
}

it('the first pack, the ones after it, and offers that come by themselves are sold', async () => {
  // This pack also opens by itself. The others follow once the player has seen it.
  await open(ActivityType.Newfirstrecharge);
  await pay('ActView345/buyBtn');
  await player.tap('ActView345/btn_get');
  await takeReward();
  await expectSync(ActivityType.Newfirstrecharge, { oneisget: true, twoisget: false });
  await player.tap('ActView345/btn_close');
  await buy('ActView2/buyBtn');
  await expectSync(ActivityType.CareerGift, { targeted: [{ code: 1 }] });
  // The panel was hidden behind the rewards. It opens again with the next pack.
  await player.find('ActView2/buyBtn');
  await player.waitForText('12元');

  await offer(ActivityType.TriggerGifts, (triggerDt) => ({
    gifts: [{ uuid: 'g1', code: 1, triggerDt, buyDt: 0, triggerType: 3, triggerKey: 20 }],
  }));
  await buy('ActView90/btn_buy');
  await expectSync(ActivityType.TriggerGifts, { gifts: expect.stringMatching(/"buyDt":[1-9]/) });
  await offer(ActivityType.PassGift, (now) => ({ offers: { 1: { giftType: 2, endDt: now + DAY } } }));
  await buy('ActView334/btn_buy');
  await expectSync(ActivityType.PassGift, { targeted: [1] });
});

it('a rune is exchanged for another one of its level', async () => {
  const before = allRunes(host.serverPlayer);
  await open(ActivityType.Replacement);
  for (const slot of ['originSlot', 'targetSlot']) {
    await player.tap(`ActView338/${slot}`, TIMEOUT);
    await player.tap('swapRune/btn');
    await player.page.waitForFunction(() => !game.UIMgr.Ins.isOpen('ActView338RuneSelect'));
  }
  await player.tap('ActView338/btn_displace');
  await takeReward();
  const runes = () => game.RuneModule.Ins.runeList.map(({ code, num }) => [Number(code), Number(num)]);
  await agree(
    () => player.run(runes),
    () => allRunes(host.serverPlayer).map(({ code, num }) => [code, num]),
  );
  expect(allRunes(host.serverPlayer)).not.toEqual(before);
  await expectSync(ActivityType.Replacement, {});
});

it('trades and packs are sold, and a card with a gift for each day', async () => {
  await open(ActivityType.LiveRefreshShop);
  await player.tap('ActViewLiveStream/btn_ope', TIMEOUT);
  await expectSync(ActivityType.LiveRefreshShop, { buyRecords: [{ num: 1 }, {}, {}, {}, {}, {}] });

  await open(ActivityType.TimeLimitGift);
  await player.waitForText('小份礼包', TIMEOUT);
  await tapFirst();
  await takeReward();
  await expectSync(ActivityType.TimeLimitGift, { giftL: [{ code: 1, times: 1 }] });
  // The free pack has moved to the end of the list.
  await pause();
  await tapFirst();
  await takeReward();
  await expectSync(ActivityType.TimeLimitGift, { giftL: [1, 2].map((code) => ({ code, times: 1 })) });

  await open(ActivityType.DiamondGifts);
  await player.waitForText('小宝箱');
  await tapFirst();
  await takeReward();
  await expectSync(ActivityType.DiamondGifts, { targeted: [{ code: 1, times: 1 }] });
  const before = countOnServer();
  await tapFirst();
  await player.tap('commonTipsDialog/btn_confirm');
  await takeReward();
  await expectSync(ActivityType.DiamondGifts, { targeted: [1, 2].map((code) => ({ code, times: 1 })) });
  expect(countOnServer()).toBe(before - 180);

  await open(DREAM_CARD);
  await buy('Actview2009/btnNode');
  for (const day of [1, 2]) {
    await expectSync(DREAM_CARD, { giftDt: 0 });
    await player.tap('Actview2009/btnNode');
    await takeReward();
    await expectSync(DREAM_CARD, { giftDt: 1 });
    if (day === 1) host.serverPlayer.world.skipDay();
  }
});

it('a purchase is charged and delivered once, whatever gets lost on the way', async () => {
  await open(ActivityType.NoRechargeGift);
  const failures = [
    ['getOrder', loseRequest, '获取订单失败'],
    ['test_pay', (route: Route) => route.fulfill({ json: { msg: 'no such order' } }), '充值失败'],
  ] as const;
  for (const [action, way, words] of failures) {
    await interceptOnce(player, action, way);
    await pay('ActView32/buyBtn');
    await player.waitForText(words);
    await expectSync(ActivityType.NoRechargeGift, { targeted: [] });
  }
  await interceptOnce(player, 'test_pay', loseAnswer);
  await buy('ActView32/buyBtn');
  await expectSync(ActivityType.NoRechargeGift, { targeted: [1] });

  await open(ActivityType.SmallGift);
  await interceptOnce(player, 'test_pay', cutLine(host));
  await buy('ActView341/buyBtn');
  await expectSync(ActivityType.SmallGift, { targeted: [1] });

  await open(ActivityType.GroupBuying);
  await player.find('ActView342/btn_buy', TIMEOUT);
  Object.assign(host.server.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView342/btn_buy');
  await expect.poll(() => joinRun(host.serverPlayer, ActivityType.GroupBuying)?.taken(1)).toBe(1);
  host.server.faults.rates = {};
  await expectSync(ActivityType.GroupBuying, { targeted: { 1: 1 } });
});
