import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { CommonModule } from '#module/common/CommonModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { entityKinds, give } from '#server/game/entities';
import { piecesOf } from '#server/game/gear/pieces';
import { heroesOf, summonerOf } from '#server/game/heroes/state';
import { agree } from './agree';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import { once, repeatUntil, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  CommonModule: typeof CommonModule;
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  HeroEquipModule: typeof HeroEquipModule;
  PlayerModule: typeof PlayerModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const GOLD = 2;
/** Iron, leather, rivets and thread. */
const MATERIALS = [30000003, 30000004, 30000029, 30000042];
/** Level and section of a new piece. */
const NEW_PIECE = [1, 1];

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  // A new player with an advanced summoner and the materials for equipment.
  player = await host.join((newcomer) => {
    summonerOf(newcomer).level = 25;
    const items = MATERIALS.map((code) => [EntityType.EEntityTypeItem, code, 50_000] as const);
    give(newcomer, [...items, [EntityType.EEntityTypeMoney, GOLD, 5_000_000]]);
  });
  await player.run(() => game.UIMgr.Ins.open('HeroEquipMainView', 1));
});

/** Equipment and attack of the first hero, the team's strength, and the materials, as the client's stores hold them. */
const state = () =>
  player.run((materials) => {
    const team = game.HeroModule.Ins.teamHeroes;
    const pieces = game.HeroEquipModule.Ins.getHeroEquips(team[0].uuid);
    return {
      pieces: pieces.map(({ level, sectionLevel }) => [level, sectionLevel]),
      stock: materials.map((code) => game.BagModule.Ins.getItemNumByID(code)),
      gold: game.WalletModule.Ins.getCurrency(2),
      attack: Number(team[0].attr.getValue(1)) / 100,
      strength: game.PlayerModule.Ins.playerInfo?.fightCap ?? 0,
      heroes: team.reduce((sum, { fightCap }) => sum + Number(fightCap), 0),
    };
  }, MATERIALS);

/** Waits until client and server hold the same data, and returns them. */
const expectSync = () =>
  agree(state, () => {
    const [hero] = heroesOf(host.serverPlayer).heroes.filter(({ pos }) => pos === 1);
    const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.serverPlayer, code);
    return expect.objectContaining({
      pieces: piecesOf(host.serverPlayer, hero.uuid).map(({ level, section }) => [level, section]),
      stock: MATERIALS.map((code) => count(EntityType.EEntityTypeItem, code)),
      strength: host.serverPlayer.role.fightCap,
      heroes: host.serverPlayer.role.fightCap,
    });
  });

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

/** Taps a button until the pieces have these levels and sections. */
const raise = (path: string, pieces: number[][]) =>
  repeatUntil(
    () => player.tap(path),
    async () => (await state()).pieces,
    pieces,
  );

it('equipment is upgraded piece by piece and all at once; the team gains what the screen promises, and a reset returns the materials', async () => {
  const before = await expectSync();
  expect(before.pieces).toEqual([NEW_PIECE, NEW_PIECE, NEW_PIECE, NEW_PIECE]);
  const shown = async () => Number((await player.find('heroEquipMainView/attrValue')).text.slice(1));
  const first = await shown();
  await raise('heroEquipMainView/operateBtn', [[20, 1], NEW_PIECE, NEW_PIECE, NEW_PIECE]);
  const sharper = await expectSync();
  // A bonus for the whole set comes on top of the piece's value.
  const promised = (await shown()) - first;
  expect(promised).toBeGreaterThan(40);
  for (const value of ['attack', 'strength'] as const) {
    expect(sharper[value] - before[value], value).toBeGreaterThanOrEqual(promised - 1);
    expect(sharper[value] - before[value], value).toBeLessThan(promised * 1.1);
  }

  await player.tap('heroEquipMainView/operateBtn');
  await player.find('heroEquipUpSectionPanel/confirmBtn');
  await player.savePicture('equipment-advance');
  await raise('heroEquipUpSectionPanel/confirmBtn', [[21, 2], NEW_PIECE, NEW_PIECE, NEW_PIECE]);
  await expect.poll(() => isOpen('HeroEquipUpSectionPanel')).toBe(false);
  await expectSync();

  await raise('heroEquipMainView/oneKeyUpBtn', Array(4).fill([25, 2]));
  await player.savePicture('equipment-raised');
  const strongest = await expectSync();
  expect(strongest.strength).toBeGreaterThan(sharper.strength);

  await player.run((home) => game.CommonModule.Ins.switchMainState(home, true), Feature.Risk);
  await expect
    .poll(async () => (await player.see('hangupView/lb_fightcap'))?.text ?? '')
    .toContain(`${strongest.strength}`);

  // The hero's training panel has the same buttons.
  await player.run(() => {
    const [hero] = game.HeroModule.Ins.teamHeroes;
    game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 1 });
  });
  await player.find('heroTrainPanel/oneKeyRebornBtn');
  // A tap on a piece opens its details and selects it for the button.
  await once(
    () => player.tap('heroTrainPanel/equipItem1'),
    () => isOpen('HeroEquipDetailView'),
  );
  await player.savePicture('equipment-detail');
  await player.dismiss('HeroEquipDetailView', 360, 30);
  await player.find('heroTrainPanel/upLevelBtn');
  await player.savePicture('equipment-page');
  // A tap beside the pieces ends the selection.
  await player.tapAt(360, 1040);
  await raise('heroTrainPanel/oneKeyRebornBtn', Array(4).fill(NEW_PIECE));
  await player.takeReward();
  expect((await state()).stock).toEqual(before.stock);
  const after = await expectSync();
  expect(after.strength).toBe(before.strength);
  expect(after.gold).toBeGreaterThanOrEqual(before.gold);
});

it('a refused or lost request costs nothing, and the next tap works', async () => {
  const tap = () => player.tap('heroEquipMainView/operateBtn');
  for (const fault of ['refuse', 'close'] as const) {
    const before = await expectSync();
    const [[level]] = before.pieces;
    await retryAfterFault(host, player, fault, tap, async () => (await state()).pieces[0][0] > level);
    const after = await expectSync();
    expect(after.stock[0]).toBeLessThan(before.stock[0]);
  }
  // After a reload, all data come from the server.
  const last = await state();
  await player.page.reload();
  await player.page.waitForSelector('html[data-ready]', { state: 'attached' });
  await player.find(GAME, TIMEOUT);
  expect((await expectSync()).pieces).toEqual(last.pieces);
});
