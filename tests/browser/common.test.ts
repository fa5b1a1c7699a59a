import { beforeEach, describe, expect, it } from 'vitest';
import type { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { CommonModule } from '#module/common/CommonModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { testCommands } from '#server/game/dev/commands';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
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

testCommands.isOpen = true;
const host = new GameHost();
let player: Player;

/** Continues with the player of the last test. For tests that leave the player unchanged. */
const useSharedPlayer = async () => {
  player = await host.reusePlayer();
};
const useNewPlayer = async () => {
  await host.dropPlayer();
  await useSharedPlayer();
};

/** Lets the server grant amounts with the reply to a request. */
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
  beforeEach(useNewPlayer);

  it('small rewards show as toasts, and count at once', async () => {
    await receive([EXP, 1, 5], [ITEM, HONEY, 7]);
    await expect.poll(stock).toMatchObject({ exp: 5, honey: 7 });
    await player.waitForText('蜂蜜');
    await player.savePicture('reward-toasts');
  });

  it('if one of them is valuable, all rewards show on one screen, and count once, when it closes', async () => {
    await receive([MONEY, DIAMOND, 50], [MONEY, GOLD, 500], [EXP, 1, 5], [ITEM, GIFT, 2], [ITEM, HONEY, 7]);
    for (const thing of ['新手礼包', '蜂蜜', '经验']) await player.waitForText(thing, TIMEOUT);
    await player.savePicture('rewards');
    await player.takeReward();
    const amounts = { diamonds: 550, gold: 10_500, exp: 5, gifts: 2, honey: 7 };
    await expect.poll(stock).toMatchObject(amounts);
    await player.page.waitForTimeout(500);
    expect(await stock()).toMatchObject(amounts);
  });

  it('a gift that is opened in its panel is used up, and its contents arrive', async () => {
    await receive([ITEM, GIFT, 1]);
    await player.takeReward();
    await expect.poll(async () => (await stock()).gifts).toBe(1);
    await showDetails(ITEM, GIFT);
    await player.waitForText('打开可获得新手物资');
    await player.savePicture('item-detail');
    await player.tap('itemDetailView/btn_right');
    await expect.poll(async () => (await stock()).gifts, { timeout: TIMEOUT }).toBe(0);
    await player.takeReward();
    // The gift holds twice the honey of the player's stage: at least 70.
    await expect.poll(async () => (await stock()).honey, { timeout: TIMEOUT }).toBeGreaterThanOrEqual(70);
  });
});

describe('the common dialogs', () => {
  beforeEach(useSharedPlayer);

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
    await player.waitForText('兑换一次？');
    await player.savePicture('dialog-price');
    await player.tap('commonTipsDialog/btn_confirm');
    expect(await answer).toBe(1);
  });

  it('the chosen number is bought', async () => {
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
    await player.tap('itemBuyView/mult_opt_group/plusBtn', TIMEOUT);
    await player.tap('itemBuyView/mult_opt_group/plusBtn');
    await player.savePicture('dialog-buy');
    await player.tap('itemBuyView/btn_ope');
    expect(await order).toBe(3);
  });
});

describe('every kind of thing', () => {
  beforeEach(useSharedPlayer);

  const kinds: readonly [type: number, code: number, name: string][] = [
    [MONEY, DIAMOND, '点券'],
    [EXP, 1, '经验'],
    [ITEM, HONEY, '蜂蜜'],
    [HERO, 41000101, '浴火凤凰'],
    [TOY, 90000101, '泰迪熊'],
    [ARTIFACT, 110000001, '预言水晶球'],
  ];

  it('shows its name and count on the reward screen', async () => {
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
    for (const [, , name] of kinds) await player.waitForText(name);
    const counts = (await player.texts()).map(({ text }) => text);
    expect(counts.filter((text) => /^x?1[1-7]$/.test(text)).length).toBeGreaterThanOrEqual(3);
    await player.savePicture('reward-kinds');
  });

  it.each(kinds.filter(([type]) => type !== HERO && type !== ARTIFACT))(
    'has a panel with its details: %i %i %s',
    async (type, code, name) => {
      await showDetails(type, code);
      await player.find('itemDetailView/lb_name', TIMEOUT);
      expect((await player.see('itemDetailView/lb_name'))?.text).toBe(name);
    },
  );
});

describe('away from the game', () => {
  beforeEach(useNewPlayer);

  const setHidden = (hidden: boolean) =>
    player.run((isHidden) => {
      Object.defineProperty(document, 'visibilityState', {
        value: isHidden ? 'hidden' : 'visible',
        configurable: true,
      });
      document.dispatchEvent(new Event('visibilitychange'));
    }, hidden);

  /** Hides the page and advances its clock, then shows the page again with the clock at normal speed. */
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

  it.each([30, 100])('after %i seconds in the background the stores are up to date', async (seconds) => {
    await leaveFor(seconds);
    await player.page.waitForTimeout(1000);
    await receive([ITEM, HONEY, 7]);
    await expect.poll(stock, { timeout: TIMEOUT }).toMatchObject({ honey: 7 });
    expect((await player.see('net_recontect'))?.shown ?? false).toBe(false);
  });

  it('after 300 seconds the player logs in again', async () => {
    await leaveFor(300);
    await player.waitForText('重新登录', TIMEOUT);
    await player.savePicture('away-too-long');
    const before = await player.page.evaluateHandle(() => game.UIMgr.Ins.getView('HangUpView'));
    await player.tap('net_recontect/btn_confirm');
    // The login may be too short to be seen, but it creates a new main screen.
    await player.page.waitForFunction(
      (old) => ![undefined, old].includes(game.UIMgr.Ins.getView('HangUpView')),
      before,
      { timeout: TIMEOUT },
    );
    await player.find(GAME, TIMEOUT);
  });
});
