import { afterAll, beforeAll, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { MineClearanceModule } from '#module/MineClearance/MineClearanceModule';
import { AbyssMazeGridType_AbyssMaze_Enum as Kind } from '#proxy/proto/AbyssMazeProto';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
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
  player = await host.join(({ world, ...newcomer }) => {
    while (!isMazeOpen({ ...newcomer, world } as never)) world.skipDay();
  });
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
const places = (kind: Kind) =>
  runOf(host.served).cells.flatMap((cell, place) => (isA(kind, cell) ? [place + 1] : []));

async function tapCell(index: number): Promise<void> {
  const before = JSON.stringify(told().cells);
  await player.tap(`${GRID}/mineItem${index}`);
  await expect.poll(() => JSON.stringify(told().cells), { timeout: PATIENCE }).not.toBe(before);
  await agree();
}


it('x', async () => {
  const open = async (change: (run: ReturnType<typeof runOf>) => void) => {
    change(runOf(host.served));
    await player.reload();
    await player.find('hangupView/playerName', PATIENCE);
    await player.page.waitForTimeout(3000);
    change(runOf(host.served));
    await player.run(() => { game.UIMgr.Ins.closeByLayerType(0); game.MineClearanceModule.Ins.open(); });
    await player.page.waitForTimeout(1500);
  };
  await player.page.waitForTimeout(6000);
  await player.run(() => game.MineClearanceModule.Ins.open());
  await player.find('mine_preView/challenge_btn');
  await player.tap('mine_preView/challenge_btn');
  await player.tap('mineFormationView/btn_go');
  await player.tap('tipsView/yesBtn');
  await player.find(`${GRID}/mineItem1`, PATIENCE);
  const run = runOf(host.served);
  const [boss] = places(Kind.Boss);
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.page.waitForTimeout(2600);
  for (const m of run.heroes) { m.bloodvolume = Math.round(m.bloodvolume * 0.002); m.hero.attr = Object.fromEntries(Object.entries(m.hero.attr!).map(([k, v]) => [k, k === '1' ? Math.round(Number(v) * 0.3) : v])); }
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.page.waitForFunction(() => game.BattleMgr.Ins.isInBattle());
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/btn_replay', 3 * PATIENCE);
  await player.page.waitForTimeout(1500);
  await player.keep('tmp-lost');
  await player.page.mouse.click(360, 1200);
  await player.page.waitForTimeout(1500);
  await player.keep('tmp-lost-grid');
  await player.tap(`${GRID}/mineItem${boss}`);
  await player.page.waitForTimeout(500);
  await player.keep('tmp-lost-toast');
  console.log(player.errors);
  await open((run) => { run.status = 2; run.layer = 14; for (const cell of run.cells) { cell.isOpen = true; if (isA(Kind.TreasureChest, cell)) cell.event = 0; if (isA(Kind.Boss, cell)) cell.event = 2; } });
  await player.keep('tmp-end');
});
