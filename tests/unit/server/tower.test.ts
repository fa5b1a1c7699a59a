import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { ChampionLO } from '#config/table/dungeons';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { ChampionInfoP_Champion_S2C } from '#proxy/proto/ChampionProto';
import { floorOrder } from '#rules/activities/warOrders';
import { clock } from '#runtime/Clock';
import { activities } from '#server/game/activities/activity';
import { give } from '#server/game/entities';
import { towerOf } from '#server/game/tower/state';
import bag from '#server/modules/Bag';
import champion from '#server/modules/Champion';
import playerInfo from '#server/modules/PlayerInfo';
import { readGame } from '#tables/check';
import { diamonds, Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { giveTeam } from './giveTeam';
import { createTestWorld, type TestPlayer } from './testWorld';
import '#server/game/activities/load';

const HOUR = 3600_000;
const folder = mkdtempSync(join(tmpdir(), 'tower-'));
let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;

beforeAll(() => {
  clock.takeOver();
  readGame(main, preload);
  testWorld = createTestWorld(folder);
});
afterAll(async () => {
  await testWorld.close();
  rmSync(folder, { recursive: true });
});

const moneyOf = async (who: TestPlayer) => [
  ...((await who.ask(playerInfo, 'GetPlayerMoney')).playerMoney?.money ?? []),
];
const refused = (asked: Promise<unknown>) => expect(asked).rejects.toThrow();

let names = 0;
beforeEach(async () => {
  anna = await testWorld.join(`anna${++names}`);
  giveTeam(anna.player, 60);
});

describe('the tower', () => {
  it('is climbed floor by floor, one try each; the chest of ten floors has to be opened before the next', async () => {
    const [before] = await moneyOf(anna);
    for (let floor = 1; floor <= 10; floor++) {
      const { info } = await anna.ask(champion, 'ChampionBattle');
      expect([info?.id, info?.challengeInfo?.count]).toEqual([floor + 1, 10 - floor]);
    }
    const [after] = await moneyOf(anna);
    const pushed = anna.pushes.findLast((push) => push instanceof SBattleInfoP_Battle_S2C);
    expect([...(pushed?.clientReward?.money ?? [])].length).toBeGreaterThan(0);
    expect(after).toBeGreaterThan(before);

    await clock.advance(HOUR);
    await refused(anna.ask(champion, 'ChampionBattle'));
    await refused(anna.ask(champion, 'ChampionAchievement', { id: 20 }));
    const { info, clientReward } = await anna.ask(champion, 'ChampionAchievement', { id: 10 });
    expect(clientReward?.items.length).toBe(1);
    expect([...(info?.targeted ?? [])]).toMatchObject([{ id: 10, num: 1 }]);
    await refused(anna.ask(champion, 'ChampionAchievement', { id: 10 }));
    expect((await anna.ask(champion, 'ChampionBattle')).info?.id).toBe(12);
  });

  it('has a pass that leads up to its last floor', () => {
    const [{ steps }] = floorOrder.config(activities.get(ActivityType.ChampionWarOrder)?.config);
    expect(steps.at(-1)?.floor).toBe(ChampionLO.store.getValues().length);
  });

  it('takes a try for a defeat too, and gives one back an hour after the first was spent', async () => {
    giveTeam(anna.player, 1);
    const first = await anna.ask(champion, 'ChampionBattle');
    expect([first.info?.id, first.info?.challengeInfo?.count]).toEqual([1, 9]);
    await clock.advance(HOUR / 2);
    await anna.ask(champion, 'ChampionBattle');
    const count = async () => (await anna.ask(champion, 'Champion')).info?.challengeInfo?.count;
    await clock.advance(HOUR / 2 - 2000);
    expect(await count()).toBe(8);
    await clock.advance(2000);
    expect(await count()).toBe(9);
    await clock.advance(HOUR * 5);
    expect(await count()).toBe(10);
    for (let i = 0; i < 10; i++) await anna.ask(champion, 'ChampionBattle');
    await refused(anna.ask(champion, 'ChampionBattle'));
  });

  it('a ticket that fills up the tries doesn’t take the time that the player has already waited for one', async () => {
    giveTeam(anna.player, 1);
    await anna.ask(champion, 'ChampionBattle');
    await clock.advance(0.9 * HOUR);
    give(anna.player, [item(Item.ChampionTicket, 1)]);
    await anna.ask(bag, 'UseProp', { code: Item.ChampionTicket, num: 1 });
    await clock.advance(5 * HOUR);
    const count = async () => (await anna.ask(champion, 'Champion')).info?.challengeInfo?.count;
    expect(await count()).toBe(10);
    for (const wait of [0.1, 1]) {
      await anna.ask(champion, 'ChampionBattle');
      await clock.advance(wait * HOUR - 2000);
      expect(await count()).toBe(9);
      await clock.advance(2000);
      expect(await count()).toBe(10);
    }
  });

  it('sells tries, each at its price, and takes tickets from the bag', async () => {
    give(anna.player, [diamonds(1000), item(Item.ChampionTicket, 3)]);
    const [before] = await moneyOf(anna);
    const { challengeInfo } = await anna.ask(champion, 'BuyChallengeCount', { num: 2 });
    expect(challengeInfo).toMatchObject({ count: 12, buyCount: 2 });
    const [after] = await moneyOf(anna);
    expect(before - after).toBeGreaterThanOrEqual(100);
    await refused(anna.ask(champion, 'BuyChallengeCount', { num: 0 }));
    await refused(anna.ask(champion, 'BuyChallengeCount', { num: 1000 }));
    await anna.ask(bag, 'UseProp', { code: Item.ChampionTicket, num: 2 });
    const pushed = anna.pushes.findLast((push) => push instanceof ChampionInfoP_Champion_S2C);
    expect(pushed?.info?.challengeInfo?.count).toBe(14);
    await refused(anna.ask(bag, 'UseProp', { code: Item.ChampionTicket, num: 2 }));

    // Ten prices are listed, and the last one holds for all that follow.
    give(anna.player, [diamonds(5000)]);
    const [rich] = await moneyOf(anna);
    expect((await anna.ask(champion, 'BuyChallengeCount', { num: 12 })).challengeInfo?.buyCount).toBe(14);
    expect(rich - (await moneyOf(anna))[0]).toBe(2 * 100 + 2 * 150 + 8 * 200);

    // On the last floor there is nothing left to try.
    towerOf(anna.player).id = ChampionLO.store.length + 1;
    await refused(anna.ask(champion, 'BuyChallengeCount', { num: 1 }));
  });

  it('shows the winners of a floor, the weakest first, also one who has just won', async () => {
    await anna.ask(champion, 'ChampionBattle');
    const { passInfos } = await anna.ask(champion, 'GetPassInfo', { id: 1 });
    expect(passInfos.length).toBe(20);
    const winners = passInfos.map(({ battleRecord }) => battleRecord?.teams[0].baseInfo);
    expect(winners.some((winner) => winner?.playerId === anna.id)).toBe(true);
    const strengths = winners.map((winner) => winner?.fightCap ?? 0);
    expect(strengths).toEqual(strengths.toSorted((a, b) => a - b));
    for (const { battleRecord, heroList, equipList } of passInfos) {
      expect(battleRecord?.entityResults.length).toBeGreaterThan(5);
      expect([heroList.length > 0, equipList.length > 0]).toEqual([true, true]);
    }
  });
});
