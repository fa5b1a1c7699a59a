import { isDeepStrictEqual } from 'node:util';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { CanyonModule } from '#module/canyon/CanyonModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { heroList, livesLeft, roundOf, statusOf } from '#server/game/canyon/round';
import { weekdayOf } from '#server/game/days';
import { entityKinds } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { Item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  UIMgr: typeof UIMgr;
  CanyonModule: typeof CanyonModule;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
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

let host: GameHost;
let player: Player;
beforeAll(async () => {
  host = await GameHost.start(undefined, true);
  player = await host.join();
  // A fresh line would fill the new week's round, too.
  host.served.world.isRich = false;
});
afterAll(() => host.close());

/** The round and what it has brought, as the client's stores know it. */
const seen = () =>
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

const told = (): Awaited<ReturnType<typeof seen>> => {
  const { served } = host;
  const round = roundOf(served);
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(served, code) ?? 0;
  return {
    wave: [round.beaten + 1, statusOf(served), round.isStarted ? 0 : 1],
    tries: [livesLeft(round), round.bought],
    chests: round.claimed,
    talents: round.talents.map(({ subType, level }) => [subType, level]),
    offers: round.offers.map(({ subType, level }) => [subType, level]),
    team: heroList(served).map(({ hero }) => [hero.pos, hero.uuid]),
    diamonds: count(EntityType.EEntityTypeMoney, DIAMONDS),
    items: ITEMS.map((code) => count(EntityType.EEntityTypeItem, code)),
  };
};

/** Both sides tell the same. */
const agree = () =>
  expect.poll(async () => isDeepStrictEqual(await seen(), told()), { timeout: PATIENCE }).toBe(true);

const wave = () => roundOf(host.served).beaten + 1;
async function dayOfWeek(weekday: number): Promise<void> {
  await host.skipTo(player, () => weekdayOf(host.served.world.now) === weekday);
  await agree();
}

it('holds the canyon from Monday on: team, waves, talents, a sweep, chests and lost tries', async () => {
  await dayOfWeek(MONDAY);
  await player.run(() => game.CanyonModule.Ins.jumpToCanyonView());
  await player.tap(`${MAIN}/btn_guard`, PATIENCE);

  // One of those who wait takes a place in front.
  await player.find(`${TEAM}/pos6`, PATIENCE);
  await player.drag(`${TEAM}/pos6`, 0, -120);
  await player.keep('canyon-team');
  await player.tap(`${TEAM}/btn_go`);
  await player.find(`${FIGHT}/btn_skip`, PATIENCE);
  const [first] = roundOf(host.served).formation;
  expect(first[0]).toBe(1);
  await player.tap(`${FIGHT}/btn_skip`, PATIENCE);
  // The second wave comes by itself. Its victory teaches something.
  await expect.poll(wave, { timeout: PATIENCE }).toBe(3);
  await player.tap(`${FIGHT}/btn_skip`, PATIENCE);
  await player.find(`${TALENTS}/btn_choose`, PATIENCE);
  await agree();
  await player.keep('canyon-talents');
  await player.tap(`${TALENTS}/btn_others`);
  await agree();
  await player.tap(`${TALENTS}/btn_choose`, PATIENCE);
  await expect.poll(wave, { timeout: PATIENCE }).toBe(4);
  await player.tap(`${FIGHT}/btn_exit`, PATIENCE);

  await player.tap(`${MAIN}/btn_sweep`, PATIENCE);
  await player.takeReward();
  expect(wave()).toBe(36);
  await agree();
  await player.tap(`${MAIN}/btn_claim`, PATIENCE);
  await player.takeReward();
  await agree();
  await player.keep('canyon-swept');

  // Nobody holds out with heroes who have forgotten everything.
  for (const hero of heroesOf(host.served).heroes) Object.assign(hero, { level: 1, section: 0 });
  const learn = async () => {
    await player.tap(`${TALENTS}/btn_choose`, PATIENCE);
    await agree();
  };
  await player.tap(`${MAIN}/btn_guard`, PATIENCE);
  while (roundOf(host.served).offers.length) await learn();
  await player.tap(`${MAIN}/btn_guard`, PATIENCE);
  for (const left of [2, 1, 0]) {
    await player.tap(`${FIGHT}/btn_skip`, PATIENCE);
    await player.read('%的生命', PATIENCE);
    await player.rest();
    expect((await seen()).tries).toEqual([left, 0]);
    await player.keep(`canyon-lost-${left}`);
    if (left) await player.tap('battle_result_view/btn_again', PATIENCE);
  }
  await player.tap('battle_result_view/verdict', PATIENCE);
  await player.find(`${MAIN}/btn_guard`, PATIENCE);
  await agree();

  const { diamonds } = await seen();
  await player.tap(`${MAIN}/btn_guard`);
  await player.tap('commonBuyTimesPanel/costBtn', PATIENCE);
  await expect.poll(async () => (await seen()).tries, { timeout: PATIENCE }).toEqual([1, 1]);
  await agree();
  expect((await seen()).diamonds).toBe(diamonds - 50);
  await player.keep('canyon-bought');
});
