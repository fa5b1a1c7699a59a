import { afterAll, beforeAll, expect, it } from 'vitest';
import { adventureOf } from '#server/game/adventure/state';
import { triesLeft } from '#server/game/friendPets/state';
import { petsOf, tieOf } from '#server/game/friendPets/ties';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { lead } from '#tests/unit/server/lead';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { differences, stocksOf } from './stocks';

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

const MAIN = 'friendPetMainPanel';
/** Of the tabs of the friends' window, from above. */
const [PETS, TABS] = [2, 5];

const fights = (level: number) => (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  lead(newcomer, level);
};
const train = (player: ServerPlayer, level: number) => {
  for (const hero of heroesOf(player).heroes) Object.assign(hero, { level, section: level / 10 });
};

const isShown = async (player: Player, path: string) => (await player.see(path))?.shown ?? false;
const goes = (player: Player, path: string) =>
  expect.poll(() => isShown(player, path), { timeout: PATIENCE }).toBe(false);

async function openPets(player: Player): Promise<void> {
  await player.tap('hangupView/btn_left_bottom', PATIENCE);
  await player.tap('hangupView/FRIEND', PATIENCE);
  await player.tapIn('friendView/tabbar', ({ x, y, width, height }) => [
    x + width / 2,
    y + (height * (PETS + 0.45)) / TABS,
  ]);
  await player.find(`${MAIN}/petList`, PATIENCE);
}

async function skipFight(player: Player): Promise<void> {
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  await player.tap('battle_result_view/verdict', PATIENCE);
  await goes(player, 'battle_result_view');
}

async function takePay(player: Player): Promise<void> {
  await player.tap('friendPetGetWorkRewardPanel/getRewardBtn', PATIENCE);
  await player.takeReward();
  await goes(player, 'friendPetGetWorkRewardPanel');
}

/** Who is caught sees it at the end of the fight, with his name. */
async function catchAndSee(player: Player, name: string): Promise<void> {
  await player.tap('friendPetChallengePanel/challengeBtn', PATIENCE);
  await skipFight(player);
  await player.find('friendPetArrestSuccPanel/playerName', PATIENCE);
  await player.read(name);
  await player.keep('pets-caught');
  await player.tapAt(360, 60);
  await goes(player, 'friendPetArrestSuccPanel');
}

/** What the player's own store says: his pets, and his master. */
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

it('a player catches another one, plays with him, loses him to a rebellion, and asks him again by the record', async () => {
  const anna = await host.join(fights(235));
  const first = host.served;
  const bella = await host.join(fights(150));
  const second = host.served;
  const agree = async () => {
    const { world } = first;
    const pets = petsOf(world, first.id);
    const master = tieOf(world, second.id)?.master;
    await expect.poll(() => ties(anna), { timeout: PATIENCE }).toEqual({ pets, master: undefined });
    await expect.poll(() => ties(bella), { timeout: PATIENCE }).toEqual({ pets: [], master });
  };

  // Whose card one looks at, him one may catch.
  await openPets(anna);
  await anna.run((playerId) => game.UIMgr?.Ins.open('OtherPlayerInfoPanel', 0, { playerId }), second.id);
  await anna.tap('otherPlayerInfoPanel/btn_conquer', PATIENCE);
  await catchAndSee(anna, second.role.name);
  expect(petsOf(first.world, first.id)).toEqual([second.id]);
  await agree();

  await anna.tap(`${MAIN}/playBtn`, PATIENCE);
  await anna.tap('friendPetInteractPanel/interactBtn', PATIENCE);
  await anna.find('friendPetInteractDetailPanel/interactImg', PATIENCE);
  await anna.dismiss('FriendPetInteractDetailPanel', 360, 60);
  await anna.takeReward();
  expect(triesLeft(first, 'games')).toBe(4);

  // He reads of it, asks a friend, and fights for himself.
  await openPets(bella);
  await bella.tap(`${MAIN}/mailBtn`, PATIENCE);
  await bella.tapIn('friendPetMailMainPanel/list_item', ({ x, y }) => [x + 200, y + 70]);
  await bella.find('friendPetMailDetailPanel/playerFightCap', PATIENCE);
  await bella.read(first.role.name);
  await bella.tap('friendPetMailDetailPanel/btn_del', PATIENCE);
  await goes(bella, 'friendPetMailDetailPanel');
  await bella.tap('friendPetMailMainPanel/btn_close', PATIENCE);
  await bella.tap(`${MAIN}/askHelpBtn`, PATIENCE);
  await bella.tapIn('friendPetAskHelpPanel/content', ({ x, y, width }) => [x + width - 90, y + 70]);
  await skipFight(bella);
  expect(triesLeft(second, 'calls')).toBe(4);
  await agree();
  train(second, 800);
  if (tieOf(second.world, second.id)) {
    await bella.tap(`${MAIN}/rebelBtn`, PATIENCE);
    await bella.tap('friendPetChallengePanel/challengeBtn', PATIENCE);
    await skipFight(bella);
  }
  await takePay(bella);
  await agree();

  // Her pay comes by itself, and the way to him is in her diary.
  await takePay(anna);
  train(first, 2500);
  await anna.tap(`${MAIN}/recordBtn`, PATIENCE);
  await anna.tap('friendPetRecordPanel/recordTxt', PATIENCE);
  await catchAndSee(anna, second.role.name);
  await agree();
  await anna.tap('friendPetRecordPanel/btn_close', PATIENCE);
  await anna.tap(`${MAIN}/releaseBtn`, PATIENCE);
  await anna.read(second.role.name);
  await anna.tap('commonTipsDialog/btn_confirm', PATIENCE);
  await takePay(anna);
  await agree();
  expect(petsOf(first.world, first.id)).toEqual([]);

  // Whoever comes in anew is told the same.
  const before = await stocksOf(anna);
  await anna.reload();
  await anna.find(GAME, PATIENCE);
  const others = async () =>
    differences(before, await stocksOf(anna)).filter((line) => line.startsWith('FriendPetModule'));
  await expect.poll(others, { timeout: PATIENCE }).toEqual([]);
}, 300_000);
