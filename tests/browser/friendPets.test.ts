import { expect, it } from 'vitest';
import { adventureOf } from '#server/game/adventure/state';
import { petTries } from '#server/game/friendPets/state';
import { petsOf, tieOf } from '#server/game/friendPets/ties';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { giveTeam } from '#tests/unit/server/giveTeam';
import { agree } from './agree';
import { GAME, GameHost, PACE, TIMEOUT } from './GameHost';
import type { Player } from './Player';
import { differences, stocksOf } from './stocks';

const host = new GameHost();

const MAIN = 'friendPetMainPanel';
/** Position of the pets' tab in the friends' window, from above. */
const PETS_TAB = 2;
const TAB_COUNT = 5;

/** For `host.join`: a new player who has unlocked friends, with a team of this level. */
const withTeam = (level: number) => (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  giveTeam(newcomer, level);
};
const train = (player: ServerPlayer, level: number) => {
  for (const hero of heroesOf(player).heroes) Object.assign(hero, { level, section: level / 10 });
};

const isShown = async (player: Player, path: string) => (await player.see(path))?.shown ?? false;
const waitUntilHidden = (player: Player, path: string) =>
  expect.poll(() => isShown(player, path), { timeout: TIMEOUT }).toBe(false);

async function openPets(player: Player): Promise<void> {
  await player.tap('hangupView/btn_left_bottom', TIMEOUT);
  await player.tap('hangupView/FRIEND', TIMEOUT);
  await player.tapIn('friendView/tabbar', ({ x, y, width, height }) => [
    x + width / 2,
    y + (height * (PETS_TAB + 0.45)) / TAB_COUNT,
  ]);
  await player.find(`${MAIN}/petList`, TIMEOUT);
}

async function skipFight(player: Player, begin: () => Promise<void>): Promise<void> {
  await player.tapInTime('battle_view/btn_skip', begin, TIMEOUT);
  await player.closeResult();
}

async function takePay(player: Player): Promise<void> {
  await player.tap('friendPetGetWorkRewardPanel/getRewardBtn', TIMEOUT);
  await player.takeReward();
  await waitUntilHidden(player, 'friendPetGetWorkRewardPanel');
}

/** Fights another player. The panel after the victory shows the name of the one who was caught. */
async function catchPlayer(player: Player, name: string): Promise<void> {
  // The panel closes by itself after five seconds, so the page stops its time as soon as the name shows.
  await player.run(() => {
    const endWatch = game.clock.onFrame(() => {
      if (!game.see('friendPetArrestSuccPanel/playerName')?.shown) return;
      game.pace = 0;
      endWatch();
    });
  });
  await skipFight(player, () => player.tap('friendPetChallengePanel/challengeBtn', TIMEOUT));
  await player.find('friendPetArrestSuccPanel/playerName', TIMEOUT);
  await player.waitForText(name);
  await player.savePicture('pets-caught');
  await player.setPace(1);
  await player.dismiss('FriendPetArrestSuccPanel', 360, 60);
  await player.setPace(PACE);
}

/** Ids of the player's pets and of the master, as the client's store holds them. */
const ties = (player: Player): Promise<{ pets: number[]; master: number | undefined }> =>
  player.run(() => {
    type Pet = { baseInfo: { playerId: number } };
    type Store = { Ins: { petInfos: Iterable<Pet>; master?: Pet } };
    const { FriendPetModule } = (globalThis as unknown as { game: { FriendPetModule: Store } }).game;
    const { petInfos, master } = FriendPetModule.Ins;
    return {
      pets: [...petInfos].map(({ baseInfo }) => baseInfo.playerId),
      master: master?.baseInfo.playerId,
    };
  });

it('a player catches a pet, plays with it, loses it to a rebellion, and catches it again from the record', async () => {
  const anna = await host.join(withTeam(235));
  const first = host.serverPlayer;
  const bella = await host.join(withTeam(150));
  const second = host.serverPlayer;
  const expectSync = async () => {
    const { world } = first;
    await agree(
      () => ties(anna),
      () => ({ pets: petsOf(world, first.id) }),
    );
    await agree(
      () => ties(bella),
      () => ({ pets: [], master: tieOf(world, second.id)?.master }),
    );
  };

  // The card of another player has a button to catch them.
  await openPets(anna);
  await anna.run((playerId) => game.UIMgr?.Ins.open('OtherPlayerInfoPanel', 0, { playerId }), second.id);
  await anna.tap('otherPlayerInfoPanel/btn_conquer', TIMEOUT);
  await catchPlayer(anna, second.role.name);
  expect(petsOf(first.world, first.id)).toEqual([second.id]);
  await expectSync();

  await anna.tap(`${MAIN}/playBtn`, TIMEOUT);
  await anna.tap('friendPetInteractPanel/interactBtn', TIMEOUT);
  await anna.find('friendPetInteractDetailPanel/interactImg', TIMEOUT);
  await anna.dismiss('FriendPetInteractDetailPanel', 360, 60);
  await anna.takeReward();
  expect(petTries.games.left(first)).toBe(4);

  // Bella reads of it in her mail, asks a friend for help, and then fights for her freedom.
  await openPets(bella);
  await bella.tap(`${MAIN}/mailBtn`, TIMEOUT);
  await bella.tapIn('friendPetMailMainPanel/list_item', ({ x, y }) => [x + 200, y + 70]);
  await bella.find('friendPetMailDetailPanel/playerFightCap', TIMEOUT);
  await bella.waitForText(first.role.name);
  await bella.tap('friendPetMailDetailPanel/btn_del', TIMEOUT);
  await waitUntilHidden(bella, 'friendPetMailDetailPanel');
  await bella.tap('friendPetMailMainPanel/btn_close', TIMEOUT);
  await bella.tap(`${MAIN}/askHelpBtn`, TIMEOUT);
  await skipFight(bella, () =>
    bella.tapIn('friendPetAskHelpPanel/content', ({ x, y, width }) => [x + width - 90, y + 70]),
  );
  expect(petTries.calls.left(second)).toBe(4);
  await expectSync();
  train(second, 800);
  if (tieOf(second.world, second.id)) {
    await bella.tap(`${MAIN}/rebelBtn`, TIMEOUT);
    await skipFight(bella, () => bella.tap('friendPetChallengePanel/challengeBtn', TIMEOUT));
  }
  await takePay(bella);
  await expectSync();

  // The panel with Anna's pay opens by itself. Her record has a link to another fight against Bella.
  await takePay(anna);
  train(first, 2500);
  await anna.tap(`${MAIN}/recordBtn`, TIMEOUT);
  await anna.tap('friendPetRecordPanel/recordTxt', TIMEOUT);
  await catchPlayer(anna, second.role.name);
  await expectSync();
  await anna.tap('friendPetRecordPanel/btn_close', TIMEOUT);
  await anna.tap(`${MAIN}/releaseBtn`, TIMEOUT);
  await anna.waitForText(second.role.name);
  await anna.tap('commonTipsDialog/btn_confirm', TIMEOUT);
  await takePay(anna);
  await expectSync();
  expect(petsOf(first.world, first.id)).toEqual([]);

  // After a reload, the server must send the same data.
  await anna.waitForAnswers();
  const before = await stocksOf(anna);
  await anna.reload();
  await anna.find(GAME, TIMEOUT);
  const others = async () =>
    differences(before, await stocksOf(anna)).filter((line) => line.startsWith('FriendPetModule'));
  await expect.poll(others, { timeout: TIMEOUT }).toEqual([]);
}, 300_000);
