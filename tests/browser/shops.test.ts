import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { GashaponModule } from '#module/gasha/GashaponModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { ShopModule } from '#module/shop/ShopModule';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EExpType_Exp_Enum as Experience } from '#proxy/proto/ExpProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import { ShopType_Shop_Enum as Shop } from '#proxy/proto/ShopProto';
import { TaskSubType_Task_Enum as Deed } from '#proxy/proto/TaskProto';
import { deeds } from '#server/game/deeds';
import { entityKinds, give } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { beforeLogin } from '#server/game/loginInfo';
import type { Player as ServerPlayer } from '#server/game/Player';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  GashaponModule: typeof GashaponModule;
  ShopModule: typeof ShopModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const TICKET = 30000016;
const { EEntityTypeItem: Item, EEntityTypeMoney: Money } = EntityType;

let host: GameHost;
let player: Player;
/** The same player, as the server knows him. */
let served: ServerPlayer;

beforeAll(async () => {
  host = await GameHost.start();
  beforeLogin((newcomer) => {
    served = newcomer;
    if (count(Item, TICKET)) return;
    give(newcomer, [
      [Item, TICKET, 40],
      [Money, Currency.EPropertyTypeDiamond, 20_000],
      [Money, Currency.EPropertyTypeGold, 20_000_000],
      [EntityType.EEntityTypeExp, Experience.EExpTypeVip, 1_000_000],
    ]);
  });
});
afterAll(() => host.close());

beforeEach(async () => {
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
});
afterEach(() => player.leave());

const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(served, code) ?? 0;
const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);
const open = (name: string, data?: object) =>
  player.run(([view, values]) => game.UIMgr.Ins.open(view, 0, values), [name, data] as const);

/** What the player owns, as his stores know it. */
const owned = () =>
  player.run((ticket) => {
    const wallet = game.WalletModule.Ins;
    return {
      tickets: game.BagModule.Ins.getItemNumByID(ticket),
      money: [wallet.getCurrency(1), wallet.getCurrency(2)],
      heroes: game.HeroModule.Ins.heroList.length,
    };
  }, TICKET);

/** Both sides tell the same. */
async function agree() {
  await expect.poll(owned).toEqual({
    tickets: count(Item, TICKET),
    money: [count(Money, 1), count(Money, 2)],
    heroes: heroesOf(served).heroes.length,
  });
  return owned();
}

/** Greets who has come, until the rewards lie there. */
async function seeRewards(): Promise<void> {
  await expect
    .poll(
      async () => {
        const [isGreeting, button] = [
          await isOpen('NewHeroGetView'),
          await player.see('commonRewardView/sure_btn'),
        ];
        if (isGreeting) await player.page.mouse.click(360, 1240);
        return !isGreeting && button?.shown === true;
      },
      { interval: 250, timeout: PATIENCE },
    )
    .toBe(true);
}

/** Closes whatever has been won, and waits until a screen is free again. */
async function closeRewards(): Promise<void> {
  const views = ['CommonRewardView', 'NewHeroGetView', 'GashaponResultView'];
  await expect
    .poll(
      async () => {
        const open = await Promise.all(views.map(isOpen));
        if (open.includes(true)) await player.page.mouse.click(360, 1240);
        return open.includes(true);
      },
      { interval: 250, timeout: PATIENCE },
    )
    .toBe(false);
}

describe('recruiting', () => {
  const calls = () => deeds(served, Deed.HighGashaponTimes);

  beforeEach(async () => {
    await open('GashaponMainView');
    await player.find('gashaponMainView/btn_10');
  });

  it('calls one for nothing, then ten, until the promised red hero is there, and again from the rewards', async () => {
    const before = await agree();
    await player.tap('gashaponMainView/btn_1');
    await player.page.waitForTimeout(300);
    await player.keep('recruit-box');
    await seeRewards();
    await player.keep('recruit-one');
    await closeRewards();
    expect((await agree()).tickets).toBe(before.tickets);

    // The second press of a hurried finger calls nobody.
    await player.tap('gashaponMainView/btn_10');
    await player.page.mouse.click(528, 1098);
    await seeRewards();
    await player.keep('recruit-ten');
    expect(calls()).toBe(11);
    const red = await player.run(
      () =>
        [...(game.GashaponModule.Ins.temData?.s2c.rewardShow ?? [])].filter(({ type, code }) => {
          const hero = game.HeroModule.Ins.heroList.find((own) => Number(own.code) === code);
          return type === 3 && (hero?.color ?? 0) >= 6;
        }).length,
    );
    expect(red).toBeGreaterThan(0);

    await player.tap('commonRewardView/open_crystal_btn');
    await expect.poll(calls, { timeout: PATIENCE }).toBe(21);
    await seeRewards();
    await closeRewards();
    expect((await agree()).tickets).toBe(before.tickets - 20);
    await player.keep('recruit-after');
    expect(player.errors).toEqual([]);
  });

  it('frees its buttons when a call is refused or lost', async () => {
    for (const fault of ['refuse', 'close'] as const) {
      const before = calls();
      host.server.faults.plan(fault);
      await player.tap('gashaponMainView/btn_10');
      await expect.poll(() => host.server.faults.counts[fault], { timeout: PATIENCE }).toBe(1);
      await player.find('gashaponMainView/btn_10', PATIENCE);
      await expect
        .poll(
          async () => {
            if (!(await isOpen('CommonRewardView'))) await player.tap('gashaponMainView/btn_10');
            return calls();
          },
          { interval: 2000, timeout: PATIENCE },
        )
        .toBeGreaterThan(before);
      await seeRewards();
      await closeRewards();
      await agree();
    }
  });
});
