import { beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import { UILayerType } from '#framework/view/UIEnums';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { ServerBossModule } from '#module/server_boss/ServerBossModule';
import type { TrialBossModule } from '#module/trial_boss/TrialBossModule';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { weekdayOf } from '#server/game/days';
import { entityKinds } from '#server/game/entities';
import type { Player as ServerPlayer } from '#server/game/Player';
import serverBoss from '#server/modules/ServerBoss';
import trialBoss from '#server/modules/TrialBoss';
import { Item } from '#tables/game/codes';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

interface Stores {
  UIMgr: typeof UIMgr;
  TrialBossModule: typeof TrialBossModule;
  ServerBossModule: typeof ServerBossModule;
  BagModule: typeof BagModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const SATURDAY = 6;
const { EPropertyTypeGold: GOLD, EPropertyTypeDiamond: DIAMONDS } = Currency;
const ITEMS = [Item.Honey, Item.Iron];
const SCREEN = 'trialBossMainView';
const host = new GameHost({ rich: true });
let player: Player;
beforeAll(async () => {
  player = await host.join();
});

type Info = { info?: { hurt?: number; num?: number } };
type Ask = ((player: ServerPlayer, request: object) => unknown) | undefined;
const infoOf = async (ask: Ask) => ((await ask?.(host.serverPlayer, {})) as Info | undefined)?.info;

/** Damage, remaining fights and possible rewards, as the client's stores hold them. */
const clientState = () =>
  player.run(
    ({ money, items }) => {
      const [field, world] = [game.TrialBossModule.Ins, game.ServerBossModule.Ins];
      return {
        field: [field.hurt, field.fightsLeft],
        world: [world.hurt, world.fightsLeft],
        money: money.map((code) => game.WalletModule.Ins.getCurrency(code)),
        items: items.map((code) => game.BagModule.Ins.getItemNumByID(code)),
      };
    },
    { money: [GOLD, DIAMONDS], items: ITEMS },
  );

/** The same values, as the server holds them. */
async function serverState(): Promise<Awaited<ReturnType<typeof clientState>>> {
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.serverPlayer, code) ?? 0;
  const [field, world] = [
    await infoOf(trialBoss.inGame.GetTrialBossInfo as Ask),
    await infoOf(serverBoss.inGame.GetServerBossInfo as Ask),
  ];
  return {
    field: [field?.hurt ?? 0, field?.num ?? 0],
    world: [world?.hurt ?? 0, world?.num ?? 0],
    money: [GOLD, DIAMONDS].map((code) => count(EntityType.EEntityTypeMoney, code)),
    items: ITEMS.map((code) => count(EntityType.EEntityTypeItem, code)),
  };
}

/** Waits until client and server hold the same data. */
const expectSync = () => agree(clientState, serverState);

const open = (module: Feature) =>
  player.run(([layer, module]) => game.UIMgr.Ins.open('TrialBossMainView', layer, { module }), [
    UILayerType.FullScreen,
    module,
  ] as const);

async function fight(battle: string): Promise<void> {
  const begin = () => player.tap(`${SCREEN}/btn_fight`, TIMEOUT);
  await player.tapInTime(`${battle}/btn_skip`, begin, TIMEOUT);
  await player.closeResult();
  await player.find(`${SCREEN}/btn_fight`, TIMEOUT);
  await expectSync();
}

it('the field boss counts the best fight, can be swept, and starts again at midnight', async () => {
  await open(Feature.TrialBoss);
  await expectSync();
  const before = await clientState();
  await fight('trial_boss_battle_view');
  const [hurt, left] = (await clientState()).field;
  expect([hurt > 0, left]).toEqual([true, 1]);

  // The sweep counts although its answer gets lost.
  await host.actWithFault(player, 'drop', () => player.tap(`${SCREEN}/btn_sweep`));
  await expect.poll(async () => (await clientState()).field, { timeout: TIMEOUT }).toEqual([hurt, 0]);
  await player.takeReward();
  await expectSync();
  const after = await clientState();
  expect(after.money[0]).toBeGreaterThan(before.money[0]);
  await player.savePicture('boss-field-done');
  await player.tap(`${SCREEN}/btn_fight`);
  await player.waitForText('今天的挑战次数已用完', TIMEOUT);

  host.serverPlayer.world.skipDay();
  await expect.poll(async () => (await clientState()).field, { timeout: TIMEOUT }).toEqual([0, 2]);
  await expectSync();
});

it('the world boss adds up all fights of the weekend, including bought ones', async () => {
  await host.skipDaysUntil(player, () => weekdayOf(host.serverPlayer.world.now) === SATURDAY);
  await expect.poll(() => player.run(() => game.ServerBossModule.Ins.phaseLeft)).toBeGreaterThan(86_400);
  await open(Feature.ServerBoss);
  await expectSync();
  await fight('server_boss_battle_view');
  const [first] = (await clientState()).world;
  await player.tap(`${SCREEN}/btn_sweep`, TIMEOUT);
  await player.takeReward();
  await expectSync();
  expect((await clientState()).world).toEqual([2 * first, 0]);

  const [, diamonds] = (await clientState()).money;
  await player.tap(`${SCREEN}/btn_fight`, TIMEOUT);
  await player.tap('commonBuyTimesPanel/costBtn', TIMEOUT);
  await expect.poll(async () => (await clientState()).world[1], { timeout: TIMEOUT }).toBe(1);
  await expectSync();
  expect((await clientState()).money[1]).toBe(diamonds - 50);
  await fight('server_boss_battle_view');
  expect((await clientState()).world[0]).toBeGreaterThan(2 * first);
  await player.savePicture('boss-world-done');
});
