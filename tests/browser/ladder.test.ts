import { afterAll, beforeAll, expect, it } from 'vitest';
import { UILayerType } from '#framework/view/UIEnums';
import { placeAt } from '#rules/ladder/levels';
import { adventureOf } from '#server/game/adventure/state';
import { climber, ladderOf, standAt } from '#server/game/ladder/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { lead } from '#tests/unit/server/lead';
import { GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';

declare const game: {
  UIMgr: { Ins: { open(name: string, layer: number): void; isOpen(name: string): boolean } };
};

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const climbs = (level: number) => (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 111, record: 110, claimed: 110 });
  lead(newcomer, 235);
  climber(newcomer);
  standAt(newcomer, placeAt(level));
};

const open = (player: Player) =>
  player.run((layer) => game.UIMgr.Ins.open('QualifyingMainView', layer), UILayerType.FullScreen);

/** From the ladder into a match, and back once its result has been seen. */
async function fight(player: Player, picture?: string): Promise<void> {
  await player.tap('qualifyingMainView/btn_start', PATIENCE);
  await player.find('qualifyingMatchView/skipWords', PATIENCE);
  if (picture) await player.keep(picture);
  await player.tap('qualifyingMatchView/btn_skip', PATIENCE);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  if (picture) {
    await player.rest();
    await player.keep(`${picture}-result`);
  }
  await player.tap('battle_result_view/verdict', PATIENCE);
}

it('a player rises a star, into the next league, and falls; his league earns, and he praises the best', async () => {
  const player = await host.join(climbs(14));
  await open(player);
  await player.read('黄金 4星', PATIENCE);
  await fight(player, 'ladder-match');
  await player.read('黄金 5星', PATIENCE);
  await player.read('2局1胜可晋级', PATIENCE);
  await player.keep('ladder-trials');

  await fight(player);
  await player.read('晋 级', PATIENCE);
  await player.rest();
  await player.keep('ladder-rise');
  await player.tapAt(360, 1000);
  await player.read('再胜 4 场', PATIENCE);

  lead(host.served, 1);
  standAt(host.served, placeAt(17));
  await player.run(() => game.UIMgr.Ins.open('QualifyingMainView', 1));
  await open(player);
  await player.read('铂金 2星', PATIENCE);
  await fight(player);
  await player.read('铂金 1星', PATIENCE);

  // An hour later his league has earned something.
  ladderOf(host.served).since -= 3600;
  await open(player);
  await player.tap('qualifyingMainView/earningsIcon', PATIENCE);
  await player.read('01:00:', PATIENCE);
  await player.keep('ladder-earnings');
  await player.tap('qualifyingHangUpDetailView/closeBtn', PATIENCE);
  await player.tap('qualifyingMainView/btn_earnings', PATIENCE);
  await player.takeReward();
  expect(host.served.world.now - ladderOf(host.served).since).toBeLessThan(600);

  await player.tap('qualifyingMainView/btn_honour', PATIENCE);
  await player.read('今日可点赞次数：5/5', PATIENCE);
  await player.tap('qualifyHonourRankView/firstNode/addGroup', PATIENCE);
  await player.read('今日可点赞次数：4/5', PATIENCE);
  await player.keep('ladder-honour');
  await player.tap('qualifyHonourRankView/closeBtn', PATIENCE);

  await player.tap('qualifyingMainView/btn_record', PATIENCE);
  await player.tap('qualifyingRcordView/watchBtn', PATIENCE);
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.tap('battle_result_view/verdict', PATIENCE);
  await player.find('qualifyingMainView/btn_start', PATIENCE);
  await player.leave();
});

it('two players on the ladder meet, and both find the match among their battles', async () => {
  const anna = await host.join(climbs(8));
  const first = host.served;
  await open(anna);
  await fight(anna);
  const bella = await host.join(climbs(8));
  const second = host.served;
  await open(bella);
  await fight(bella);
  for (const [player, other] of [
    [bella, first],
    [anna, second],
  ] as const) {
    await open(player);
    await player.tap('qualifyingMainView/btn_record', PATIENCE);
    await player.read(other.role.name, PATIENCE);
    await player.keep(`ladder-records-${other.role.id}`);
    await player.leave();
  }
});
