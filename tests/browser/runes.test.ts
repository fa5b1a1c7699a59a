import { isDeepStrictEqual } from 'node:util';
import { beforeEach, expect, it } from 'vitest';
import type { WalletModule } from '#framework/service/WalletModule';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HeroModule } from '#module/hero/HeroModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import type { RuneModule } from '#module/rune/RuneModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { allRunes } from '#server/game/gear/runes';
import { agree } from './agree';
import { GameHost } from './GameHost';
import { once, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  HeroModule: typeof HeroModule;
  PlayerModule: typeof PlayerModule;
  RuneModule: typeof RuneModule;
  WalletModule: typeof WalletModule;
}
declare const game: Stores;

const GOLD = 2;
/** Runes of levels 1 and 2 that raise the defence, which nothing else changes here. */
const [GUARD_1, GUARD_2] = [100000301, 100000302];

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  // A new player who has unlocked the first places for runes, with a few runes.
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 52, record: 51, claimed: 51 });
    give(newcomer, [
      [EntityType.EEntityTypeRune, GUARD_1, 2],
      [EntityType.EEntityTypeRune, GUARD_2, 1],
    ]);
  });
  await player.run(() => {
    const [hero] = game.HeroModule.Ins.teamHeroes;
    game.UIMgr.Ins.open('HeroQuickTrainView', 0, { hero, subViewType: 3 });
  });
});

/** Place, code and count of each rune, sorted for comparisons. */
const inOrder = (runes: { code?: unknown; num?: unknown; pos?: unknown }[]) =>
  runes
    .map(({ code, num, pos }) => [Number(pos ?? 0), Number(code), Number(num)])
    .sort(([a, b], [c, d]) => a - c || b - d);

/** The runes, the first hero's defence, the team's strength, and the gold, as the client's stores hold them. */
async function state() {
  const { runes, ...others } = await player.run(() => {
    const team = game.HeroModule.Ins.teamHeroes;
    return {
      runes: game.RuneModule.Ins.runeList.map(({ code, num, pos }) => ({ code, num, pos })),
      defence: Number(team[0].attr.getValue(3)),
      heroes: team.reduce((sum, { fightCap }) => sum + Number(fightCap), 0),
      strength: game.PlayerModule.Ins.playerInfo?.fightCap ?? 0,
      gold: game.WalletModule.Ins.getCurrency(2),
    };
  });
  return { ...others, runes: inOrder(runes) };
}

/** Waits until client and server hold the same data, and returns them. */
const expectSync = () =>
  agree(state, () =>
    expect.objectContaining({
      runes: inOrder(allRunes(host.serverPlayer)),
      heroes: host.serverPlayer.role.fightCap,
      strength: host.serverPlayer.role.fightCap,
    }),
  );

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

const hasRunes = (runes: number[][]) => async () => isDeepStrictEqual((await state()).runes, runes);

/** Opens the choice for a place, and puts on the rune that promises this bonus. After a refusal the choice is still open. */
async function choose(opener: string, promise: string): Promise<void> {
  if (!(await isOpen('RuneSelectView'))) await player.tap(opener);
  const { x, width } = await player.find('runeSelectView/btn');
  await player.savePicture('runes-choice');
  const row = await player.find(`runeSelectView/"${promise}"`);
  await player.tapIn('runeSelectView', () => [x + width / 2, row.y + row.height / 2]);
}

const NONE_WORN = [
  [0, GUARD_1, 2],
  [0, GUARD_2, 1],
];

it('runes are put on, replaced, taken off and turned into gold; the hero gains what they promise', async () => {
  await expect.poll(async () => (await state()).runes).toEqual(NONE_WORN);
  const before = await expectSync();
  await player.find('heroTrainPanel/runeNode_new1');
  await player.savePicture('runes-none');

  const filled = [
    [0, GUARD_1, 2],
    [1, GUARD_2, 1],
  ];
  await once(() => choose('heroTrainPanel/runeNode_new1', '+1.5%'), hasRunes(filled));
  const best = await expectSync();
  expect(best.defence / before.defence).toBeCloseTo(1.015, 3);
  expect(best.strength).toBeGreaterThan(before.strength);
  expect(await isOpen('RuneSelectView')).toBe(false);
  expect((await player.find('heroTrainPanel/runeInfo/attrValue')).text).toBe('+1.5%');
  await player.savePicture('runes-filled');

  const replaced = [
    [0, GUARD_1, 1],
    [0, GUARD_2, 1],
    [1, GUARD_1, 1],
  ];
  await once(() => choose('heroTrainPanel/btn_replace', '+1%'), hasRunes(replaced));
  expect((await expectSync()).defence / before.defence).toBeCloseTo(1.01, 3);

  await once(() => player.tap('heroTrainPanel/btn_takeAll'), hasRunes(NONE_WORN));
  const { gold, ...bare } = await expectSync();
  expect(bare).toEqual({ ...before, gold: undefined });

  await player.run(() => game.UIMgr.Ins.open('RuneAllReSolveView', 0));
  await player.find('runeAllReSolveView/reward');
  await player.savePicture('runes-decompose');
  await once(() => player.tap('runeAllReSolveView/btn_decompose'), hasRunes([]));
  await player.takeReward();
  expect((await expectSync()).gold).toBeGreaterThanOrEqual(gold + 2 * 5000 + 10_000);
  await expect
    .poll(
      async () =>
        (await state()).gold -
        (entityKinds[EntityType.EEntityTypeMoney]?.count?.(host.serverPlayer, GOLD) ?? 0),
    )
    .toBe(0);
});

it('a refused or lost request changes nothing, and the next tap works', async () => {
  await expect.poll(async () => (await state()).runes).toEqual(NONE_WORN);
  const worn = [
    [0, GUARD_1, 2],
    [1, GUARD_2, 1],
  ];
  for (const [fault, runes, act] of [
    ['refuse', worn, () => choose('heroTrainPanel/runeNode_new1', '+1.5%')],
    ['drop', NONE_WORN, () => player.tap('heroTrainPanel/btn_takeAll')],
  ] as const) {
    await player.find('heroTrainPanel/runeNode_new1');
    await retryAfterFault(host, player, fault, act, hasRunes(runes));
    await expectSync();
  }
});
