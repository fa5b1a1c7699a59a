import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import { own } from '#server/game/adventure/state';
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
const [HONEY, TICKET, GREEN, BLUE] = [30000001, 30000901, 34200001, 34200002];
const HOUR = 3600;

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

/** Taps beside what shows until a screen has closed. */
const dismiss = (name: string) =>
  expect
    .poll(async () => {
      await player.page.mouse.click(360, 1240, { delay: 20 });
      return isOpen(name);
    })
    .toBe(false);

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

const onServer = () => [
  ...currencies.map((code) => entityKinds[MONEY]?.count?.(role, code)),
  ...items.map((code) => entityKinds[ITEM]?.count?.(role, code)),
];

it('pays a night away once, and crystals until their score brings a gift', async () => {
  player = await host.enter();
  await player.tap('announcementPanel/btn_close', PATIENCE);
  const storage = await player.page.context().storageState();
  await player.leave();
  const state = own(role);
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
  await expect.poll(() => isOpen('CommonRewardView')).toBe(true);
  await dismiss('CommonRewardView');
  await expect.poll(here).toEqual(onServer());
});
