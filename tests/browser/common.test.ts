import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import type { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { CommonModule } from '#module/common/CommonModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { testCommands } from '#server/modules/Test';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  CommonModule: typeof CommonModule;
  PlayerModule: typeof PlayerModule;
  WalletModule: typeof WalletModule;
  EntityDataLoader: typeof EntityDataLoader;
  oper(cmd: string, extra: string): Promise<void>;
  clock: { takeOver(): void; advance(ms: number): Promise<void> };
}
declare const game: Stores;

const [DIAMOND, GOLD] = [1, 2];
const [MONEY, EXP, ITEM, HERO, TOY, ARTIFACT] = [1, 2, 3, 4, 9, 11];
const [HONEY, GIFT] = [30000001, 30000501];

let host: GameHost;
let player: Player;

beforeAll(async () => {
  testCommands.isOpen = true;
  host = await GameHost.start();
});
afterAll(async () => {
  testCommands.isOpen = false;
  await host.close();
});

/** These leave a player as he was: one does for all of them. */
const comeAgain = async () => {
  player = await host.stay();
};
const comeAnew = async () => {
  await host.part();
  await comeAgain();
};
afterEach(() => {});

/** The server gives these, as the reply to a request. */
const receive = (...amounts: number[][]) =>
  player.run((rewards) => {
    const extra = JSON.stringify({ rewards: JSON.stringify(rewards) });
    return game.oper('AddRewards', extra);
  }, amounts);

const stock = () =>
  player.run(() => ({
    gold: game.WalletModule.Ins.getCurrency(2),
    diamonds: game.WalletModule.Ins.getCurrency(1),
    honey: game.BagModule.Ins.getItemNumByID(30000001),
    gifts: game.BagModule.Ins.getItemNumByID(30000501),
    exp: game.PlayerModule.Ins.playerInfo?.exp,
  }));

const showDetails = (type: number, code: number) =>
  player.run(
    ([type = 0, code = 0]) => game.EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.showDetails(),
    [type, code],
  );

describe('rewards and costs', () => {
  beforeEach(comeAnew);

  it('small things are told in passing and are there at once', async () => {
    await receive([EXP, 1, 5], [ITEM, HONEY, 7]);
    await expect.poll(stock).toMatchObject({ exp: 5, honey: 7 });
    await player.read('蜂蜜');
    await player.keep('reward-toasts');
  });

  it('with great ones they are presented on one screen, and are there once, when it closes', async () => {
    await receive([MONEY, DIAMOND, 50], [MONEY, GOLD, 500], [EXP, 1, 5], [ITEM, GIFT, 2], [ITEM, HONEY, 7]);
    for (const thing of ['新手礼包', '蜂蜜', '经验']) await player.read(thing, PATIENCE);
    await player.keep('rewards');
    await player.takeReward();
    const all = { diamonds: 550, gold: 10_500, exp: 5, gifts: 2, honey: 7 };
    await expect.poll(stock).toMatchObject(all);
    await player.page.waitForTimeout(500);
    expect(await stock()).toMatchObject(all);
  });

  it('a gift is opened in its own panel: it goes, and what it held comes', async () => {
    await receive([ITEM, GIFT, 1]);
    await player.takeReward();
    await expect.poll(async () => (await stock()).gifts).toBe(1);
    await showDetails(ITEM, GIFT);
    await player.read('打开可获得新手物资');
    await player.keep('item-detail');
    await player.tap('itemDetailView/btn_right');
    await expect.poll(async () => (await stock()).gifts, { timeout: PATIENCE }).toBe(0);
    // Twice what the first stage gives, or more by now.
    await expect.poll(async () => (await stock()).honey, { timeout: PATIENCE }).toBeGreaterThanOrEqual(70);
  });
});

describe('the common dialogs', () => {
  beforeEach(comeAgain);

  it('a price is confirmed before it is paid', async () => {
    const answer = player.run(
      () =>
        new Promise<number>((resolve) => {
          const cost: [number, number, number][] = [[1, 1, 5]];
          game.CommonModule.Ins.showCommonTip({
            cost,
            costTips: '兑换一次？',
            clickCB: ({ type }) => resolve(type),
          });
        }),
    );
    await player.read('兑换一次？');
    await player.keep('dialog-price');
    await player.tap('commonTipsDialog/btn_confirm');
    expect(await answer).toBe(1);
  });

  it('so many are bought as were chosen', async () => {
    const order = player.run(
      () =>
        new Promise<number>((resolve) => {
          game.UIMgr.Ins.open('ItemBuyView', 1, {
            rewards: [[3, 30000001, 1]],
            costs: [[1, 1, 5]],
            canMaxBuyCount: 20,
            buyFunc: ({ num }: { num: number }) => resolve(num),
          });
        }),
    );
    await player.tap('itemBuyView/mult_opt_group/plusBtn', PATIENCE);
    await player.tap('itemBuyView/mult_opt_group/plusBtn');
    await player.keep('dialog-buy');
    await player.tap('itemBuyView/btn_ope');
    expect(await order).toBe(3);
  });
});

describe('every kind of thing', () => {
  beforeEach(comeAgain);

  const kinds: readonly [type: number, code: number, name: string][] = [
    [MONEY, DIAMOND, '点券'],
    [EXP, 1, '经验'],
    [ITEM, HONEY, '蜂蜜'],
    [HERO, 41000101, '浴火凤凰'],
    [TOY, 90000101, '泰迪熊'],
    [ARTIFACT, 110000001, '预言水晶球'],
  ];

  it('bears its name and count on the reward screen', async () => {
    await player.run(
      (things) => {
        const records = things.map(
          ([type, code], i): EntityRecord => ({ type, code, num: 11 + i }) as EntityRecord,
        );
        const entityList = game.EntityDataLoader.Ins.getRewardList(records);
        game.UIMgr.Ins.open('CommonRewardPreviewView', 1, { entityList });
      },
      kinds.map(([type, code]) => [type, code]),
    );
    for (const [, , name] of kinds) await player.read(name);
    const counts = (await player.texts()).map(({ text }) => text);
    expect(counts.filter((text) => /^x?1[1-7]$/.test(text)).length).toBeGreaterThanOrEqual(3);
    await player.keep('reward-kinds');
  });

  it.each(kinds.filter(([type]) => type !== HERO && type !== ARTIFACT))(
    'tells of itself: %i %i %s',
    async (type, code, name) => {
      await showDetails(type, code);
      await player.find('itemDetailView/lb_name', PATIENCE);
      expect((await player.see('itemDetailView/lb_name'))?.text).toBe(name);
    },
  );
});

describe('away from the game', () => {
  beforeEach(comeAnew);

  const setHidden = (hidden: boolean) =>
    player.run((isHidden) => {
      Object.defineProperty(document, 'visibilityState', {
        value: isHidden ? 'hidden' : 'visible',
        configurable: true,
      });
      document.dispatchEvent(new Event('visibilitychange'));
    }, hidden);

  /** Turns the page's clock forward while the player is away, then lets it run on at the usual pace. */
  const leaveFor = async (seconds: number) => {
    await setHidden(true);
    await player.run(async (ms) => {
      game.clock.takeOver();
      await game.clock.advance(ms);
    }, seconds * 1000);
    await setHidden(false);
    await player.run(() => {
      const go = async () => {
        await game.clock.advance(50);
        setTimeout(go, 50);
      };
      void go();
    });
  };

  it.each([30, 100])('%i seconds pass unseen, and the stock is up to date', async (seconds) => {
    await leaveFor(seconds);
    await player.page.waitForTimeout(1000);
    await receive([ITEM, HONEY, 7]);
    await expect.poll(stock, { timeout: PATIENCE }).toMatchObject({ honey: 7 });
    expect((await player.see('net_recontect'))?.shown ?? false).toBe(false);
  });

  it('after 300 seconds the player logs in again', async () => {
    await leaveFor(300);
    await player.read('重新登录', PATIENCE);
    await player.keep('away-too-long');
    const before = await player.page.evaluateHandle(() => game.UIMgr.Ins.getView('HangUpView'));
    await player.tap('net_recontect/btn_confirm');
    // The login itself may pass in the blink of an eye: what it leaves is a new screen.
    await player.page.waitForFunction(
      (old) => ![undefined, old].includes(game.UIMgr.Ins.getView('HangUpView')),
      before,
      { timeout: PATIENCE },
    );
    await player.find(GAME, PATIENCE);
  });
});
