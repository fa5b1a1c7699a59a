import { isDeepStrictEqual } from 'node:util';
import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BagModule } from '#module/bag/BagModule';
import type { HeroModule } from '#module/hero/HeroModule';
import type { MagicalModule } from '#module/magical/MagicalModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { allMagicals, artifacts } from '#server/game/gear/magicals';
import { handBookInfo } from '#server/game/heroes/handBook';
import { agree } from './agree';
import { GameHost, TIMEOUT } from './GameHost';
import { once, repeatUntil, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BagModule: typeof BagModule;
  HeroModule: typeof HeroModule;
  MagicalModule: typeof MagicalModule;
  PlayerModule: typeof PlayerModule;
}
declare const game: Stores;

/** An artifact that raises attack and life, and the materials for its levels and its stars. */
const [TRIDENT, DUST, STONE] = [110_000_004, 110_000_101, 110_000_201];
/** Item that engraves a line for the defence. */
const ENGRAVING = 30_000_903;
const DEFENCE = 3;
/** Attribute and level of each of the artifact's four lines. */
const NEW_LINES = [
  [1, 0],
  [2, 0],
  [0, 0],
  [0, 0],
];

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  // A new player who has unlocked artifacts, with one of them and materials for it.
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 82, record: 81, claimed: 81 });
    give(newcomer, [
      [EntityType.EEntityTypeMagical, TRIDENT, 1],
      [EntityType.EEntityTypeMagical, DUST, 10],
      [EntityType.EEntityTypeMagical, STONE, 4],
      [EntityType.EEntityTypeItem, ENGRAVING, 2],
    ]);
    const [trident] = artifacts.listOf(newcomer);
    const lines = NEW_LINES.map(([id, level]) => ({ id, level }));
    Object.assign(trident, { lines, born: NEW_LINES.map(([id]) => id) });
  });
});

/** The player's artifacts, and the attributes of the first hero, as the client's stores hold them. */
const state = () =>
  player.run((item) => {
    const team = game.HeroModule.Ins.teamHeroes;
    const artifacts = [...game.MagicalModule.Ins.uuid2MagicalMap.values()];
    const attribute = (type: number) => Number(team[0].attr.getValue(type));
    return {
      magicals: artifacts
        .map(({ code, num, level = 0, exp = 0, starLevel = 0, heroUuid, entry }) => ({
          code: Number(code),
          num,
          level,
          exp: Number(exp),
          starLevel,
          isWorn: Boolean(heroUuid),
          lines: [...entry].map(([, line]) => [Number(line.id ?? 0), line.level ?? 0]),
        }))
        .sort((a, b) => a.code - b.code),
      engravings: game.BagModule.Ins.getItemNumByID(item),
      attack: attribute(1),
      defence: attribute(3),
      heroes: team.reduce((sum, { fightCap }) => sum + Number(fightCap), 0),
      strength: game.PlayerModule.Ins.playerInfo?.fightCap ?? 0,
    };
  }, ENGRAVING);

/** Waits until client and server hold the same data, and returns them. */
const expectSync = () =>
  agree(state, () => {
    const magicals = allMagicals(host.serverPlayer).map(
      ({ code, num, level = 0, exp = 0, starLevel = 0, heroUuid, entry }) => ({
        code,
        num,
        level,
        exp,
        starLevel,
        isWorn: Boolean(heroUuid),
        lines: Object.values(entry ?? {}).map((line) => [line?.id, line?.level]),
      }),
    );
    return expect.objectContaining({
      magicals: magicals.sort((a, b) => Number(a.code) - Number(b.code)),
      engravings: entityKinds[EntityType.EEntityTypeItem]?.count?.(host.serverPlayer, ENGRAVING) ?? 0,
      heroes: host.serverPlayer.role.fightCap,
      strength: host.serverPlayer.role.fightCap,
    });
  });

const trident = async () => (await state()).magicals[0];

/** Returns a function that checks whether the artifact has these values. */
const hasValues = (wanted: object) => async () => {
  const now = await trident();
  return Object.entries(wanted).every(([key, value]) => isDeepStrictEqual(now[key as 'level'], value));
};

const openTrainer = (viewType: number) =>
  player.run((type) => {
    const [magicalInfo] = [...game.MagicalModule.Ins.uuid2MagicalMap.values()];
    game.UIMgr.Ins.open('MagicalTrainPanel', 0, { magicalInfo, viewType: type });
  }, viewType);

async function putOn(): Promise<void> {
  await player.tap('heroTrainPanel/emptyMagicalItem');
  await player.tap('magicalSelectView/selectBtn');
}

/** Raises the artifact's level. After a failed request, the materials are still selected. */
async function feed(): Promise<void> {
  const chosen = await player.see('magicalTrainView/upLevelTxt');
  if (!chosen?.text) await player.tap('magicalTrainView/autoSelectBtn');
  await player.tap('magicalTrainView/upLevelBtn');
}

async function raiseLine(): Promise<void> {
  await player.tap('magicalTrainView/selectMaigcalItem');
  await player.tap('magicalUpStarItemSelectView/selectBtn');
  await player.tap('magicalUpStarItemSelectView/confirmBtn');
  await player.tap('magicalTrainView/upStarBtn');
}

async function engrave(): Promise<void> {
  await player.tap('magicalTrainView/engraveBtn');
  await player.tap('"确定"');
}

it('an artifact gains levels, stars and an engraving; its hero gains what it promises, and a reset returns the materials', async () => {
  await expect.poll(async () => (await state()).magicals).toHaveLength(3);
  const bare = await expectSync();
  await player.run(() => {
    const [hero] = game.HeroModule.Ins.teamHeroes;
    game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 1 });
  });
  await once(putOn, hasValues({ isWorn: true }));
  await player.savePicture('magical-worn');
  const worn = await expectSync();
  // The first level adds 2%, and a line 3%.
  expect(worn.attack / bare.attack).toBeCloseTo(1.05, 2);
  expect(worn.strength).toBeGreaterThan(bare.strength);

  await player.tap('heroTrainPanel/magicalItem');
  await player.tap('magicalDetailView/upBtn');
  await player.tap('magicalTrainView/autoSelectBtn');
  await player.page.waitForTimeout(300);
  await player.savePicture('magical-feed');
  await once(feed, hasValues({ level: 2, exp: 0 }));
  const fed = await expectSync();
  expect(fed.magicals[1]).toMatchObject({ code: DUST, num: 8 });
  expect(fed.attack / bare.attack).toBeCloseTo(1.07, 2);

  await openTrainer(1);
  const starred = [
    [1, 1],
    [2, 1],
    [0, 1],
    [0, 1],
  ];
  await player.find('magicalTrainView/upStarBtn');
  await player.savePicture('magical-star');
  // Each tap raises one line, and uses up one stone.
  await repeatUntil(raiseLine, async () => (await trident()).lines, starred);
  expect((await trident()).starLevel).toBe(1);
  await player.find('magicalTrainView/upStarBtn');
  const risen = await expectSync();
  expect(risen.magicals).toHaveLength(2);
  // Two of the lines add 2% each, and the line that the artifact had adds half as much again.
  expect(risen.attack / bare.attack).toBeCloseTo(1.125, 2);

  await openTrainer(2);
  await player.find('magicalTrainView/engraveBtn');
  await player.savePicture('magical-engrave');
  const engraved = starred.map((line, i) => (i === 2 ? [DEFENCE, 1] : line));
  await once(engrave, hasValues({ lines: engraved }));
  const better = await expectSync();
  expect(better.engravings).toBe(1);
  expect(better.defence / risen.defence).toBeCloseTo((1 + 0.02 + 0.06) / 1.02, 2);

  await player.tap('magicalTrainView/rebornBtn');
  await player.tap('magicalRebornView/confirmBtn');
  await player.takeReward();
  await expect.poll(async () => (await state()).magicals).toEqual(worn.magicals);
  expect((await expectSync()).strength).toBe(worn.strength);
});

it('a refused or lost request costs nothing, and the next tap works', async () => {
  await expect.poll(async () => (await state()).magicals).toHaveLength(3);
  for (const [fault, page, wanted, act] of [
    ['refuse', 0, { level: 2 }, feed],
    ['drop', 1, { lines: [[1, 1], ...NEW_LINES.slice(1)] }, raiseLine],
    ['refuse', 2, { lines: [[1, 1], NEW_LINES[1], [DEFENCE, 0], NEW_LINES[3]] }, engrave],
  ] as const) {
    await openTrainer(page);
    await player.find(`magicalTrainView/${['upLevelBtn', 'upStarBtn', 'engraveBtn'][page]}`);
    await retryAfterFault(host, player, fault, act, hasValues(wanted));
    await expectSync();
  }
});

it('the handbook gives points for an artifact once', async () => {
  await expect.poll(async () => (await state()).magicals).toHaveLength(3);
  const book = () =>
    player.run((code) => {
      const [next] = game.MagicalModule.Ins.checkMagicHasCanReceive(code);
      return { next, score: game.HeroModule.Ins.getCommonInfo()?.starExp ?? 0 };
    }, TRIDENT);
  const { score } = await book();
  await player.run(() => game.UIMgr.Ins.open('HandBookMainView', 0));
  await player.find('handBookMainView/btnGet');
  await player.tap('"神器"');
  // Its button is below its name.
  const { x, y, width } = await player.find('"海王三叉戟"');
  await player.tapIn('handBookMainView', () => [x + width / 2, y + 70]);
  await expect.poll(async () => (await book()).next, { timeout: TIMEOUT }).toBeGreaterThan(0);
  // The table's points for a red artifact.
  await expect.poll(async () => (await book()).score).toBe(score + 4);
  await player.savePicture('magical-handbook');
  expect(handBookInfo(host.serverPlayer).starExp).toBe(score + 4);
});
