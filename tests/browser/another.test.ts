import { afterAll, beforeAll, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { differences, stocksOf } from './stocks';

declare const game: { UIMgr: typeof UIMgr };

/** Each of them asks the server for more of the player's. */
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
 * The same for every player, and there as soon as a feature has been visited; what all say to all meanwhile; and a number
 * in two random parts, one of which may be nothing.
 */
const SETTLED =
  /^(BattleModule|FriendPetModule\.workReward|ChatModule\.m_MessageList\.1|SummonerModule\.attack)\./;

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start(undefined, true);
});
afterAll(() => host.close());

/** What the stores hold as soon as the player is in, and nothing more is on its way. */
async function stocksInside(player: Player) {
  await player.find(GAME, PATIENCE);
  await player.getAnswers();
  return stocksOf(player);
}

it('who goes on with another account, in the same page, finds nothing of the first', async () => {
  const player = await host.join();
  const first = host.served;
  for (const name of SCREENS) {
    await player.run((view) => game.UIMgr.Ins.open(view, 0), name);
    await player.getAnswers();
    await player.run((view) => game.UIMgr.Ins.close(view, false), name);
  }
  const before = await stocksOf(player);

  // The next one has little.
  first.world.isRich = false;
  await player.run(() => game.UIMgr.Ins.open('UserCenterView', 0));
  await player.tap('userCenterView/btn_new');
  await player.tap('notice_board/btn_sure', PATIENCE);
  await expect.poll(() => host.served.id, { timeout: PATIENCE }).not.toBe(first.id);
  const second = await stocksInside(player);
  expect(Object.keys(second).length).toBeLessThan(Object.keys(before).length / 2);
  await player.keep('another-account');

  // In a fresh page there can't be anything left.
  await player.reload();
  const fresh = await stocksInside(player);
  const left = Object.keys(second).filter((path) => !(path in fresh) && !SETTLED.test(path));
  expect([left, differences(second, fresh)]).toEqual([[], []]);
});
