import { afterAll, beforeAll, expect, it } from 'vitest';
import { UILayerType } from '#framework/view/UIEnums';
import { adventureOf } from '#server/game/adventure/state';
import { contestant } from '#server/game/arena/season';
import { letIn } from '#server/game/arena/war';
import { give } from '#server/game/entities';
import type { Player as ServerPlayer } from '#server/game/Player';
import { diamonds } from '#tables/game/codes';
import { lead } from '#tests/unit/server/lead';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: {
  UIMgr: { Ins: { open(name: string, layer: number, data?: unknown): void } };
};

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const RESULT = 'battle_result_view';

/** Far above whom they meet, so that everybody knows how it ends. */
const fights = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 151, record: 150, claimed: 150 });
  lead(newcomer, 235);
  give(newcomer, [diamonds(1000)]);
  contestant(newcomer);
  letIn(newcomer);
};

const open = (player: Player, subViewType = 0) =>
  player.run(([layer, page]) => game.UIMgr.Ins.open('SeasonArenaMainView', layer, { subViewType: page }), [
    UILayerType.FullScreen,
    subViewType,
  ] as const);

const closeResult = async (player: Player) => {
  await player.find(`${RESULT}/closeTips`, PATIENCE);
  await player.tap(`${RESULT}/verdict`, PATIENCE);
  await expect
    .poll(async () => (await player.see(RESULT))?.shown ?? false, { timeout: PATIENCE })
    .toBe(false);
};

/** The first of those who can be challenged. */
async function challenge(player: Player, page: string): Promise<void> {
  await player.find(`${page}/playerName`, PATIENCE);
  await player.tapIn(page, () => [580, 506]);
}

/** Looks at the other team, fights, and skips to the result. */
async function watch(player: Player, page: string): Promise<void> {
  await challenge(player, page);
  await player.tap('commonStageInfoView/challengeBtn', PATIENCE);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await closeResult(player);
}

it('a player fights in both arenas until nothing is left, buys more, and skips to the results', async () => {
  const player = await host.join(fights);
  const pages = [
    { page: 'local_season_arena_sub_view', name: 'arena-season' },
    { page: 'serverArenaSubView', name: 'arena-war' },
  ];
  for (const [i, { page, name }] of pages.entries()) {
    await open(player, i);
    await watch(player, page);
    await player.tap(`${page}/skipGroup`, PATIENCE);
    for (let left = 4; left > 0; left--) {
      await challenge(player, page);
      await player.read('积分：+', PATIENCE);
      if (left === 4) {
        await player.rest();
        await player.keep(`${name}-result`);
      }
      await closeResult(player);
    }
    await challenge(player, page);
    await player.tap('commonBuyTimesPanel/costBtn', PATIENCE);
    await player.page.waitForTimeout(500);
    if ((await player.see('commonRewardView'))?.shown) await player.tapAt(360, 1200);
    await challenge(player, page);
    await closeResult(player);
    await player.tap(`${page}/recordBtn`, PATIENCE);
    await player.read('战斗记录', PATIENCE);
    await player.keep(`${name}-records`);
    await player.tapAt(668, 108);
  }
  await player.leave();
});

it('two players fight each other, and both see the record', async () => {
  const anna = await host.join(fights);
  const { name: annasName } = host.served.role;
  const bella = await host.join(fights);
  const { name } = host.served.role;
  await open(anna);
  await anna.tap('local_season_arena_sub_view/skipGroup', PATIENCE);
  await anna.tap('local_season_arena_sub_view/refreshBtn', PATIENCE);
  await anna.read(name, PATIENCE);
  const row = (await anna.texts()).find(({ text }) => text === name);
  await anna.tapIn('local_season_arena_sub_view', () => [580, (row?.y ?? 0) + 36]);
  await closeResult(anna);
  for (const [player, other] of [
    [anna, name],
    [bella, annasName],
  ] as const) {
    await player.run((layer) => game.UIMgr.Ins.open('SeasonArenaBattleRecordView', layer), UILayerType.View);
    await player.read(other, PATIENCE);
  }
  await bella.keep('arena-defended');
  await anna.leave();
  await bella.leave();
});
