import { expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { agree } from './agree';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const [MONEY, ITEM] = [1, 3] as const;
const [DIAMOND, GOLD, SCORE] = [1, 2, 20];
const [HONEY, TICKET, GREEN, BLUE] = [30000001, 30000016, 34200001, 34200002];
const HOUR = 3600;
/** Height of a row in the list of crystals. */
const ROW_HEIGHT = 148;

const host = new GameHost();
let player: Player;

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

const currencies = [DIAMOND, GOLD, SCORE];
const items = [HONEY, TICKET, GREEN, BLUE];

/** Amounts as the client's stores hold them. */
const clientState = () =>
  player.run(
    ([currencies, items]) => [
      ...currencies.map((code) => game.WalletModule.Ins.getCurrency(code)),
      ...items.map((code) => game.BagModule.Ins.getItemNumByID(code)),
    ],
    [currencies, items] as const,
  );

const countOnServer = (type: typeof MONEY | typeof ITEM, code: number) =>
  entityKinds[type]?.count?.(host.serverPlayer, code) ?? 0;
/** The same amounts, as the server holds them. */
const serverState = () => [
  ...currencies.map((code) => countOnServer(MONEY, code)),
  ...items.map((code) => countOnServer(ITEM, code)),
];

it('the earnings of a night are paid once, and opened crystals bring points for a gift', async () => {
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', TIMEOUT);
  const storage = await player.page.context().storageState();
  await player.leave();
  const state = adventureOf(host.serverPlayer);
  Object.assign(state, { section: 12, record: 11, round: 1 });
  for (const moment of ['since', 'counted', 'foughtDt'] as const) state[moment] -= 8 * HOUR;
  const { heroes } = host.serverPlayer.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = 40;
  give(host.serverPlayer, [
    [ITEM, GREEN, 3],
    [ITEM, BLUE, 4],
  ]);

  player = await host.open({ storage });
  await player.find('hangupBattleOfflineRewardView/blueButton', TIMEOUT);
  // After a reload, the welcome comes again, but its rewards don't.
  await player.reload();
  await player.find(GAME, TIMEOUT);
  await player.keepOpen('PlayerLevelUpPanel');
  await player.waitForText('欢迎回来', TIMEOUT);
  await player.tap('hangupBattleOfflineRewardView/blueButton', TIMEOUT);
  await expect.poll(() => isOpen('HangupBattleOfflineRewardView')).toBe(false);
  await agree(clientState, serverState);

  await player.tap('hangupView/btn_offline_reward', TIMEOUT);
  await player.savePicture('earnings-pot');
  await player.tap('hangupOfflineRewardView/blueButton');
  await player.takeReward();
  await agree(clientState, serverState);

  // The earned experience raises the player's level.
  await expect.poll(() => isOpen('PlayerLevelUpPanel')).toBe(true);
  await player.dismiss('PlayerLevelUpPanel');

  // A tap opens up to ten crystals. Blue ones bring 3 points each, and the first gift costs 12.
  await player.tap('mainView/menu10800');
  await player.savePicture('earnings-crystals');
  for (const [place, crystal] of [GREEN, BLUE].entries()) {
    const button = await player.find('crystal_list/open_btn');
    const y = button.y + button.height / 2 + place * ROW_HEIGHT;
    const had = countOnServer(ITEM, crystal);
    await player.tapIn('crystal_list', () => [button.x + button.width / 2, y]);
    await player.takeReward();
    await expect.poll(() => player.see('block_panel')).toMatchObject({ shown: false });
    expect(countOnServer(ITEM, crystal)).toBe(Math.max(0, had - 10));
  }
  const [tickets, score] = [countOnServer(ITEM, TICKET), countOnServer(MONEY, SCORE)];
  await player.tap('scoreCard/exchange_btn');
  await player.takeReward();
  expect(countOnServer(ITEM, TICKET)).toBe(tickets + 1);
  expect(countOnServer(MONEY, SCORE)).toBe(score - 12);
  await agree(clientState, serverState);
  await player.savePicture('earnings-gift');
});
