import { expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { ChatModule } from '#module/chat/ChatModule';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';
import { differences, stocksOf } from './stocks';

declare const game: { UIMgr: typeof UIMgr; ChatModule: typeof ChatModule };

/** Screens that request further data of the player. */
const SCREENS = [
  'BagView',
  'CanyonMainView',
  'ChampionView',
  'CrystalTowerMainView',
  'DailyFortressMainView',
  'FishingMainView',
  'FriendPetMainPanel',
  'FriendView',
  'GashaponMainView',
  'GuildMainView',
  'HandBookMainView',
  'HeroEquipMainView',
  'QualifyingMainView',
  'SeasonArenaMainView',
  'TaskView',
  'ToyMakerView',
  'TrialBossMainView',
];

/**
 * Data that may remain: values that are equal for all players, messages in the world's chat with their senders, and the
 * summoner's attack, the sum of two random parts, one of which may be 0.
 */
const SHARED_DATA =
  /^(BattleModule|FriendPetModule\.workReward|ChatModule\.(m_MessageList\.1|m_PrivatePlayerList)|SummonerModule\.attack)\./;

/** Id of a chat partner whom only the first account has. Neighbours who write in the world's chat become partners, too. */
const PARTNER = 987_654_321;

const host = new GameHost({ rich: true });

/** The stores' data once the player is in the game and no request is pending. */
async function stocksAtStart(player: Player) {
  await player.find(GAME, TIMEOUT);
  await player.waitForAnswers();
  return stocksOf(player);
}

it('after a change to another account in the same page, no data of the first account remain', async () => {
  const player = await host.join();
  const first = host.serverPlayer;
  for (const name of SCREENS) {
    await player.run((view) => game.UIMgr.Ins.open(view, 0), name);
    await player.waitForAnswers();
    await player.run((view) => game.UIMgr.Ins.close(view, false), name);
  }
  await player.run((playerId) => {
    game.ChatModule.Ins.m_PrivatePlayerList.add({ playerId, dt: 0 });
  }, PARTNER);
  const before = await stocksOf(player);

  // The second player doesn't own everything.
  first.world.isRich = false;
  await player.run(() => game.UIMgr.Ins.open('UserCenterView', 0));
  await player.tap('userCenterView/btn_new');
  await player.tap('notice_board/btn_sure', TIMEOUT);
  await expect.poll(() => host.serverPlayer.id, { timeout: TIMEOUT }).not.toBe(first.id);
  const second = await stocksAtStart(player);
  expect(Object.keys(second).length).toBeLessThan(Object.keys(before).length / 2);
  expect([before, second].map((stocks) => Object.values(stocks).includes(PARTNER))).toEqual([true, false]);
  await player.savePicture('another-account');

  // A reloaded page can't hold data of the first account.
  await player.reload();
  const fresh = await stocksAtStart(player);
  const left = Object.keys(second).filter((path) => !(path in fresh) && !SHARED_DATA.test(path));
  expect([left, differences(second, fresh)]).toEqual([[], []]);
});
