import { expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { FishingModule } from '#module/fishing/FishingModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import type { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import { fishingOf } from '#server/game/fishing/angler';
import { fishingPower } from '#server/game/fishing/power';
import { fishAt } from '#server/game/fishing/samples';
import { seededRandom } from '#tests/unit/server/seededRandom';
import { agree } from './agree';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
declare const game: {
  clock: typeof clock;
  answers(): Promise<void>;
  UIMgr: typeof UIMgr;
  FishingModule: typeof FishingModule;
  WalletModule: typeof WalletModule;
};

/** Two fish of the first pond: one can be sold, the other can only be kept in the tank. */
const [BIGMOUTH, KOI] = [160_000_106, 160_000_107];
const PRICE = 20;
const COINS = Currency.EPropertyTypeFishGold;
const SCENE = 'fishingMainView';
const CATCH = 'fishDetailView';

const host = new GameHost();
let player: Player;

/** Opens the pond as a new player, with this state of an angler. */
async function goFishing(state: Parameters<typeof fishAt>[1]): Promise<void> {
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 101, record: 100, claimed: 100 });
    fishAt(newcomer, state);
    // The same fish bite in each run of the test.
    Object.assign(newcomer.world, { random: seededRandom(7) });
  });
  await openScene();
}

async function openScene(): Promise<void> {
  await player.tap('hangupView/Fish', TIMEOUT);
  await player.find(`${SCENE}/btn_host`, TIMEOUT);
}

/** Taps on free water, to cast the line. */
const tapWater = () => player.tapAt(450, 560);

/** Casts, and waits for the panel that shows the catch. */
async function castAndSee(): Promise<void> {
  await tapWater();
  await player.find(`${CATCH}/lb_fish_type`, TIMEOUT);
}

/** The angler's record, as the client's stores hold it. */
const clientState = () =>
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

/** The same record, as the server holds it. */
function serverState(): Awaited<ReturnType<typeof clientState>> {
  const { level, exp, fish, tank, history } = fishingOf(host.serverPlayer);
  return {
    power: fishingPower.left(host.serverPlayer),
    level,
    exp,
    fish: fish?.uuid,
    tank: tank.map(({ uuid }) => uuid),
    seen: Object.entries(history)
      .map(([code, { num }]) => `${code}: ${num}`)
      .sort(),
    coins: entityKinds[EntityType.EEntityTypeMoney]?.count?.(host.serverPlayer, COINS) ?? 0,
  };
}

/** Waits until client and server hold the same record. */
const expectSync = () => agree(clientState, serverState);

/** Sells or keeps the catch, and waits until both sides have done so. */
async function decide(button: 'sellBtn' | 'placeBtn'): Promise<void> {
  await player.tap(`${CATCH}/${button}`);
  await expect.poll(() => fishingOf(host.serverPlayer).fish, { timeout: TIMEOUT }).toBeUndefined();
  await expectSync();
}

it('a tap casts the line; a catch with a price is sold, and one without a price is kept', async () => {
  await goFishing({ power: 2, comeback: { code: BIGMOUTH, casts: 1 } });
  await castAndSee();
  expect(fishingOf(host.serverPlayer)).toMatchObject({ coins: 0, fish: { code: BIGMOUTH } });
  expect(serverState().power).toBe(1);
  await player.savePicture('fishing-catch');
  await decide('sellBtn');
  expect(serverState()).toMatchObject({ coins: PRICE, fish: undefined, seen: [`${BIGMOUTH}: 1`] });

  fishingOf(host.serverPlayer).comeback = { code: KOI, casts: 1 };
  await castAndSee();
  // Closing the panel leaves the fish on the hook, and a tap on the water opens the panel again.
  await player.tap(`${CATCH}/btn_close`);
  await expect.poll(async () => (await player.see(CATCH))?.shown, { timeout: TIMEOUT }).toBeFalsy();
  await player.savePicture('fishing-hook');
  await castAndSee();
  await decide('placeBtn');
  expect(fishingOf(host.serverPlayer)).toMatchObject({ fish: undefined, tank: [{ code: KOI }] });
  expect(serverState().power).toBe(0);

  const isRefused = async () => {
    await tapWater();
    return (await player.texts()).some(({ text }) => text === '体力不足');
  };
  await expect.poll(isRefused, { timeout: TIMEOUT, interval: 200 }).toBe(true);
});

it('automatic fishing uses up all power, and leaves no fish on the hook', async () => {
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
  await expect.poll(isHosting, { timeout: TIMEOUT, interval: 10 }).toBe(false);
  await player.run(() => game.clock.advance(8000));
  await expectSync();
  expect(serverState()).toMatchObject({ power: 0, fish: undefined });
});

it('a cast continues after the player has left the pond, and after a reload', async () => {
  await goFishing({ power: 9, comeback: { code: BIGMOUTH, casts: 1 } });
  await player.setPace(1);
  await tapWater();
  await expect.poll(() => fishingOf(host.serverPlayer).fish?.code, { timeout: TIMEOUT }).toBe(BIGMOUTH);
  // The client doesn't reveal the catch before the animation of the cast has ended.
  expect(await player.run(() => game.FishingModule.Ins.currentfish)).toBeUndefined();
  await player.tap(`${SCENE}/backBtn`);
  await openScene();

  await player.reload();
  await player.find(GAME, TIMEOUT);
  await player.page.waitForFunction(() => !game.UIMgr?.Ins.isOpen('LoginView'));
  await player.run(() => game.UIMgr.Ins.close('AnnouncementPanel'));
  await openScene();
  await castAndSee();
  await expectSync();
  await decide('sellBtn');
  expect(serverState()).toMatchObject({ coins: PRICE, fish: undefined });
});
