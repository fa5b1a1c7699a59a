import { isDeepStrictEqual } from 'node:util';
import { afterAll, beforeAll, expect, it } from 'vitest';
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
import { GameHost, PATIENCE } from './GameHost';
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
let host: GameHost;
let player: Player;
beforeAll(async () => {
  host = await GameHost.start(undefined, true);
  player = await host.join();
});
afterAll(() => host.close());

type Info = { info?: { hurt?: number; num?: number } };
type Ask = ((player: ServerPlayer, request: object) => unknown) | undefined;
const infoOf = async (ask: Ask) => ((await ask?.(host.served, {})) as Info | undefined)?.info;

/** The damage, the fights that are left, and what both have brought, as the client's stores know them. */
const seen = () =>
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

async function told(): Promise<Awaited<ReturnType<typeof seen>>> {
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.served, code) ?? 0;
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

/** Both sides tell the same. */
const agree = () =>
  expect.poll(async () => isDeepStrictEqual(await seen(), await told()), { timeout: PATIENCE }).toBe(true);

const open = (module: Feature) =>
  player.run(([layer, module]) => game.UIMgr.Ins.open('TrialBossMainView', layer, { module }), [
    UILayerType.FullScreen,
    module,
  ] as const);

async function fight(battle: string): Promise<void> {
  await player.tap(`${SCREEN}/btn_fight`, PATIENCE);
  await player.tap(`${battle}/btn_skip`, PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  await player.tap('battle_result_view/verdict', PATIENCE);
  await player.find(`${SCREEN}/btn_fight`, PATIENCE);
  await agree();
}

it("the field's boss counts the best fight, also when it is swept, and comes again at midnight", async () => {
  await open(Feature.TrialBoss);
  await agree();
  const before = await seen();
  await fight('trial_boss_battle_view');
  const [hurt, left] = (await seen()).field;
  expect([hurt > 0, left]).toEqual([true, 1]);

  // Whoever gets no answer has swept all the same.
  host.server.faults.plan('drop');
  await player.tap(`${SCREEN}/btn_sweep`, PATIENCE);
  await expect.poll(async () => (await seen()).field, { timeout: PATIENCE }).toEqual([hurt, 0]);
  await agree();
  const after = await seen();
  expect(after.money[0]).toBeGreaterThan(before.money[0]);
  await player.keep('boss-field-done');
  await player.tap(`${SCREEN}/btn_fight`);
  await player.read('今天的挑战次数已用完', PATIENCE);

  host.served.world.skipDay();
  await expect.poll(async () => (await seen()).field, { timeout: PATIENCE }).toEqual([0, 2]);
  await agree();
});

it("the world's boss counts all fights of the weekend, also those that were bought", async () => {
  await host.skipTo(player, () => weekdayOf(host.served.world.now) === SATURDAY);
  await expect.poll(() => player.run(() => game.ServerBossModule.Ins.phaseLeft)).toBeGreaterThan(86_400);
  await open(Feature.ServerBoss);
  await agree();
  await fight('server_boss_battle_view');
  const [first] = (await seen()).world;
  await player.tap(`${SCREEN}/btn_sweep`, PATIENCE);
  await player.takeReward();
  await agree();
  expect((await seen()).world).toEqual([2 * first, 0]);

  const [, diamonds] = (await seen()).money;
  await player.tap(`${SCREEN}/btn_fight`, PATIENCE);
  await player.tap('commonBuyTimesPanel/costBtn', PATIENCE);
  await expect.poll(async () => (await seen()).world[1], { timeout: PATIENCE }).toBe(1);
  await agree();
  expect((await seen()).money[1]).toBe(diamonds - 50);
  await fight('server_boss_battle_view');
  expect((await seen()).world[0]).toBeGreaterThan(2 * first);
  await player.keep('boss-world-done');
});
