import { afterAll, beforeAll, expect, it } from 'vitest';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { areFriends } from '#server/game/friends/book';
import { changeCan, heldBy } from '#server/game/friends/cans';
import { staminaOf } from '#server/game/friends/stamina';
import { heroesOf } from '#server/game/heroes/state';
import type { Player as ServerPlayer } from '#server/game/Player';
import { diamonds } from '#tables/game/codes';
import { lead } from '#tests/unit/server/lead';
import { GAME, GameHost, PATIENCE } from './GameHost';
import type { Player } from './Player';
import { differences, stocksOf } from './stocks';

let host: GameHost;
beforeAll(async () => {
  host = await GameHost.start();
});
afterAll(() => host.close());

/** The pages of the window, from above. */
enum Tab {
  Friends = 0,
  Cans = 1,
  New = 3,
  Requests = 4,
}
const TABS = 5;

const fights = (level: number) => (newcomer: ServerPlayer) => {
  Object.assign(adventureOf(newcomer), { section: 61, record: 60, claimed: 60 });
  lead(newcomer, level);
  give(newcomer, [diamonds(1000)]);
};

const isShown = async (player: Player, path: string) => (await player.see(path))?.shown ?? false;
const goes = (player: Player, path: string) =>
  expect.poll(() => isShown(player, path), { timeout: PATIENCE }).toBe(false);

async function openFriends(player: Player): Promise<void> {
  await player.tap('hangupView/btn_left_bottom', PATIENCE);
  await player.tap('hangupView/FRIEND', PATIENCE);
  await player.find('friendView/friendList', PATIENCE);
}

async function turnTo(player: Player, tab: Tab): Promise<void> {
  await player.tapIn('friendView/tabbar', ({ x, y, width, height }) => [
    x + width / 2,
    y + (height * (tab + 0.45)) / TABS,
  ]);
}

/** The button of a list's first row. */
async function tapFirst(player: Player, list: string): Promise<void> {
  await player.tapIn(`friendView/${list}`, ({ x, y, width }) => [x + width - 90, y + 70]);
}

/** The button of the best can at which somebody's name stands. At some hours neighbours have as good ones. */
async function tapCanOf(player: Player, { role }: ServerPlayer): Promise<void> {
  await player.find('friendView/canList', PATIENCE);
  await player.read(role.name, PATIENCE);
  const texts = await player.texts();
  await player.tapIn('friendView/canList', ({ x, width }) => {
    const names = texts.filter(({ text, x: left }) => text === role.name && left > x);
    return [x + width - 90, Math.min(...names.map(({ y }) => y))];
  });
}

/** From a can of the list to the team that goes for it. */
async function goFor(player: Player): Promise<void> {
  await player.tap('friendCanInfoPanel/btn_capture', PATIENCE);
  await player.tap('friendCanFormationView/btn_capture', PATIENCE);
  await goes(player, 'friendCanFormationView');
}

async function skipFight(player: Player): Promise<void> {
  await player.tap('battle_view/btn_skip', PATIENCE);
  await player.find('battle_result_view/closeTips', PATIENCE);
  await player.tap('battle_result_view/verdict', PATIENCE);
  await goes(player, 'battle_result_view');
}

/** What the player's own store says. */
const held = (player: Player): Promise<number[]> =>
  player.run(() => {
    type Store = { Ins: { selfCans: Iterable<{ canInfo: { level: number } }> } };
    const { FriendModule } = (globalThis as unknown as { game: { FriendModule: Store } }).game;
    return [...FriendModule.Ins.selfCans].map(({ canInfo }) => canInfo.level);
  });

it('two players become friends, give hearts, and rob each other of a can until one of them opens it', async () => {
  const anna = await host.join(fights(150));
  const first = host.served;
  const bella = await host.join(fights(235));
  const second = host.served;

  await openFriends(anna);
  await turnTo(anna, Tab.New);
  // Players come first among those who are suggested.
  await anna.tap('friendView/btn_refresh', PATIENCE);
  await anna.read(second.role.name, PATIENCE);
  await tapFirst(anna, 'recommendList');
  await anna.read('申请好友成功', PATIENCE);
  await openFriends(bella);
  await turnTo(bella, Tab.Requests);
  await bella.tap('friendView/btn_agreeAll', PATIENCE);
  await expect.poll(() => areFriends(first, first.id, second.id), { timeout: PATIENCE }).toBe(true);

  await turnTo(anna, Tab.Friends);
  await anna.tap('friendView/btn_giftAll', PATIENCE);
  await anna.read('赠送成功', PATIENCE);
  await turnTo(bella, Tab.Friends);
  await bella.tap('friendView/btn_giftAll', PATIENCE);
  await bella.takeReward();

  // The best can of all lies at Bella's own.
  changeCan(first.world, second.id, { upDt: first.world.now - 1, level: 5 });
  await turnTo(anna, Tab.Cans);
  // What cans are good for is told in pictures, one after the other.
  await anna.page.waitForTimeout(1600);
  await anna.keep('friends-first-can');
  await tapCanOf(anna, second);
  await goFor(anna);
  await expect.poll(() => held(anna), { timeout: PATIENCE }).toEqual([5]);
  await anna.keep('friends-held');

  await turnTo(bella, Tab.Cans);
  await tapCanOf(bella, first);
  await goFor(bella);
  await skipFight(bella);
  await expect.poll(() => held(bella), { timeout: PATIENCE }).toEqual([5]);
  await expect.poll(() => held(anna), { timeout: PATIENCE }).toEqual([]);

  // She finds those who guard it asleep.
  for (const hero of heroesOf(second).heroes) Object.assign(hero, { level: 1, section: 0 });
  await anna.tap('friendView/record_btn', PATIENCE);
  await anna.tap('friendCanRecordPanel/btn_revenge', PATIENCE);
  await goFor(anna);
  await skipFight(anna);
  await expect.poll(() => held(anna), { timeout: PATIENCE }).toEqual([5]);
  expect(heldBy(first.world, first.id).map(({ owner }) => owner)).toEqual([second.id]);

  await anna.tap('friendView/gp_can0', PATIENCE);
  await anna.tap('friendCanInfoPanel/btn_speedUp', PATIENCE);
  await anna.tap('commonTipsDialog/btn_confirm', PATIENCE);
  await anna.takeReward();
  expect(await held(anna)).toEqual([]);
  expect(staminaOf(first).capCount).toBe(2);

  // Whoever comes in anew is told the same.
  const before = await stocksOf(anna);
  await anna.reload();
  await anna.find(GAME, PATIENCE);
  const isTold = async () =>
    Object.keys(await stocksOf(anna)).some((path) => /^FriendModule.canList/.test(path));
  await expect.poll(isTold, { timeout: PATIENCE }).toBe(true);
  const others = async () =>
    differences(before, await stocksOf(anna)).filter((line) => line.startsWith('FriendModule'));
  await expect.poll(others, { timeout: PATIENCE }).toEqual([]);
}, 300_000);
