import { expect, it } from 'vitest';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { areFriends } from '#server/game/friends/book';
import { changeCan, heldBy } from '#server/game/friends/cans';
import { staminaOf } from '#server/game/friends/stamina';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { diamonds } from '#tables/game/codes';
import { giveTeam } from '#tests/unit/server/giveTeam';
import { GAME, GameHost, TIMEOUT } from './GameHost';
import type { Player } from './Player';
import { differences, stocksOf } from './stocks';

const host = new GameHost();

/** Tabs of the friends' window, from above. */
enum Tab {
  Friends = 0,
  Cans = 1,
  New = 3,
  Requests = 4,
}
const TAB_COUNT = 5;

/** For `host.join`: a new player who has unlocked friends, with a team of this level. */
const withTeam = (level: number) => (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  giveTeam(newcomer, level);
  give(newcomer, [diamonds(1000)]);
};

const isShown = async (player: Player, path: string) => (await player.see(path))?.shown ?? false;
const waitUntilHidden = (player: Player, path: string) =>
  expect.poll(() => isShown(player, path), { timeout: TIMEOUT }).toBe(false);

async function openFriends(player: Player): Promise<void> {
  await player.tap('hangupView/btn_left_bottom', TIMEOUT);
  await player.tap('hangupView/FRIEND', TIMEOUT);
  await player.find('friendView/friendList', TIMEOUT);
}

async function turnTo(player: Player, tab: Tab): Promise<void> {
  await player.tapIn('friendView/tabbar', ({ x, y, width, height }) => [
    x + width / 2,
    y + (height * (tab + 0.45)) / TAB_COUNT,
  ]);
}

/** Taps the button in a list's first row. */
async function tapFirst(player: Player, list: string): Promise<void> {
  await player.tapIn(`friendView/${list}`, ({ x, y, width }) => [x + width - 90, y + 70]);
}

/** Taps the button of the first can that shows a player's name. Cans of neighbours may be listed before it. */
async function tapCanOf(player: Player, { role }: ServerPlayer): Promise<void> {
  await player.find('friendView/canList', TIMEOUT);
  await player.waitForText(role.name, TIMEOUT);
  await player.tapIn('friendView/canList', async ({ x, width }) => {
    // Read right before the tap: the rows may have moved since the list has opened.
    const names = (await player.texts()).filter(({ text, x: left }) => text === role.name && left > x);
    return [x + width - 90, Math.min(...names.map(({ y }) => y))];
  });
}

/** Sends a team to capture the can whose panel is open. */
async function captureCan(player: Player): Promise<void> {
  await player.tap('friendCanInfoPanel/btn_capture', TIMEOUT);
  await player.tap('friendCanFormationView/btn_capture', TIMEOUT);
  await waitUntilHidden(player, 'friendCanFormationView');
}

/** Captures the can whose panel is open from its guards, without watching the fight. */
async function winCan(player: Player): Promise<void> {
  await player.tapInTime('battle_view/btn_skip', () => captureCan(player), TIMEOUT);
  await player.closeResult();
}

/** Levels of the cans that the player holds, as the client's store has them. */
const heldCans = (player: Player): Promise<number[]> =>
  player.run(() => {
    type Store = { Ins: { selfCans: Iterable<{ canInfo: { level: number } }> } };
    const { FriendModule } = (globalThis as unknown as { game: { FriendModule: Store } }).game;
    return [...FriendModule.Ins.selfCans].map(({ canInfo }) => canInfo.level);
  });

it('two players become friends, give hearts, and take a can from each other until one of them opens it', async () => {
  const anna = await host.join(withTeam(150));
  const first = host.serverPlayer;
  const bella = await host.join(withTeam(235));
  const second = host.serverPlayer;

  await openFriends(anna);
  await turnTo(anna, Tab.New);
  // Players are suggested before neighbours.
  await anna.tap('friendView/btn_refresh', TIMEOUT);
  await anna.waitForText(second.role.name, TIMEOUT);
  await tapFirst(anna, 'recommendList');
  await anna.waitForText('申请好友成功', TIMEOUT);
  await openFriends(bella);
  await turnTo(bella, Tab.Requests);
  await bella.tap('friendView/btn_agreeAll', TIMEOUT);
  await expect.poll(() => areFriends(first, first.id, second.id), { timeout: TIMEOUT }).toBe(true);

  await turnTo(anna, Tab.Friends);
  await anna.tap('friendView/btn_giftAll', TIMEOUT);
  await anna.waitForText('赠送成功', TIMEOUT);
  await turnTo(bella, Tab.Friends);
  await bella.tap('friendView/btn_giftAll', TIMEOUT);
  await bella.takeReward();

  // Bella's can gets the highest level, Anna's the lowest. By the clock, both could have the same and change places.
  const upDt = first.world.now - 1;
  changeCan(first.world, second.id, { upDt, level: 5 });
  changeCan(first.world, first.id, { upDt, level: 1 });
  await turnTo(anna, Tab.Cans);
  // The introduction to the cans shows its pictures one after another.
  await anna.page.waitForTimeout(1600);
  await anna.savePicture('friends-first-can');
  await tapCanOf(anna, second);
  await captureCan(anna);
  await expect.poll(() => heldCans(anna), { timeout: TIMEOUT }).toEqual([5]);
  await anna.savePicture('friends-held');

  await turnTo(bella, Tab.Cans);
  await tapCanOf(bella, first);
  await winCan(bella);
  await expect.poll(() => heldCans(bella), { timeout: TIMEOUT }).toEqual([5]);
  await expect.poll(() => heldCans(anna), { timeout: TIMEOUT }).toEqual([]);

  // Weakens Bella's guards, so that Anna wins.
  for (const hero of heroesOf(second).heroes) Object.assign(hero, { level: 1, section: 0 });
  await anna.tap('friendView/record_btn', TIMEOUT);
  await anna.tap('friendCanRecordPanel/btn_revenge', TIMEOUT);
  await winCan(anna);
  await expect.poll(() => heldCans(anna), { timeout: TIMEOUT }).toEqual([5]);
  expect(heldBy(first.world, first.id).map(({ owner }) => owner)).toEqual([second.id]);

  await anna.tap('friendView/gp_can0', TIMEOUT);
  await anna.tap('friendCanInfoPanel/btn_speedUp', TIMEOUT);
  await anna.tap('commonTipsDialog/btn_confirm', TIMEOUT);
  await anna.takeReward();
  await expect.poll(() => heldCans(anna), { timeout: TIMEOUT }).toEqual([]);
  expect(staminaOf(first).capCount).toBe(2);

  // After a reload, the server must send the same data.
  await anna.waitForAnswers();
  const before = await stocksOf(anna);
  await anna.reload();
  await anna.find(GAME, TIMEOUT);
  const hasCanList = async () =>
    Object.keys(await stocksOf(anna)).some((path) => /^FriendModule.canList/.test(path));
  await expect.poll(hasCanList, { timeout: TIMEOUT }).toBe(true);
  const others = async () =>
    differences(before, await stocksOf(anna)).filter((line) => line.startsWith('FriendModule'));
  await expect.poll(others, { timeout: TIMEOUT }).toEqual([]);
}, 300_000);
