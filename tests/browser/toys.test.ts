import { beforeEach, expect, it } from 'vitest';
import type { UIMgr } from '#framework/view/UIMgr';
import type { HeroModule } from '#module/hero/HeroModule';
import type { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import type { PlayerModule } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { TOY, toys } from '#server/game/gear/toys';
import { agree } from './agree';
import { GameHost } from './GameHost';
import { once, retryAfterFault } from './once';
import type { Player } from './Player';

/** Members of the page's test handle that this file uses. */
interface Stores {
  UIMgr: typeof UIMgr;
  HeroModule: typeof HeroModule;
  HeroArtifactModule: typeof HeroArtifactModule;
  PlayerModule: typeof PlayerModule;
}
declare const game: Stores;

/** A toy that raises life. */
const TEDDY = 90_000_101;
const [ITEM, TICKET] = [EntityType.EEntityTypeItem, 30_000_127];

const host = new GameHost();
let player: Player;

beforeEach(async () => {
  player = await host.join((newcomer) => {
    Object.assign(adventureOf(newcomer), { section: 47, record: 46, claimed: 46 });
    give(newcomer, [
      [TOY, TEDDY, 3],
      [ITEM, TICKET, 10],
    ]);
  });
});

/** The player's toys, the first hero's life, and the team's strength, as the client's stores hold them. */
const state = () =>
  player.run(() => {
    const team = game.HeroModule.Ins.teamHeroes;
    const toys = [...game.HeroArtifactModule.Ins.artifactList];
    return {
      toys: toys.map(({ uuid, code, heroUuid }) => [uuid, code, heroUuid]),
      worn: game.HeroArtifactModule.Ins.getHeroArtifact(team[0].uuid)?.code,
      life: Number(team[0].attr.getValue(2)),
      strength: game.PlayerModule.Ins.playerInfo?.fightCap ?? 0,
    };
  });

/** Waits until client and server hold the same data, and returns them. */
const expectSync = () =>
  agree(state, () =>
    expect.objectContaining({
      toys: toys.listOf(host.serverPlayer).map(({ uuid, code, heroUuid = '' }) => [uuid, code, heroUuid]),
      strength: host.serverPlayer.role.fightCap,
    }),
  );

const isOpen = (name: string) => player.run((view) => game.UIMgr.Ins.isOpen(view), name);

const wears = (toy: number | undefined) => async () => (await state()).worn === toy;

async function putOn(): Promise<void> {
  await player.tap('"玩具选择"');
  await player.tap('toySelectView/selectBtn');
}

async function raise(): Promise<void> {
  if (!(await isOpen('ToyDetailView'))) await player.tap('"泰迪熊"');
  await player.tap('toyDetailView/starBtn');
}

it('a hero gets a toy, which gains a star, and the hero gains what it promises, also after a lost answer', async () => {
  await expect.poll(async () => (await state()).toys).toHaveLength(3);
  const bare = await expectSync();
  await player.run(() => game.UIMgr.Ins.open('HeroEquipMainView', 1));
  await once(putOn, wears(TEDDY));
  await player.savePicture('toy-worn');
  const worn = await expectSync();
  expect(worn.life / bare.life).toBeCloseTo(1.04, 2);
  expect(worn.strength).toBeGreaterThan(bare.strength);

  await retryAfterFault(host, player, 'drop', raise, wears(TEDDY + 1));
  await player.savePicture('toy-star');
  const risen = await expectSync();
  expect(risen.toys).toHaveLength(2);
  expect(risen.life / bare.life).toBeCloseTo(1.08, 2);
  expect(risen.strength).toBeGreaterThan(worn.strength);

  await player.run(() => game.UIMgr.Ins.close('ToyDetailView'));
  await retryAfterFault(host, player, 'refuse', () => player.tap('"卸 下"'), wears(undefined));
  expect((await expectSync()).strength).toBe(bare.strength);
});

/** Taps through the presentation of new toys, and closes the rewards. */
const closeRewards = async () => {
  await expect.poll(() => isOpen('CommonRewardView')).toBe(true);
  await player.dismiss(['CommonRewardView', 'toyGetView']);
};

it('the toy maker makes ten toys, and gives one more for them once', async () => {
  await player.run(() => game.UIMgr.Ins.open('ToyMakerView', 0));
  const toyCount = () => toys.listOf(host.serverPlayer).length;
  await once(
    () => player.tap('toyMakerView/btn_10'),
    () => toyCount() === 13,
  );
  expect(entityKinds[ITEM]?.count?.(host.serverPlayer, TICKET)).toBe(0);
  await player.savePicture('toy-made');
  await closeRewards();
  await once(
    () => player.tap('toyMakerView/ladderStep0'),
    () => toyCount() === 14,
  );
  await closeRewards();
  await expectSync();
});
