import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { MineClearanceModule } from '#module/MineClearance/MineClearanceModule';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { isA } from '#rules/maze/layer';
import { entityKinds } from '#server/game/entities';
import { isMazeOpen, runInfo, runOf } from '#server/game/maze/run';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

/** What the game's own page offers besides. */
interface Stores {
  UIMgr: typeof UIMgr;
  BattleMgr: typeof BattleMgr;
  MineClearanceModule: typeof MineClearanceModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const DIAMONDS = Currency.EPropertyTypeDiamond;
const GRID = 'MineClearanceView';

let host: GameHost;
let player: Player;

beforeAll(async () => {
  host = await GameHost.start(undefined, true);
  player = await host.join();
  await host.skipTo(player, () => isMazeOpen(host.served));
  await player.page.waitForFunction(() => game.MineClearanceModule.Ins.checkRed());
});
afterAll(() => host.close());

/** The run and the diamonds, as the client's stores know them. */
const seen = () =>
  player.run((diamonds) => {
    const store = game.MineClearanceModule.Ins;
    const { status, curLayer } = store.getModuleData() ?? {};
    return {
      run: { status, curLayer },
      cells: [...store.getMapInfo()].map(([, { eventId, isTurn, num }]) => [eventId, isTurn, num]),
      heroes: [...store.getBattleHeroList()].map(([slot, member]) => {
        return [slot, member.hero?.uuid, member.isAlive, Number(member.bloodvolume)] as const;
      }),
      diamonds: game.WalletModule.Ins.getCurrency(diamonds),
    };
  }, DIAMONDS);

const told = () => {
  const { info, mapInfo, heroList } = runInfo(host.served);
  return {
    run: { status: info.status, curLayer: info.curLayer },
    cells: Object.values(mapInfo).map(({ eventId = 0, isTurn = false, num = 0 }) => [eventId, isTurn, num]),
    heroes: heroList.map(({ hero, isAlive, bloodvolume }) => [hero.pos, hero.uuid, isAlive, bloodvolume]),
    diamonds: entityKinds[EntityType.EEntityTypeMoney]?.count?.(host.served, DIAMONDS),
  };
};

const agree = () => expect.poll(seen, { timeout: PATIENCE }).toEqual(told());
const places = (kind: MazeGrid) =>
  runOf(host.served).cells.flatMap((cell, place) => (isA(kind, cell) ? [place + 1] : []));

async function tapCell(index: number): Promise<void> {
  const before = JSON.stringify(told().cells);
  await player.tap(`${GRID}/mineItem${index}`);
  await expect.poll(() => JSON.stringify(told().cells), { timeout: PATIENCE }).not.toBe(before);
  await agree();
}

it('leads from the choice of the team through a lost hero and his revival to the next layer', async () => {
  await player.tap('mainView/menu10820');
  await player.drag('commonEntranceView/window', 0, -700);
  await expect.poll(() => player.isStill('commonEntranceView/entrances'), { timeout: PATIENCE }).toBe(true);
  await player.keep('maze-card');
  await player.tap('"深渊迷宫"');
  await player.find('mine_preView/challenge_btn');
  await player.keep('maze-entry');
  await player.tap('mine_preView/challenge_btn');
  await player.find('mineFormationView/btn_go');
  await player.keep('maze-team');
  await player.tap('mineFormationView/btn_go');
  // Whoever gets no answer comes in all the same.
  host.server.faults.plan('drop');
  await player.tap('tipsView/yesBtn');
  await player.find(`${GRID}/mineItem1`, PATIENCE);
  await agree();
  await player.keep('maze-grid');

  // Four mines are more than anybody can take.
  const first = runOf(host.served).heroes.find(({ hero }) => hero.pos === 2)!;
  await player.drag(`${GRID}/gameHeroItem2`, -128, 0);
  await expect.poll(() => first.hero.pos, { timeout: PATIENCE }).toBe(1);
  await agree();
  for (const mine of places(MazeGrid.Mine).slice(0, 4)) await tapCell(mine);
  expect(first.isAlive).toBe(false);
  await player.page.waitForTimeout(1000);
  await player.keep('maze-fallen');
  const { diamonds } = await seen();
  await player.tap(`${GRID}/gameHeroItem1`);
  await player.find('riseView/btn_rise');
  await player.keep('maze-revive');
  await player.tap('riseView/btn_rise');
  await expect.poll(() => first.isAlive, { timeout: PATIENCE }).toBe(true);
  await agree();
  expect((await seen()).diamonds).toBe(diamonds - 50);

  const [boss] = places(MazeGrid.Boss);
  if (!runOf(host.served).cells[boss - 1].isOpen) {
    await tapCell(boss);
    await player.page.waitForTimeout(500);
    await player.keep('maze-warning');
    // Whoever is in a hurry taps.
    await player.tapAt(360, 640);
    await expect.poll(async () => (await player.see(`${GRID}/warning`))?.shown).toBe(false);
  }
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.page.waitForFunction(() => game.BattleMgr.Ins.isInBattle());
  await player.page.waitForTimeout(3000);
  await player.keep('maze-boss');
  await player.find('battle_result_view/btn_replay', 3 * PATIENCE);
  await player.page.waitForTimeout(1500);
  await player.keep('maze-result');
  await player.tap('battle_result_view/lb_close');
  await player.find(`${GRID}/mineItem${boss}`, PATIENCE);
  await agree();
  await player.keep('maze-door');

  const [chest] = places(MazeGrid.TreasureChest);
  await tapCell(chest);
  await player.page.waitForTimeout(1000);
  await player.keep('maze-chest');
  await player.run(() => game.UIMgr.Ins.close('CommonRewardView'));
  // Two chests stay behind: that has to be meant.
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.find('commonTipsDialog/btn_confirm');
  await player.rest();
  await player.keep('maze-left');
  expect((await seen()).run.curLayer).toBe(1);
  await player.tap('commonTipsDialog/btn_confirm');
  await expect.poll(async () => (await seen()).run.curLayer, { timeout: PATIENCE }).toBe(2);
  await agree();
  await player.keep('maze-next');

  await player.tap(`${GRID}/btn_close`);
  await player.find('commonEntranceView/window');
});
