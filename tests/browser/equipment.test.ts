import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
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
import { GAME, GameHost, PATIENCE } from './GameHost';
import { once, onceMore, stepwise } from './once';
import type { Player } from './Player';

/** What the game's own page offers besides. */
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
const PLAIN = [1, 1];

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

beforeEach(async () => {
  // Somebody new, with a grown summoner and all that equipment takes.
  player = await host.join((newcomer) => {
    summonerOf(newcomer).level = 25;
    const items = MATERIALS.map((code) => [EntityType.EEntityTypeItem, code, 50_000] as const);
    give(newcomer, [...items, [EntityType.EEntityTypeMoney, GOLD, 5_000_000]]);
  });
  await player.run(() => game.UIMgr.Ins.open('HeroEquipMainView', 1));
});
afterEach(() => player.leave());

/** What the first of the team wears and is worth, and what equipment takes, as the client's stores know it. */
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

/** Both sides tell the same. */
async function agree(): Promise<Awaited<ReturnType<typeof state>>> {
  const seen = await state();
  const [hero] = heroesOf(host.served).heroes.filter(({ pos }) => pos === 1);
  const count = (type: EntityType, code: number) => entityKinds[type]?.count?.(host.served, code);
  expect(seen).toMatchObject({
    pieces: piecesOf(host.served, hero.uuid).map(({ level, section }) => [level, section]),
    stock: MATERIALS.map((code) => count(EntityType.EEntityTypeItem, code)),
    strength: host.served.role.fightCap,
    heroes: host.served.role.fightCap,
  });
  return seen;
}

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

/** Taps something until the pieces are as wanted. */
const raise = (path: string, pieces: number[][]) =>
  stepwise(
    () => player.tap(path),
    async () => (await state()).pieces,
    pieces,
  );

it('a piece is strengthened and advanced, then all of them; the team gains what was promised, and a reset returns all', async () => {
  const before = await agree();
  expect(before.pieces).toEqual([PLAIN, PLAIN, PLAIN, PLAIN]);
  const shown = async () => Number((await player.find('heroEquipMainView/attrValue')).text.slice(1));
  const first = await shown();
  await raise('heroEquipMainView/operateBtn', [[20, 1], PLAIN, PLAIN, PLAIN]);
  const sharper = await agree();
  // The suit adds a little to what the piece shows.
  const promised = (await shown()) - first;
  expect(promised).toBeGreaterThan(40);
  for (const value of ['attack', 'strength'] as const) {
    expect(sharper[value] - before[value], value).toBeGreaterThanOrEqual(promised - 1);
    expect(sharper[value] - before[value], value).toBeLessThan(promised * 1.1);
  }

  await player.tap('heroEquipMainView/operateBtn');
  await player.find('heroEquipUpSectionPanel/confirmBtn');
  await player.keep('equipment-advance');
  await raise('heroEquipUpSectionPanel/confirmBtn', [[21, 2], PLAIN, PLAIN, PLAIN]);
  await expect.poll(() => isOpen('HeroEquipUpSectionPanel')).toBe(false);
  await agree();

  await raise('heroEquipMainView/oneKeyUpBtn', [
    [25, 2],
    [20, 1],
    [20, 1],
    [20, 1],
  ]);
  await player.keep('equipment-raised');
  const strongest = await agree();
  expect(strongest.strength).toBeGreaterThan(sharper.strength);

  await player.run((home) => game.CommonModule.Ins.switchMainState(home, true), Feature.Risk);
  await expect
    .poll(async () => (await player.see('hangupView/lb_fightcap'))?.text ?? '')
    .toContain(`${strongest.strength}`);

  // From the trainer, too.
  await player.run(() => {
    const [hero] = game.HeroModule.Ins.teamHeroes;
    game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 1 });
  });
  await player.find('heroTrainPanel/oneKeyRebornBtn');
  // A tap on a piece tells of it, and then the button is there for this one.
  await once(
    () => player.tap('heroTrainPanel/equipItem1'),
    () => isOpen('HeroEquipDetailView'),
  );
  await player.keep('equipment-detail');
  await player.dismiss('HeroEquipDetailView', 360, 30);
  await player.find('heroTrainPanel/upLevelBtn');
  await player.keep('equipment-page');
  // Beside the pieces.
  await player.tapAt(360, 1040);
  // A reset asks first.
  for (const answer of ['btn_cancle', 'btn_confirm']) {
    expect((await state()).pieces).toEqual(strongest.pieces);
    await once(
      () => player.tap('heroTrainPanel/oneKeyRebornBtn'),
      () => isOpen('CommonTipsDialog'),
    );
    await player.keep('equipment-reset');
    await player.tap(`commonTipsDialog/${answer}`);
    await expect.poll(() => isOpen('CommonTipsDialog')).toBe(false);
  }
  await expect.poll(async () => (await state()).pieces).toEqual([PLAIN, PLAIN, PLAIN, PLAIN]);
  await player.takeReward();
  expect((await state()).stock).toEqual(before.stock);
  const after = await agree();
  expect(after.strength).toBe(before.strength);
  expect(after.gold).toBeGreaterThanOrEqual(before.gold);
});

it('a refused or lost request costs nothing, and the next tap works', async () => {
  const tap = () => player.tap('heroEquipMainView/operateBtn');
  for (const fault of ['refuse', 'close'] as const) {
    const before = await agree();
    const [[level]] = before.pieces;
    await onceMore(host, player, fault, tap, async () => (await state()).pieces[0][0] > level);
    const after = await agree();
    expect(after.stock[0]).toBeLessThan(before.stock[0]);
  }
  // Whoever comes again is told by the server.
  const last = await state();
  await player.page.reload();
  await player.page.waitForSelector('html[data-ready]', { state: 'attached' });
  await player.find(GAME, PATIENCE);
  expect((await agree()).pieces).toEqual(last.pieces);
});
