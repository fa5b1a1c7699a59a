import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { FishingModule } from '#module/fishing/FishingModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import type { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import { type Angler, fishingOf } from '#server/game/fishing/angler';
import { fishAt } from '#server/game/fishing/samples';
import { dice } from '#tests/unit/server/dice';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

/** What the game's own page offers besides. */
declare const game: {
  clock: typeof clock;
  answers(): Promise<void>;
  UIMgr: typeof UIMgr;
  FishingModule: typeof FishingModule;
  WalletModule: typeof WalletModule;
};

/** Of the pond: one that is sold, and one that moves into the tank. */
const [BIGMOUTH, KOI] = [160_000_106, 160_000_107];
const PRICE = 20;
const COINS = Currency.EPropertyTypeFishGold;
const SCENE = 'fishingMainView';
const CATCH = 'fishDetailView';

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());
afterEach(() => player.leave());

/** Somebody who has found the pond. On the first cast somebody bites who holds. */
async function goFishing(state: Partial<Angler>): Promise<void> {
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 101, record: 100, claimed: 100 });
    fishAt(newcomer, { recoverDt: newcomer.world.now, ...state });
    // The same fish bite in each run.
    Object.assign(newcomer.world, { random: dice(7) });
  });
  await openScene();
}

async function openScene(): Promise<void> {
  await player.tap('hangupView/Fish', PATIENCE);
  await player.find(`${SCENE}/btn_host`, PATIENCE);
}

/** Where nothing else stands. */
const tapWater = () => player.tapAt(450, 560);

/** From the tap on the water until the panel tells who it is. */
async function castAndSee(): Promise<void> {
  await tapWater();
  await player.find(`${CATCH}/lb_fish_type`, PATIENCE);
}

/** Both sides of the same record. */
const told = () =>
  player.run((coins) => {
    const { fishingInfo: info, fishList, fishingHistoryInfoMap: history } = game.FishingModule.Ins;
    return {
      power: info?.power,
      level: info?.fishingLevel,
      exp: info?.fishingExp,
      fish: info?.fish?.uuid,
      tank: [...fishList].map(({ uuid }) => uuid),
      seen: [...history].map(([code, { num }]) => `${code}: ${num}`).sort(),
      coins: game.WalletModule.Ins.getCurrency(coins),
    };
  }, COINS);

function kept(): Awaited<ReturnType<typeof told>> {
  const { power, level, exp, fish, tank, history } = fishingOf(host.served);
  return {
    power,
    level,
    exp,
    fish: fish?.uuid,
    tank: tank.map(({ uuid }) => uuid),
    seen: Object.entries(history)
      .map(([code, { num }]) => `${code}: ${num}`)
      .sort(),
    coins: entityKinds[EntityType.EEntityTypeMoney]?.count?.(host.served, COINS) ?? 0,
  };
}

/** The price of a sale counts when its coins have arrived. */
const agree = () => expect.poll(told, { timeout: PATIENCE }).toEqual(kept());

/** Sells or keeps the catch. Only when the server has heard of it there is something to agree on. */
async function decide(button: 'sellBtn' | 'placeBtn'): Promise<void> {
  await player.tap(`${CATCH}/${button}`);
  await expect.poll(() => fishingOf(host.served).fish, { timeout: PATIENCE }).toBeUndefined();
  await agree();
}

it('casts by a tap, sells a catch that has a price, and keeps one that has none', async () => {
  await goFishing({ power: 2, comeback: { code: BIGMOUTH, casts: 1 } });
  await castAndSee();
  // Nobody could know before.
  expect(fishingOf(host.served)).toMatchObject({ power: 1, coins: 0, fish: { code: BIGMOUTH } });
  await player.keep('fishing-catch');
  await decide('sellBtn');
  expect(kept()).toMatchObject({ coins: PRICE, fish: undefined, seen: [`${BIGMOUTH}: 1`] });

  fishingOf(host.served).comeback = { code: KOI, casts: 1 };
  await castAndSee();
  // The cross leaves it on the hook, and the water shows it again.
  await player.tap(`${CATCH}/btn_close`);
  await expect.poll(async () => (await player.see(CATCH))?.shown, { timeout: PATIENCE }).toBeFalsy();
  await player.keep('fishing-hook');
  await castAndSee();
  await decide('placeBtn');
  expect(fishingOf(host.served)).toMatchObject({ power: 0, fish: undefined, tank: [{ code: KOI }] });

  const isRefused = async () => {
    await tapWater();
    return (await player.texts()).some(({ text }) => text === '体力不足');
  };
  await expect.poll(isRefused, { timeout: PATIENCE, interval: 200 }).toBe(true);
});

it('fishes by itself until the power is gone, and leaves nothing on the hook', async () => {
  await goFishing({ power: 6 });
  await player.run(() => game.clock.takeOver());
  await player.tap(`${SCENE}/btn_host`);
  const isHosting = () =>
    player.run(async () => {
      for (let steps = 0; steps < 40; steps++) {
        await game.clock.advance(50);
        await game.answers();
      }
      return game.FishingModule.Ins.hostFishing;
    });
  expect(await isHosting()).toBe(true);
  await expect.poll(isHosting, { timeout: PATIENCE, interval: 10 }).toBe(false);
  await player.run(() => game.clock.advance(8000));
  await agree();
  expect(fishingOf(host.served)).toMatchObject({ power: 0, fish: undefined });
});

it('a cast goes on where the player has left it: after a look elsewhere, and after a reload', async () => {
  await goFishing({ power: 9, comeback: { code: BIGMOUTH, casts: 1 } });
  await tapWater();
  await expect.poll(() => fishingOf(host.served).fish?.code, { timeout: PATIENCE }).toBe(BIGMOUTH);
  // The scene says nothing of it yet, whatever is asked meanwhile.
  expect(await player.run(() => game.FishingModule.Ins.currentfish)).toBeUndefined();
  await player.tap(`${SCENE}/backBtn`);
  await openScene();

  await player.reload();
  await player.find(GAME, PATIENCE);
  await player.page.waitForFunction(() => !game.UIMgr?.Ins.isOpen('LoginView'));
  await player.run(() => game.UIMgr.Ins.close('AnnouncementPanel'));
  await openScene();
  await castAndSee();
  await agree();
  await decide('sellBtn');
  expect(kept()).toMatchObject({ coins: PRICE, fish: undefined });
});
