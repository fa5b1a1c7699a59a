import { beforeEach, expect, it } from 'vitest';
import type { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HeroModule } from '#module/hero/HeroModule';
import adventure from '#server/modules/HangUpSystem';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { once, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  WalletModule: typeof WalletModule;
  EntityDataLoader: typeof EntityDataLoader;
}
declare const game: Stores;

// Keeps the adventure from earning gold.
Object.assign(adventure.inGame, { Challenge: () => ({}) });
const host = new GameHost({ rich: true });
let player: Player;

beforeEach(async () => {
  player = await host.join();
});

/** A hero with 30 stars, the materials that awaken it, and the handbook's score, as the client's stores hold them. */
const state = () =>
  player.run(() => {
    const hero = game.HeroModule.Ins.heroList.find(({ starLevel }) => starLevel === 30);
    const { config } = game.EntityDataLoader.Ins.getDataLoaderByTypeCode(4, hero?.code ?? 0) as never as {
      config: { chipRewards: string };
    };
    const [[, chip]] = JSON.parse(config.chipRewards);
    const {
      starExp = 0,
      starTargeted = [],
      starReceivedList = [],
    } = game.HeroModule.Ins.getCommonInfo() ?? {};
    return {
      uuid: hero?.uuid,
      awakening: hero?.awakeLevel ?? 0,
      chips: game.BagModule.Ins.getItemNumByID(chip),
      gold: game.WalletModule.Ins.getCurrency(2),
      diamonds: game.WalletModule.Ins.getCurrency(1),
      score: starExp,
      points: [...starReceivedList].length,
      rewards: [...starTargeted].length,
    };
  });

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

/** Reloads the page, so that all data come from the server. */
async function reload(): Promise<void> {
  await player.page.reload();
  await player.page.waitForSelector('html[data-ready]', { state: 'attached' });
  await player.find(GAME, TIMEOUT);
}

it('a hero awakens for the right price, and is still awake after a reload', async () => {
  const before = await state();
  await player.run((uuid) => {
    const hero = game.HeroModule.Ins.getHero(uuid ?? '');
    game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 2 });
  }, before.uuid);
  await once(
    () => player.tap('heroTrainPanel/ColorCostBtn_awake'),
    () => isOpen('HeroAwakeSuccessView'),
  );
  await player.dismiss('HeroAwakeSuccessView');
  const after = await state();
  expect([after.awakening, before.chips - after.chips, before.gold - after.gold]).toEqual([
    before.awakening + 1,
    50,
    2_000_000,
  ]);
  await reload();
  expect((await state()).awakening).toBe(after.awakening);
});

it('star points and their rewards can be claimed, also after a lost answer', async () => {
  const before = await state();
  await player.run(() => game.UIMgr.Ins.open('HandBookMainView', 0));
  await once(
    () => player.tap('handBookMainView/btnGet'),
    async () => (await state()).points > before.points,
  );
  const claimed = await state();
  expect(claimed.score).toBeGreaterThan(before.score);

  await retryAfterFault(
    host,
    player,
    'drop',
    () => player.tap('handBookMainView/btnClaim'),
    async () => (await state()).rewards > before.rewards,
  );
  const after = await state();
  await reload();
  const again = await state();
  expect(again).toEqual({ ...after, gold: again.gold, diamonds: again.diamonds });
  expect(again.diamonds).toBeGreaterThan(before.diamonds);
});
