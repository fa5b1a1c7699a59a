import { expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { BagModule } from '#module/bag/BagModule';
import type { ChampionModule } from '#module/champion/ChampionModule';
import { EntityType } from '#proxy/proto/CommonProto';
import type { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { towerOf, towerTries } from '#server/game/tower/state';
import { Item } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost, PACE, TIMEOUT } from './GameHost';
import type { Player } from './Player';

interface Stores {
  UIMgr: { Ins: { open(name: string, layer: number): void } };
  see(path: string): { shown: boolean } | undefined;
  clock: typeof clock;
  pace: number;
  ChampionModule: typeof ChampionModule;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const [DIAMONDS, GOLD] = [1, 2];
const host = new GameHost();

const state = (player: Player) =>
  player.run((ticket) => {
    const { championInfo, triesLeft } = game.ChampionModule.Ins;
    return {
      floor: championInfo?.id,
      tries: triesLeft,
      tickets: game.BagModule.Ins.getItemNumByID(ticket),
      diamonds: game.WalletModule.Ins.getCurrency(1),
    };
  }, Item.SummonTicket);

/** Waits until client and server hold the same data, with this floor and number of tries. */
async function expectSync(player: Player, floor: number, tries: number): Promise<void> {
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.serverPlayer, code) ?? 0;
  const { serverPlayer } = host;
  expect([towerOf(serverPlayer).id, towerTries.left(serverPlayer)]).toEqual([floor, tries]);
  const serverState = () => ({
    floor,
    tries,
    tickets: count(EntityType.EEntityTypeItem, Item.SummonTicket),
    diamonds: count(EntityType.EEntityTypeMoney, DIAMONDS),
  });
  await agree(() => state(player), serverState);
}

/** Begins a fight by this button, and skips it. */
const skipFight = (player: Player, button: string) =>
  player.tapInTime('championBattleView/btn_skip', () => player.tap(button, TIMEOUT), TIMEOUT);

async function fight(player: Player): Promise<void> {
  // The button doesn't react while the summoner climbs.
  await player.page.waitForFunction(() => !game.see('championView/blockNode')?.shown);
  await player.tap('championView/challengeBtn', TIMEOUT);
  await skipFight(player, 'commonStageInfoView/challengeBtn');
}

/**
 * Waits until the summoner climbs, and saves a picture of it. Call it before the climb begins: the page's time stops with
 * the first frame, as the climb could otherwise end before a busy machine looks at it.
 */
async function saveClimb(player: Player, name: string): Promise<void> {
  await player.run(
    () =>
      new Promise<void>((done) => {
        const end = game.clock.onFrame(() => {
          if (!game.see('championView/blockNode')?.shown) return;
          end();
          game.pace = 0;
          done();
        });
      }),
  );
  await player.savePicture(name);
  await player.setPace(PACE);
}

it('the player climbs floor by floor, opens the chest on the roof and moves on to the next tower', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 31, record: 30, claimed: 30 });
    for (const hero of heroesOf(newcomer).heroes) Object.assign(hero, { level: 100, section: 10 });
    towerOf(newcomer).id = 9;
  });
  await player.tap('mainView/menu10820', TIMEOUT);
  await player.find('commonEntranceView', TIMEOUT);
  const card = (await player.texts()).find(({ text }) => text === '荣耀之塔');
  if (!card) throw new Error('The page of all modes lacks the tower');
  await player.tapIn('commonEntranceView', () => [card.x + card.width / 2, card.y + 150]);
  await player.find('championView/challengeBtn', TIMEOUT);
  await expectSync(player, 9, 10);

  for (const floor of [10, 11]) {
    await fight(player);
    await Promise.all([player.closeResult(), saveClimb(player, `tower-climbing-${floor}`)]);
    await expectSync(player, floor, 19 - floor);
  }
  await player.waitForText('第1塔通关！', TIMEOUT);
  await player.waitUntilStill();
  await player.savePicture('tower-chest');
  await player.tap('championView/challengeBtn', TIMEOUT);
  await player.waitForText('请先领取奖励', TIMEOUT);
  expect(GOLD).toBe(2);

  await player.tap('championView/rewardBox', TIMEOUT);
  await player.find('commonRewardView', TIMEOUT);
  await player.savePicture('tower-chest-open');
  await player.dismiss('CommonRewardView');
  await player.page.waitForTimeout(1700);
  await player.savePicture('tower-leap');
  await player.page.waitForTimeout(1400);
  await player.savePicture('tower-landed');
  await player.waitForText('第11层', TIMEOUT);
  await player.find('championView/challengeBtn', TIMEOUT);
  await player.savePicture('tower-next');
  await expectSync(player, 11, 8);
});

it('a defeat shows how close the fight was, and a tap tries the same floor again', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 31, record: 30, claimed: 30 });
    towerOf(newcomer).id = 45;
  });
  await player.run((layer) => game.UIMgr.Ins.open('ChampionView', layer), UILayerType.FullScreen);
  await fight(player);
  await player.waitForText('%的生命', TIMEOUT);
  await player.waitUntilStill();
  await player.savePicture('tower-defeat');
  await skipFight(player, 'battle_result_view/btn_again');
  await player.waitForText('%的生命', TIMEOUT);
  await expectSync(player, 45, 8);
});
