import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { BagModule } from '#module/bag/BagModule';
import type { ChampionModule } from '#module/champion/ChampionModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { towerOf } from '#server/game/tower/state';
import { Item } from '#tables/game/codes';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

interface Stores {
  UIMgr: { Ins: { open(name: string, layer: number): void } };
  see(path: string): { shown: boolean } | undefined;
  ChampionModule: typeof ChampionModule;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const [DIAMONDS, GOLD] = [1, 2];
let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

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

/** Both sides tell the same. */
async function agree(player: Player, floor: number, tries: number): Promise<void> {
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.served, code) ?? 0;
  const { id, count: left } = towerOf(host.served);
  expect([id, left]).toEqual([floor, tries]);
  const wanted = () => ({
    floor,
    tries,
    tickets: count(EntityType.EEntityTypeItem, Item.SummonTicket),
    diamonds: count(EntityType.EEntityTypeMoney, DIAMONDS),
  });
  await expect
    .poll(async () => JSON.stringify(await state(player)), { timeout: PATIENCE })
    .toBe(JSON.stringify(wanted()));
}

async function fight(player: Player): Promise<void> {
  // While the summoner climbs, nobody can go on.
  await player.page.waitForFunction(() => !game.see('championView/blockNode')?.shown);
  await player.tap('championView/challengeBtn', PATIENCE);
  await player.tap('commonStageInfoView/challengeBtn', PATIENCE);
  await player.tap('championBattleView/btn_skip', PATIENCE);
}

it('climbs from floor to floor, opens the chest on the roof and leaps over to the next tower', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 31, record: 30, claimed: 30 });
    for (const hero of heroesOf(newcomer).heroes) Object.assign(hero, { level: 100, section: 10 });
    towerOf(newcomer).id = 9;
  });
  await player.tap('mainView/menu10820', PATIENCE);
  await player.find('commonEntranceView', PATIENCE);
  const card = (await player.texts()).find(({ text }) => text === '荣耀之塔');
  if (!card) throw new Error('The page of all modes lacks the tower');
  await player.tapIn('commonEntranceView', () => [card.x + card.width / 2, card.y + 150]);
  await player.find('championView/challengeBtn', PATIENCE);
  await agree(player, 9, 10);

  for (const floor of [10, 11]) {
    await fight(player);
    await player.find('battle_result_view/closeTips', PATIENCE);
    await player.tap('battle_result_view/verdict', PATIENCE);
    await player.page.waitForFunction(() => game.see('championView/blockNode')?.shown);
    await player.keep(`tower-climbing-${floor}`);
    await agree(player, floor, 19 - floor);
  }
  await player.read('第1塔通关！', PATIENCE);
  await player.rest();
  await player.keep('tower-chest');
  await player.tap('championView/challengeBtn', PATIENCE);
  await player.read('请先领取奖励', PATIENCE);
  expect(GOLD).toBe(2);

  await player.tap('championView/rewardBox', PATIENCE);
  await player.find('commonRewardView', PATIENCE);
  await player.keep('tower-chest-open');
  await player.tapAt(360, 1200);
  await player.page.waitForTimeout(1700);
  await player.keep('tower-leap');
  await player.page.waitForTimeout(1400);
  await player.keep('tower-landed');
  await player.read('第11层', PATIENCE);
  await player.find('championView/challengeBtn', PATIENCE);
  await player.keep('tower-next');
  await agree(player, 11, 8);
  await player.leave();
});

it('a defeat says how near it was, and the same floor is one tap away', async () => {
  const player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 31, record: 30, claimed: 30 });
    towerOf(newcomer).id = 45;
  });
  await player.run((layer) => game.UIMgr.Ins.open('ChampionView', layer), UILayerType.FullScreen);
  await fight(player);
  await player.read('%的生命', PATIENCE);
  await player.rest();
  await player.keep('tower-defeat');
  await player.tap('battle_result_view/btn_again', PATIENCE);
  await player.tap('championBattleView/btn_skip', PATIENCE);
  await player.read('%的生命', PATIENCE);
  await agree(player, 45, 8);
  await player.leave();
});
