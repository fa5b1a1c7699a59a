import { it } from 'vitest';
import { UILayerType } from '#framework/view/UIEnums';
import { adventureOf } from '#server/game/adventure/state';
import { contestant } from '#server/game/arena/season';
import { letIn } from '#server/game/arena/war';
import { give } from '#server/game/entities';
import type { Player as ServerPlayer } from '#server/game/Player';
import { diamonds } from '#tables/game/codes';
import { giveTeam } from '#tests/unit/server/giveTeam';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

declare const game: {
  UIMgr: { Ins: { open(name: string, layer: number, data?: unknown): void } };
};

const host = new GameHost();

/** For `host.join`: enters both arenas, with a team that always wins. */
const withStrongTeam = (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 151, record: 150, claimed: 150 });
  giveTeam(newcomer, 235);
  give(newcomer, [diamonds(1000)]);
  contestant(newcomer);
  letIn(newcomer);
};

const open = (player: Player, subViewType = 0) =>
  player.run(([layer, page]) => game.UIMgr.Ins.open('SeasonArenaMainView', layer, { subViewType: page }), [
    UILayerType.FullScreen,
    subViewType,
  ] as const);

/** Challenges the first opponent on the list. */
async function challenge(player: Player, page: string): Promise<void> {
  await player.find(`${page}/playerName`, TIMEOUT);
  await player.tapIn(page, () => [580, 506]);
}

/** Challenges an opponent, starts the fight from the preview of their team, and skips to the result. */
async function watch(player: Player, page: string): Promise<void> {
  await challenge(player, page);
  const begin = () => player.tap('commonStageInfoView/challengeBtn', TIMEOUT);
  await player.tapInTime('battle_view/btn_skip', begin, TIMEOUT);
  await player.closeResult();
}

it('a player uses up all fights in both arenas, buys another one, and skips the battles', async () => {
  const player = await host.join(withStrongTeam);
  const pages = [
    { page: 'local_season_arena_sub_view', name: 'arena-season' },
    { page: 'serverArenaSubView', name: 'arena-war' },
  ];
  for (const [i, { page, name }] of pages.entries()) {
    await open(player, i);
    await watch(player, page);
    await player.tap(`${page}/skipGroup`, TIMEOUT);
    for (let left = 4; left > 0; left--) {
      await challenge(player, page);
      await player.waitForText('积分：+', TIMEOUT);
      if (left === 4) {
        await player.waitUntilStill();
        await player.savePicture(`${name}-result`);
      }
      await player.closeResult();
    }
    await challenge(player, page);
    await player.tap('commonBuyTimesPanel/costBtn', TIMEOUT);
    // The season's arena sells tickets, the other one fights.
    if (i === 0) await player.takeReward();
    else await player.waitForAnswers();
    await challenge(player, page);
    await player.closeResult();
    await player.tap(`${page}/recordBtn`, TIMEOUT);
    await player.waitForText('战斗记录', TIMEOUT);
    await player.savePicture(`${name}-records`);
    await player.tapAt(668, 108);
  }
});

it('two players fight each other, and both see the record', async () => {
  const anna = await host.join(withStrongTeam);
  const { name: annasName } = host.serverPlayer.role;
  const bella = await host.join(withStrongTeam);
  const { name } = host.serverPlayer.role;
  await open(anna);
  await anna.tap('local_season_arena_sub_view/skipGroup', TIMEOUT);
  await anna.tap('local_season_arena_sub_view/refreshBtn', TIMEOUT);
  await anna.waitForText(name, TIMEOUT);
  await anna.tapIn('local_season_arena_sub_view', async () => {
    const row = (await anna.texts()).find(({ text }) => text === name);
    return [580, (row?.y ?? 0) + 36];
  });
  await anna.closeResult();
  for (const [player, other] of [
    [anna, name],
    [bella, annasName],
  ] as const) {
    await player.run((layer) => game.UIMgr.Ins.open('SeasonArenaBattleRecordView', layer), UILayerType.View);
    await player.waitForText(other, TIMEOUT);
  }
  await bella.savePicture('arena-defended');
});
