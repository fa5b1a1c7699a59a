import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { atLogin } from '#server/game/loginInfo';
import type { Player as Role } from '#server/game/Player';
import { GAME, GameHost, PATIENCE } from './GameHost';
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
/** From one kind of crystal to the next. */
const ROW = 148;

let host: GameHost;
let player: Player;
/** The player as the server knows him. */
let role: Role;

beforeAll(async () => {
  atLogin((who) => {
    role = who;
    return {};
  });
  host = await GameHost.start();
});
afterAll(() => host.close());

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

const currencies = [DIAMOND, GOLD, SCORE];
const items = [HONEY, TICKET, GREEN, BLUE];

const here = () =>
  player.run(
    ([currencies, items]) => [
      ...currencies.map((code) => game.WalletModule.Ins.getCurrency(code)),
      ...items.map((code) => game.BagModule.Ins.getItemNumByID(code)),
    ],
    [currencies, items] as const,
  );

const serverHas = (type: typeof MONEY | typeof ITEM, code: number) =>
  entityKinds[type]?.count?.(role, code) ?? 0;
const onServer = () => [
  ...currencies.map((code) => serverHas(MONEY, code)),
  ...items.map((code) => serverHas(ITEM, code)),
];

it('pays a night away once, and crystals until their score brings a gift', async () => {
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  const storage = await player.page.context().storageState();
  await player.leave();
  const state = adventureOf(role);
  Object.assign(state, { section: 12, record: 11, round: 1 });
  for (const moment of ['since', 'counted', 'foughtDt'] as const) state[moment] -= 8 * HOUR;
  const { heroes } = role.role.parts.Hero as { heroes: { level: number }[] };
  for (const hero of heroes) hero.level = 40;
  give(role, [
    [ITEM, GREEN, 3],
    [ITEM, BLUE, 4],
  ]);

  player = await host.open({ storage });
  await player.find(GAME, PATIENCE);
  await player.read('欢迎回来', PATIENCE);
  await player.tap('hangupBattleOfflineRewardView/blueButton', PATIENCE);
  await expect.poll(() => isOpen('HangupBattleOfflineRewardView')).toBe(false);
  await expect.poll(here).toEqual(onServer());

  await player.tap('hangupView/btn_offline_reward', PATIENCE);
  await player.keep('earnings-pot');
  await player.tap('hangupOfflineRewardView/blueButton');
  await player.takeReward();
  await expect.poll(here).toEqual(onServer());

  // What has come in raises the player's level.
  await expect.poll(() => isOpen('PlayerLevelUpPanel')).toBe(true);
  await player.dismiss('PlayerLevelUpPanel');

  // Ten at once, at most. Blue ones are worth 3 points each, and the first gift asks for 12.
  await player.tap('mainView/menu10800');
  await player.keep('earnings-crystals');
  for (const [place, crystal] of [GREEN, BLUE].entries()) {
    const button = await player.find('crystal_list/open_btn');
    const y = button.y + button.height / 2 + place * ROW;
    const had = serverHas(ITEM, crystal);
    await player.tapIn('crystal_list', () => [button.x + button.width / 2, y]);
    await player.takeReward();
    await expect.poll(() => player.see('block_panel')).toMatchObject({ shown: false });
    expect(serverHas(ITEM, crystal)).toBe(Math.max(0, had - 10));
  }
  const [tickets, score] = [serverHas(ITEM, TICKET), serverHas(MONEY, SCORE)];
  await player.tap('scoreCard/exchange_btn');
  await player.takeReward();
  expect(serverHas(ITEM, TICKET)).toBe(tickets + 1);
  expect(serverHas(MONEY, SCORE)).toBe(score - 12);
  await expect.poll(here).toEqual(onServer());
  await player.keep('earnings-gift');
});
