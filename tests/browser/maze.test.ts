import { beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { MineClearanceModule } from '#module/MineClearance/MineClearanceModule';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { isA } from '#rules/maze/layer';
import type { Clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { type Amount, entityKinds } from '#server/game/entities';
import { isMazeOpen, layerOf, runInfo, runOf } from '#server/game/maze/run';
import { agree } from './agree';
import { GameHost, PACE, TIMEOUT } from './GameHost';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  BattleMgr: typeof BattleMgr;
  MineClearanceModule: typeof MineClearanceModule;
  WalletModule: typeof WalletModule;
  clock: Clock;
  pace: number;
}
declare const game: Stores;

const DIAMONDS = Currency.EPropertyTypeDiamond;
const GRID = 'MineClearanceView';

const host = new GameHost({ rich: true });
let player: Player;

beforeAll(async () => {
  player = await host.join();
  await host.skipDaysUntil(player, () => isMazeOpen(host.serverPlayer));
  await player.page.waitForFunction(() => game.MineClearanceModule.Ins.checkRed());
});

/** The run through the maze, and the diamonds, as the client's stores hold them. */
const clientState = () =>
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

/** The same values, as the server holds them. */
const serverState = () => {
  const { info, mapInfo, heroList } = runInfo(host.serverPlayer);
  return {
    run: { status: info.status, curLayer: info.curLayer },
    cells: Object.values(mapInfo).map(({ eventId = 0, isTurn = false, num = 0 }) => [eventId, isTurn, num]),
    heroes: heroList.map(({ hero, isAlive, bloodvolume }) => [hero.pos, hero.uuid, isAlive, bloodvolume]),
    diamonds: entityKinds[EntityType.EEntityTypeMoney]?.count?.(host.serverPlayer, DIAMONDS),
  };
};

/** Waits until client and server hold the same data. */
const expectSync = () => agree(clientState, serverState);
/** Numbers of all cells of a kind, from 1. */
const cellsOf = (kind: MazeGrid) =>
  runOf(host.serverPlayer).cells.flatMap((cell, place) => (isA(kind, cell) ? [place + 1] : []));

/** Number of the cell with the chest that holds diamonds. */
function chestOfDiamonds(): number {
  const run = runOf(host.serverPlayer);
  const holdsDiamonds = ([type, code]: Amount) => type === EntityType.EEntityTypeMoney && code === DIAMONDS;
  const [event] = readJson(layerOf(run)?.chests).find(([, things]) => things.some(holdsDiamonds)) ?? [];
  return run.cells.findIndex((cell) => cell.event === event) + 1;
}

async function tapCell(index: number): Promise<void> {
  const before = JSON.stringify(serverState().cells);
  await player.tap(`${GRID}/mineItem${index}`);
  await expect.poll(() => JSON.stringify(serverState().cells), { timeout: TIMEOUT }).not.toBe(before);
  await expectSync();
}

/**
 * Opens the boss's cell, and closes the warning of the boss by a tap. The page's time stands still until then, as the warning
 * would end by itself after two seconds.
 */
async function findBoss(boss: number): Promise<void> {
  // While time stands still, a screen that is closing would cover the cell for good.
  await player.reach(`${GRID}/mineItem${boss}`);
  await player.setPace(0);
  await tapCell(boss);
  // Lets the warning appear, for the picture.
  await player.run(() => {
    game.pace = 1;
    return new Promise<void>((done) => {
      game.clock.after(0.7, () => {
        game.pace = 0;
        done();
      });
    });
  });
  await player.savePicture('maze-warning');
  await player.tap(`${GRID}/warning`);
  expect((await player.see(`${GRID}/warning`))?.shown).toBe(false);
  await player.setPace(PACE);
}

it('the maze leads from the choice of the team, through the loss and revival of a hero, to the next layer', async () => {
  await player.tap('mainView/menu10820');
  await player.drag('commonEntranceView/window', 0, -700);
  await expect.poll(() => player.isStill('commonEntranceView/entrances'), { timeout: TIMEOUT }).toBe(true);
  await player.savePicture('maze-card');
  await player.tap('"深渊迷宫"');
  await player.find('mine_preView/challenge_btn');
  await player.savePicture('maze-entry');
  await player.tap('mine_preView/challenge_btn');
  await player.find('mineFormationView/btn_go');
  await player.savePicture('maze-team');
  await player.tap('mineFormationView/btn_go');
  // The player enters the maze although the answer gets lost.
  await player.find('tipsView/yesBtn');
  await host.actWithFault(player, 'drop', () => player.tap('tipsView/yesBtn'));
  await player.find(`${GRID}/mineItem1`, TIMEOUT);
  await player.waitForAnswers();
  await expectSync();
  await player.savePicture('maze-grid');

  // Four mines kill any hero.
  const first = runOf(host.serverPlayer).heroes.find(({ hero }) => hero.pos === 2)!;
  await player.drag(`${GRID}/gameHeroItem2`, -128, 0);
  await expect.poll(() => first.hero.pos, { timeout: TIMEOUT }).toBe(1);
  await expectSync();
  for (const mine of cellsOf(MazeGrid.Mine).slice(0, 4)) await tapCell(mine);
  expect(first.isAlive).toBe(false);
  await player.page.waitForTimeout(1000);
  await player.savePicture('maze-fallen');
  const { diamonds } = await clientState();
  await player.tap(`${GRID}/gameHeroItem1`);
  await player.find('riseView/btn_rise');
  await player.savePicture('maze-revive');
  await player.tap('riseView/btn_rise');
  await expect.poll(() => first.isAlive, { timeout: TIMEOUT }).toBe(true);
  await expectSync();
  expect((await clientState()).diamonds).toBe(diamonds - 50);
  // A tap right after the revival counts as the second half of a double tap.
  await player.page.waitForTimeout(500);

  const [boss] = cellsOf(MazeGrid.Boss);
  if (!runOf(host.serverPlayer).cells[boss - 1].isOpen) await findBoss(boss);
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.page.waitForFunction(() => game.BattleMgr.Ins.isInBattle());
  await player.page.waitForTimeout(3000);
  await player.savePicture('maze-boss');
  await player.find('battle_result_view/btn_replay', 3 * TIMEOUT);
  await player.page.waitForTimeout(1500);
  await player.savePicture('maze-result');
  await player.tap('battle_result_view/lb_close');
  await player.find(`${GRID}/mineItem${boss}`, TIMEOUT);
  await expectSync();
  await player.savePicture('maze-door');

  const held = (await clientState()).diamonds;
  await player.tap(`${GRID}/mineItem${chestOfDiamonds()}`);
  await player.find('commonRewardView/lb_close', TIMEOUT);
  await player.waitUntilStill();
  await player.savePicture('maze-chest');
  // The client adds the diamonds when the player closes the screen that shows them.
  await player.takeReward();
  await expectSync();
  expect((await clientState()).diamonds).toBeGreaterThan(held);
  // Leaving two chests behind has to be confirmed.
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.find('commonTipsDialog/btn_confirm');
  await player.waitUntilStill();
  await player.savePicture('maze-left');
  expect((await clientState()).run.curLayer).toBe(1);
  await player.tap('commonTipsDialog/btn_confirm');
  await expect.poll(async () => (await clientState()).run.curLayer, { timeout: TIMEOUT }).toBe(2);
  await expectSync();
  await player.savePicture('maze-next');

  // The player leaves the next boss's fight before the server's reply arrives.
  const [next] = cellsOf(MazeGrid.Boss);
  if (!runOf(host.serverPlayer).cells[next - 1].isOpen) await findBoss(next);
  const fight = () => host.actWithFault(player, 'delay', () => player.tap(`${GRID}/mineItem${next}`));
  await player.tapInTime('battle_shell_view/btn_exit', fight, TIMEOUT);
  await expectSync();
  await expect
    .poll(async () => (await player.see(`${GRID}/mineItem${next}/bossTag`))?.shown, { timeout: TIMEOUT })
    .toBe(false);

  await player.tap(`${GRID}/btn_close`);
  await player.find('commonEntranceView/window');
});
