import { beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { CanyonModule } from '#module/canyon/CanyonModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import type { Clock } from '#runtime/Clock';
import { heroList, lives, roundOf, statusOf } from '#server/game/canyon/round';
import { weekdayOf } from '#server/game/days';
import { entityKinds } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { Item } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost, PACE, TIMEOUT } from './GameHost';
import type { Player } from './Player';

interface Stores {
  UIMgr: typeof UIMgr;
  CanyonModule: typeof CanyonModule;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
  BattleMgr: typeof BattleMgr;
  clock: Clock;
  pace: number;
  canTouch(path: string): boolean;
}
declare const game: Stores;

const MONDAY = 1;
const DIAMONDS = Currency.EPropertyTypeDiamond;
const ITEMS = [Item.Honey, Item.Iron, Item.SummonTicket];
const [MAIN, TEAM, TALENTS, FIGHT] = [
  'canyonMainView',
  'canyonFormationView',
  'canyonTalentView',
  'canyon_battle_view',
];

const host = new GameHost({ rich: true });
let player: Player;
beforeAll(async () => {
  player = await host.join();
  await holdBattles();
});

/**
 * From now on, the page's time stops once a battle has begun and can be skipped, until the next tap. Otherwise a wave, which
 * may start by itself, could end before a busy machine taps.
 */
const holdBattles = () =>
  player.run(
    ([button, pace]) => {
      let isHeld = false;
      let wasInBattle = false;
      game.clock.onFrame(() => {
        const isInBattle = game.BattleMgr.Ins.isInBattle();
        if (!isInBattle) wasInBattle = false;
        if (wasInBattle || !isInBattle || !game.canTouch(button)) return;
        wasInBattle = true;
        isHeld = true;
        game.pace = 0;
      });
      addEventListener('pointerup', () => {
        if (isHeld) game.pace = pace;
        isHeld = false;
      });
    },
    [`${FIGHT}/btn_skip`, PACE] as const,
  );

/** The week's round and its rewards, as the client's stores hold them. */
const clientState = () =>
  player.run(
    ([diamonds, ...items]) => {
      const { stageInfo, talents, offers, heroList } = game.CanyonModule.Ins;
      return {
        wave: [stageInfo?.stageId, stageInfo?.status, stageInfo?.isNewRound],
        tries: [stageInfo?.challengeInfo?.num, stageInfo?.challengeInfo?.buyNum],
        chests: [...(stageInfo?.targeted ?? [])],
        talents: talents.map(({ subType, level }) => [subType, level]),
        offers: offers.map(({ subType, level }) => [subType, level]),
        team: heroList.map(({ hero }) => [hero?.pos, hero?.uuid]),
        diamonds: game.WalletModule.Ins.getCurrency(diamonds),
        items: items.map((code) => game.BagModule.Ins.getItemNumByID(code)),
      };
    },
    [DIAMONDS, ...ITEMS],
  );

/** The same values, as the server holds them. */
const serverState = (): Awaited<ReturnType<typeof clientState>> => {
  const { serverPlayer } = host;
  const round = roundOf(serverPlayer);
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(serverPlayer, code) ?? 0;
  return {
    wave: [round.beaten + 1, statusOf(serverPlayer), round.isStarted ? 0 : 1],
    tries: [lives.left(serverPlayer), lives.of(serverPlayer).bought],
    chests: round.claimed,
    talents: round.talents.map(({ subType, level }) => [subType, level]),
    offers: round.offers.map(({ subType, level }) => [subType, level]),
    team: heroList(serverPlayer).map(({ hero }) => [hero.pos, hero.uuid]),
    diamonds: count(EntityType.EEntityTypeMoney, DIAMONDS),
    items: ITEMS.map((code) => count(EntityType.EEntityTypeItem, code)),
  };
};

/** Waits until client and server hold the same data. */
const expectSync = () => agree(clientState, serverState);

/** Taps a button on the screen of talents, and waits until both sides have the next talents to choose from. */
async function tapForTalents(button: string): Promise<void> {
  const offers = () => roundOf(host.serverPlayer).offers;
  const before = offers();
  await player.tap(`${TALENTS}/${button}`, TIMEOUT);
  await expect.poll(offers, { timeout: TIMEOUT }).not.toBe(before);
  await expectSync();
}

const wave = () => roundOf(host.serverPlayer).beaten + 1;
async function skipToWeekday(weekday: number): Promise<void> {
  await host.skipDaysUntil(player, () => weekdayOf(host.serverPlayer.world.now) === weekday);
  await expectSync();
}

it('the canyon is played from Monday on: team, waves, talents, a sweep, chests, lost and bought tries', async () => {
  await skipToWeekday(MONDAY);
  await player.run(() => game.CanyonModule.Ins.jumpToCanyonView());
  await player.tap(`${MAIN}/btn_guard`, TIMEOUT);

  // A hero of the reserve moves to a place in front.
  await player.find(`${TEAM}/pos6`, TIMEOUT);
  await player.drag(`${TEAM}/pos6`, 0, -120);
  await player.savePicture('canyon-team');
  await player.tap(`${TEAM}/btn_go`);
  await player.find(`${FIGHT}/btn_skip`, TIMEOUT);
  const [first] = roundOf(host.serverPlayer).formation;
  expect(first[0]).toBe(1);
  await player.tap(`${FIGHT}/btn_skip`, TIMEOUT);
  // The second wave starts by itself. A victory in it offers talents.
  await expect.poll(wave, { timeout: TIMEOUT }).toBe(3);
  await player.tap(`${FIGHT}/btn_skip`, TIMEOUT);
  await player.find(`${TALENTS}/btn_choose`, TIMEOUT);
  await expectSync();
  await player.savePicture('canyon-talents');
  await tapForTalents('btn_others');
  await player.tap(`${TALENTS}/btn_choose`, TIMEOUT);
  await expect.poll(wave, { timeout: TIMEOUT }).toBe(4);
  await player.tap(`${FIGHT}/btn_exit`, TIMEOUT);

  await player.tap(`${MAIN}/btn_sweep`, TIMEOUT);
  await player.takeReward();
  expect(wave()).toBe(36);
  await expectSync();
  await player.tap(`${MAIN}/btn_claim`, TIMEOUT);
  await player.takeReward();
  await expectSync();
  await player.savePicture('canyon-swept');

  // Heroes of level 1 lose every fight.
  for (const hero of heroesOf(host.serverPlayer).heroes) Object.assign(hero, { level: 1, section: 0 });
  await player.tap(`${MAIN}/btn_guard`, TIMEOUT);
  while (roundOf(host.serverPlayer).offers.length) await tapForTalents('btn_choose');
  await player.tap(`${MAIN}/btn_guard`, TIMEOUT);
  for (const left of [2, 1, 0]) {
    await player.tap(`${FIGHT}/btn_skip`, TIMEOUT);
    await player.waitForText('%的生命', TIMEOUT);
    await player.waitUntilStill();
    expect((await clientState()).tries).toEqual([left, 0]);
    await player.savePicture(`canyon-lost-${left}`);
    if (left) await player.tap('battle_result_view/btn_again', TIMEOUT);
  }
  await player.closeResult();
  await player.find(`${MAIN}/btn_guard`, TIMEOUT);
  await expectSync();

  const { diamonds } = await clientState();
  await player.tap(`${MAIN}/btn_guard`);
  await player.tap('commonBuyTimesPanel/costBtn', TIMEOUT);
  await expect.poll(async () => (await clientState()).tries, { timeout: TIMEOUT }).toEqual([1, 1]);
  await expectSync();
  expect((await clientState()).diamonds).toBe(diamonds - 50);
  await player.savePicture('canyon-bought');
});
