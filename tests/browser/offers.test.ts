import type { Route } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, it, onTestFailed } from 'vitest';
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
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { cutLine, lose, loseAnswer, payOnce } from './payments';
import { timeLapse } from './timeLapse';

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

let host: GameHost;
/** He buys everything here, each thing in one test. After a failure somebody else goes on. */
let player: Player;
let isPlaying = false;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(async () => {
  if (isPlaying) await player.leave();
  await host.close();
});
beforeEach(async () => {
  if (!isPlaying) player = await enter();
  isPlaying = true;
  onTestFailed(async () => {
    isPlaying = false;
    await player.leave();
  });
});

/** Somebody who came yesterday, with something to spend: whatever the calendar says, these activities run for him. */
async function enter(): Promise<Player> {
  const somebody = await host.join((newcomer) => {
    newcomer.role.createDt -= DAY;
    jumpTo(newcomer, 45, 1);
    give(newcomer, [diamonds(1000), gold(300_000), [RUNE, RuneLO.store.getValues()[0].code, 1]]);
    for (const code of TURNED_ON) turnOn(newcomer, code);
  });
  await somebody.hold('CommonRewardView');
  await timeLapse(somebody);
  return somebody;
}

const [MONEY, DIAMOND] = diamonds(1);
const countOnServer = () => entityKinds[MONEY as 1]?.count?.(host.served, DIAMOND) ?? 0;

/** Both sides hold the same of an activity and of the wallet. */
async function agree(code: number, wanted: object): Promise<void> {
  const told = (which: number) => ({
    data: game.ActivityModule.Ins.getData(which),
    diamonds: game.WalletModule.Ins.getCurrency(1),
  });
  const look = async () => {
    const { data, diamonds } = await player.run(told, code);
    return { data, missing: countOnServer() - diamonds };
  };
  await expect.poll(look, { timeout: PATIENCE, interval: 20 }).toMatchObject({ data: wanted, missing: 0 });
}

/** Closes the rewards, and the new hero who stands before them. */
async function takeReward(): Promise<void> {
  await player.find('commonRewardView/lb_close', PATIENCE);
  await player.run(() => {
    for (const view of ['NewHeroGetView', 'CommonRewardView'])
      if (game.UIMgr.Ins.isOpen(view)) game.UIMgr.Ins.close(view);
  });
}

/** Opens its screen, with nothing else before it. */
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

/** A gift comes to him by itself, and he looks at it. */
async function offer(code: ActivityType, granted: (now: number) => object): Promise<void> {
  const act = joinRun(host.served, code);
  if (act) Object.assign(act.own, granted(act.now));
  tellNews(host.served, code);
  await open(code);
}

/** The service takes one order in two seconds. */
const pause = () => player.wait(2500);

async function pay(button: string): Promise<void> {
  await player.find(button, PATIENCE);
  await pause();
  await player.tap(button);
}

async function buy(button: string): Promise<void> {
  await pay(button);
  await takeReward();
}

/** The rows of all pages bear the same names, also those of pages that were left: the first is tapped by its place. */
async function tapFirst(): Promise<void> {
  await player.rest();
  await player.tapAt(574, 515);
}

it('sells the first pack, those that follow, and what comes by itself', {
  timeout: 4 * PATIENCE,
}, async () => {
  // It opens by itself, too: the others come when he has seen it.
  await open(ActivityType.Newfirstrecharge);
  await pay('ActView345/buyBtn');
  await player.tap('ActView345/btn_get');
  await takeReward();
  await agree(ActivityType.Newfirstrecharge, { oneisget: true, twoisget: false });
  await player.tap('ActView345/btn_close');
  await buy('ActView2/buyBtn');
  await agree(ActivityType.CareerGift, { targeted: [{ code: 1 }] });
  // It has made room for the rewards, and is there again with the next pack.
  await player.find('ActView2/buyBtn');
  await player.read('12元');

  await offer(ActivityType.TriggerGifts, (triggerDt) => ({
    gifts: [{ uuid: 'g1', code: 1, triggerDt, buyDt: 0, triggerType: 3, triggerKey: 20 }],
  }));
  await buy('ActView90/btn_buy');
  await agree(ActivityType.TriggerGifts, { gifts: expect.stringMatching(/"buyDt":[1-9]/) });
  await offer(ActivityType.PassGift, (now) => ({ offers: { 1: { giftType: 2, endDt: now + DAY } } }));
  await buy('ActView334/btn_buy');
  await agree(ActivityType.PassGift, { targeted: [1] });
});

it('turns one rune into another of its level', { timeout: 2 * PATIENCE }, async () => {
  const before = allRunes(host.served);
  await open(ActivityType.Replacement);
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
  await agree(ActivityType.Replacement, {});
});

it('sells packs and cards, whose gifts come each day, and trades', { timeout: 4 * PATIENCE }, async () => {
  await open(ActivityType.LiveRefreshShop);
  await player.tap('ActViewLiveStream/btn_ope', PATIENCE);
  await agree(ActivityType.LiveRefreshShop, { buyRecords: [{ num: 1 }, {}, {}, {}, {}, {}] });

  await open(ActivityType.TimeLimitGift);
  await player.read('小份礼包', PATIENCE);
  await tapFirst();
  await takeReward();
  await agree(ActivityType.TimeLimitGift, { giftL: [{ code: 1, times: 1 }] });
  // What is free has gone to the end of the list.
  await pause();
  await tapFirst();
  await takeReward();
  await agree(ActivityType.TimeLimitGift, { giftL: [1, 2].map((code) => ({ code, times: 1 })) });

  await open(ActivityType.DiamondGifts);
  await player.read('小宝箱');
  await tapFirst();
  await takeReward();
  await agree(ActivityType.DiamondGifts, { targeted: [{ code: 1, times: 1 }] });
  const before = countOnServer();
  await tapFirst();
  await player.tap('commonTipsDialog/btn_confirm');
  await takeReward();
  await agree(ActivityType.DiamondGifts, { targeted: [1, 2].map((code) => ({ code, times: 1 })) });
  expect(countOnServer()).toBe(before - 180);

  await open(DREAM_CARD);
  await buy('Actview2009/btnNode');
  for (const day of [1, 2]) {
    await agree(DREAM_CARD, { giftDt: 0 });
    await player.tap('Actview2009/btnNode');
    await takeReward();
    await agree(DREAM_CARD, { giftDt: 1 });
    if (day === 1) host.served.world.skipDay();
  }
});

it('charges and gives once, whatever gets lost on the way', { timeout: 4 * PATIENCE }, async () => {
  await open(ActivityType.NoRechargeGift);
  const setbacks = [
    ['getOrder', lose, '获取订单失败'],
    ['test_pay', (route: Route) => route.fulfill({ json: { msg: 'no such order' } }), '充值失败'],
  ] as const;
  for (const [action, way, words] of setbacks) {
    await payOnce(player, action, way);
    await timeLapse(player, 1);
    await pay('ActView32/buyBtn');
    await player.read(words);
    await timeLapse(player);
    await agree(ActivityType.NoRechargeGift, { targeted: [] });
  }
  await payOnce(player, 'test_pay', loseAnswer);
  await buy('ActView32/buyBtn');
  await agree(ActivityType.NoRechargeGift, { targeted: [1] });

  await open(ActivityType.SmallGift);
  await payOnce(player, 'test_pay', cutLine(host));
  await buy('ActView341/buyBtn');
  await agree(ActivityType.SmallGift, { targeted: [1] });

  await open(ActivityType.GroupBuying);
  await player.find('ActView342/btn_buy', PATIENCE);
  Object.assign(host.server.faults, { rates: { drop: 1 }, sparesNews: true });
  await player.tap('ActView342/btn_buy');
  await expect.poll(() => joinRun(host.served, ActivityType.GroupBuying)?.taken(1)).toBe(1);
  host.server.faults.rates = {};
  await agree(ActivityType.GroupBuying, { targeted: { 1: 1 } });
});
