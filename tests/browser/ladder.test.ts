import { expect, it } from 'vitest';
import { UILayerType } from '#framework/view/UIEnums';
import { placeAt } from '#rules/ladder/levels';
import { adventureOf } from '#server/game/adventure/state';
import { climber, ladderOf, standAt } from '#server/game/ladder/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { giveTeam } from '#tests/unit/server/giveTeam';
import { GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';

declare const game: {
  see(path: string): { shown: boolean } | undefined;
  UIMgr: { Ins: { open(name: string, layer: number): void; isOpen(name: string): boolean } };
};

const host = new GameHost();

/** For `host.join`: a new player with a strong team, at this level of the ladder. */
const atLevel = (level: number) => (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 111, record: 110, claimed: 110 });
  giveTeam(newcomer, 235);
  climber(newcomer);
  standAt(newcomer, placeAt(level));
};

/** Matches begin by themselves soon after an opponent was found, too soon for a picture in faster time. */
const REAL_TIME = { pace: 1 };

const open = (player: Player) =>
  player.run((layer) => game.UIMgr.Ins.open('QualifyingMainView', layer), UILayerType.FullScreen);

/** Plays a match from the ladder's screen, which begins by itself, and returns there after the result. */
async function fight(player: Player, picture?: string): Promise<void> {
  const begin = async () => {
    await player.tap('qualifyingMainView/btn_start', TIMEOUT);
    if (!picture) return;
    // Watched by the page itself: from outside, a busy machine may look only after the match has begun.
    const isFound = () => game.see('qualifyingMatchView/skipWords')?.shown;
    await player.page.waitForFunction(isFound, undefined, { timeout: TIMEOUT });
    await player.savePicture(picture);
  };
  await player.tapInTime('battle_view/btn_skip', begin, TIMEOUT);
  await player.find('battle_result_view/closeTips', TIMEOUT);
  if (picture) {
    await player.waitUntilStill();
    await player.savePicture(`${picture}-result`);
  }
  await player.closeResult();
}

it('a player gains a star, moves up a league, loses a star, claims earnings, and likes a top player', async () => {
  const player = await host.join(atLevel(14), REAL_TIME);
  await open(player);
  await player.waitForText('黄金 4星', TIMEOUT);
  await fight(player, 'ladder-match');
  await player.waitForText('黄金 5星', TIMEOUT);
  await player.waitForText('2局1胜可晋级', TIMEOUT);
  await player.savePicture('ladder-trials');

  await fight(player);
  await player.waitForText('晋 级', TIMEOUT);
  await player.waitUntilStill();
  await player.savePicture('ladder-rise');
  await player.dismiss('QualifyingLevelUpdateView', 360, 1000);
  await player.waitForText('再胜 4 场', TIMEOUT);

  giveTeam(host.serverPlayer, 1);
  standAt(host.serverPlayer, placeAt(17));
  await player.run(() => game.UIMgr.Ins.open('QualifyingMainView', 1));
  await open(player);
  await player.waitForText('铂金 2星', TIMEOUT);
  await fight(player);
  await player.waitForText('铂金 1星', TIMEOUT);

  // After an hour the player can claim the earnings of the league. The matches above may have taken minutes.
  ladderOf(host.serverPlayer).since = host.serverPlayer.world.now - 3600;
  await open(player);
  await player.tap('qualifyingMainView/earningsIcon', TIMEOUT);
  await player.waitForText('01:00:', TIMEOUT);
  await player.savePicture('ladder-earnings');
  await player.tap('qualifyingHangUpDetailView/closeBtn', TIMEOUT);
  await player.tap('qualifyingMainView/btn_earnings', TIMEOUT);
  await player.takeReward();
  expect(host.serverPlayer.world.now - ladderOf(host.serverPlayer).since).toBeLessThan(600);

  await player.tap('qualifyingMainView/btn_honour', TIMEOUT);
  await player.waitForText('今日可点赞次数：5/5', TIMEOUT);
  await player.tap('qualifyHonourRankView/firstNode/addGroup', TIMEOUT);
  await player.waitForText('今日可点赞次数：4/5', TIMEOUT);
  await player.savePicture('ladder-honour');
  await player.tap('qualifyHonourRankView/closeBtn', TIMEOUT);

  await player.tap('qualifyingMainView/btn_record', TIMEOUT);
  const watch = () => player.tap('qualifyingRcordView/watchBtn', TIMEOUT);
  await player.tapInTime('battle_view/btn_skip', watch, TIMEOUT);
  await player.closeResult();
  await player.find('qualifyingMainView/btn_start', TIMEOUT);
});

it('two players on the ladder fight each other, and both find the match in their records', async () => {
  const anna = await host.join(atLevel(8));
  const first = host.serverPlayer;
  await open(anna);
  await fight(anna);
  const bella = await host.join(atLevel(8));
  const second = host.serverPlayer;
  await open(bella);
  await fight(bella);
  for (const [player, other] of [
    [bella, first],
    [anna, second],
  ] as const) {
    await open(player);
    await player.tap('qualifyingMainView/btn_record', TIMEOUT);
    await player.waitForText(other.role.name, TIMEOUT);
    await player.savePicture(`ladder-records-${other.role.id}`);
    await player.leave();
  }
});
