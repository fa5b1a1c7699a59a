import { beforeAll, beforeEach, expect, it } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { HangUpLO } from '#config/table/hangUp';
import { BattleOutcome, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import type {
  ChallengeInfo_HangUpSystem_S2C,
  HangUpInfo_HangUpSystem_S2C,
} from '#proxy/proto/HangUpSystemProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { companions } from '#rules/growth/companions';
import { claimable, coinsAgain, earn, MIN_CLAIM_TIME, passReward, roundCoins } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { enlargePot } from '#server/game/adventure/pot';
import { untilNextDay } from '#server/game/days';
import { give, sums } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import type { Player } from '#server/game/Player';
import { loginInfo } from '#server/game/player/loginInfo';
import { grants } from '#server/game/player/privileges';
import { withMoreGold } from '#server/game/recharge/vipPrivileges';
import { deeds } from '#server/game/tasks/deeds';
import { tasksOf } from '#server/game/tasks/taskBook';
import bag from '#server/modules/Bag';
import adventure from '#server/modules/HangUpSystem';
import '#server/modules/PlayerInfo';
import { readGame } from '#tables/check';
import { gold, Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';
import { startTestWorld, TestPlayer } from './testWorld';

const ANNA = 100_001;
const HOUR = 3600;
const [WIN, LOSE] = [BattleOutcome.EBattleResultWin, BattleOutcome.EBattleResultLose];

interface Reply {
  challengeInfo: ChallengeInfo_HangUpSystem_S2C;
  hangUpInfo: HangUpInfo_HangUpSystem_S2C;
  clientReward: unknown;
  [name: string]: unknown;
}

let player: Player;
let offers: SBattleInfoP_Battle_S2C[];

beforeAll(async () => {
  await readGame(main, preload);
  clock.takeOver(Date.UTC(2026, 0, 5, 4));
});
beforeEach(() => {
  offers = [];
  const heroes = companions().map((code, i) => ({ uuid: `${i}`, code, level: 1, section: 0, pos: i + 1 }));
  const now = Math.floor(clock.now() / 1000);
  const role = {
    id: ANNA,
    level: 1,
    createDt: now,
    seenDt: now,
    parts: { Hero: { hasBegun: true, heroes } },
  };
  const account = { record: { name: 'anna', recent: [], roles: { 1: role } }, file: { touch() {} } };
  const world = {
    accounts: {
      role: (id: number) => (id === ANNA ? { role, account } : undefined),
      files: { read: () => undefined, keep: () => ({ touch() {} }) },
    },
    players: new Map(),
    log: () => {},
    random: seededRandom(1),
    get now() {
      return Math.floor(clock.now() / 1000);
    },
  };
  const push = (message: object, values?: object) => {
    if (message instanceof SBattleInfoP_Battle_S2C) offers.push(Object.assign(message, values));
  };
  player = { id: ANNA, account, role, world, push } as never;
});

const part = (name: string) => player.role.parts[name] as Record<string, never>;
const ask = async (request: string, values: object = {}): Promise<Reply> => {
  const reply = (await adventure.inGame[request]?.(player, values)) as Reply;
  await clock.advance(10);
  return reply;
};
const sleep = (seconds: number) => clock.advance(seconds * 1000);
const setLevels = (value: number) => {
  for (const hero of (part('Hero') as unknown as { heroes: { level: number }[] }).heroes) hero.level = value;
};

/** The last battle that the server has sent. */
function battle() {
  const { battleInfo, teams } = offers[offers.length - 1];
  return { uuid: battleInfo?.uuid ?? '', team: [...teams[0].entities], enemies: [...teams[1].entities] };
}

function win(livesList: Record<number, number> = {}) {
  const lives = Object.entries(livesList).map(([id, life]) => [Number(id), life]);
  return ask('DealBattleResult', { result: WIN, battleUuid: battle().uuid, livesList: lives, clickNum: 3 });
}

/** All amounts of a reward as type, code and number. */
const amounts = (reward: unknown) =>
  ['money', 'exp', 'items'].flatMap((list) =>
    Array.from(
      (reward as Record<string, Iterable<{ type: number; code: number; num: number }>>)[list],
      ({ type, code, num }) => [type, code, num],
    ),
  );
const promised = (rewards: readonly (readonly [number, number, number])[]) =>
  sums(rewards).sort(([a], [b]) => a - b);

it('winning the first section pays each of its rounds and the section once', async () => {
  const wallet: [number, number, number][] = [];
  const earned = ({ clientReward }: Reply) => wallet.push(...(amounts(clientReward) as typeof wallet));
  await ask('Challenge');
  // The summoner fights the first round alone, and the next with heroes.
  expect(battle().team).toHaveLength(0);
  const first = battle().uuid;
  const won = await win();
  earned(won);
  expect(won.challengeInfo).toMatchObject({ sectionId: 1, round: 2, record: 0 });
  expect(amounts(won.clientReward)).toEqual(roundCoins({ stage: 1, round: 1 }));
  expect(battle().team.length).toBeGreaterThan(0);

  // A repeated report, as after a lost reply, only brings the next battle.
  const report = { result: WIN, battleUuid: first, livesList: [], clickNum: 3 };
  const again = await ask('DealBattleResult', report);
  expect([amounts(again.clientReward), again.challengeInfo.round]).toEqual([[], 2]);
  expect(deeds(player, TaskDeed.HangUpSystemClickTimes)).toBe(3);
  expect(offers).toHaveLength(3);

  // After a defeat, rounds that were paid before bring a few coins only.
  await ask('DealBattleResult', { result: LOSE, clickNum: 1e9 });
  expect(deeds(player, TaskDeed.HangUpSystemClickTimes), 'more taps than possible').toBeLessThan(1000);
  expect(amounts((await win()).clientReward)).toEqual(coinsAgain(1));

  earned(await win());
  const last = await win();
  earned(last);
  expect(last.challengeInfo).toMatchObject({ sectionId: 2, round: 1, record: 1 });
  expect(promised(wallet)).toEqual(promised(passReward(1)));
});

it('wounds last until the section is over', async () => {
  Object.assign(player.role.parts, { HangUpSystem: { section: 3, round: 1, record: 2 } });
  await ask('Challenge');
  const [hurt, fallen] = battle().team;
  await win({ [hurt.entityId]: hurt.lifeMax / 2, [fallen.entityId]: 0 });
  const now = battle().team;
  expect(now.find(({ entityId }) => entityId === hurt.entityId)?.life).toBe(Math.ceil(hurt.lifeMax / 2));
  expect(now.some(({ entityId }) => entityId === fallen.entityId)).toBe(false);
  await ask('DealBattleResult', { result: LOSE });
  expect(battle().team.map(({ life, lifeMax }) => life / lifeMax)).toEqual(now.map(() => 1).concat(1));
});

it('a defeat by a boss sends the team back, and passed sections are not paid again', async () => {
  Object.assign(player.role.parts, { HangUpSystem: { section: 10, round: 1, record: 9 } });
  await ask('Challenge');
  const { challengeInfo } = await ask('DealBattleResult', { result: LOSE });
  expect(challengeInfo).toMatchObject({ sectionId: 9, round: 1, record: 9 });
  const rounds = HangUpLO.get(9)?.round?.length ?? 0;
  for (let i = 0; i < rounds; i++) expect(amounts((await win()).clientReward)).toEqual(coinsAgain(9));
  expect(part('HangUpSystem')).toMatchObject({ section: 10, record: 9 });
});

it('the last section repeats for ever', async () => {
  const last = HangUpLO.store.length;
  Object.assign(player.role.parts, { HangUpSystem: { section: last, round: 1, record: last } });
  await ask('Challenge');
  expect((await win()).challengeInfo).toMatchObject({ sectionId: last, round: 1 });
  expect(offers).toHaveLength(2);
});

it('a night away: the team fights on, the pot fills, and both are paid once', async () => {
  setLevels(12);
  const evening = loginInfo(player);
  await ask('Challenge');
  await sleep(8 * HOUR);
  const { offlineHangUp, hangUpSystemInfo, playerItem, playerInfo } = loginInfo(player);
  const { record, sectionId } = hangUpSystemInfo?.challengeInfo ?? {};
  expect(record).toBeGreaterThan(3);
  expect([offlineHangUp?.sectionId, offlineHangUp?.interval]).toEqual([record, 8 * HOUR]);
  const stages = Array.from({ length: record ?? 0 }, (_, i) => i + 1);
  expect(amounts(offlineHangUp?.clientReward)).toEqual(promised(stages.flatMap(passReward)));
  // The client adds the offline reward to the bag and money of this reply, so they don't include it yet.
  expect(playerItem).toEqual(evening.playerItem);
  expect(playerInfo?.playerMoney).toEqual(evening.playerInfo?.playerMoney);
  // Until now the pot has filled at the rate of the evening's stage.
  const { clientReward } = await ask('GetHangUpRewards');
  expect(amounts(clientReward)).toEqual(promised(claimable(earn({}, 1, 8 * 60))));

  const later = loginInfo(player);
  expect([later.offlineHangUp?.sectionId, later.hangUpSystemInfo?.challengeInfo?.sectionId]).toEqual([
    0,
    sectionId,
  ]);
  await expect(ask('GetHangUpRewards')).rejects.toThrow();
});

it('the pot can be claimed after each minute by the clock of a client that is a second ahead', async () => {
  for (let minutes = 0; minutes < 4; minutes++) {
    const { hangUpLGDt } = loginInfo(player).hangUpSystemInfo?.hangUpInfo ?? {};
    await sleep((hangUpLGDt ?? 0) + MIN_CLAIM_TIME - (player.world.now + 1));
    expect(amounts((await ask('GetHangUpRewards')).clientReward)).not.toEqual([]);
  }
});

it('a victory from before a long break of the connection is paid on top of what the team wins meanwhile', async () => {
  const { world, join } = await startTestWorld();
  const before = await join('anna');
  for (const hero of heroesOf(before.player).heroes) hero.level = 12;
  give(before.player, [item(Item.Torch, 1)]);
  await before.ask(adventure, 'UseTurret', { code: 1, num: 1 });
  await before.ask(adventure, 'Challenge');
  await clock.advance(10);
  const offer = before.pushes.find((push) => push instanceof SBattleInfoP_Battle_S2C);
  // A sleeping device reports nothing. When it wakes up, the battle ends before the client has loaded its data.
  await sleep(8 * HOUR);
  const after = new TestPlayer(world, 'anna', before.player.server ?? 0);
  const report = { result: WIN, battleUuid: offer?.battleInfo?.uuid };
  const { clientReward } = await after.ask(adventure, 'DealBattleResult', report);
  expect(amounts(clientReward)).toEqual(roundCoins({ stage: 1, round: 1 }));
  const { offlineHangUp, hangUpSystemInfo } = loginInfo(after.player);
  expect(offlineHangUp?.sectionId).toBeGreaterThan(3);
  expect(hangUpSystemInfo?.challengeInfo?.turretList?.endDt).toBeGreaterThan(world.now);
});

it('a victory over a boss that is reported only after an absence counts, though the team has lost to it meanwhile', async () => {
  Object.assign(player.role.parts, { HangUpSystem: { section: 10, round: 1, record: 9 } });
  loginInfo(player);
  await ask('Challenge');
  const report = { result: WIN, battleUuid: battle().uuid, livesList: [], clickNum: 3 };
  await sleep(HOUR / 3);
  expect(loginInfo(player).hangUpSystemInfo?.challengeInfo?.sectionId).toBe(9);
  const { clientReward, challengeInfo } = await ask('DealBattleResult', report);
  expect(amounts(clientReward)).toEqual(promised(passReward(10)));
  expect(challengeInfo).toMatchObject({ sectionId: 11, round: 1, record: 10 });
  expect(amounts((await ask('DealBattleResult', report)).clientReward)).toEqual([]);
});

it('tasks count the stages that the team has passed during an absence', async () => {
  const { world, join } = await startTestWorld();
  const before = await join('anna');
  for (const hero of heroesOf(before.player).heroes) hero.level = 12;
  before.leave();
  await sleep(8 * HOUR);
  const { player } = new TestPlayer(world, 'anna', before.player.server ?? 0);
  const { offlineHangUp, taskInfo } = loginInfo(player);
  const lists = taskInfo?.tasks as Record<number, { tasks: { code: number; key: number }[] }> | undefined;
  const passing = tasksOf(player, TaskType.Week).find(
    ({ subType }) => subType === TaskDeed.HangUpSystemPassSection,
  );
  const shown = lists?.[TaskType.Week].tasks.find(({ code }) => code === passing?.code);
  expect(offlineHangUp?.sectionId).toBeGreaterThan(3);
  expect(shown?.key).toBe(offlineHangUp?.sectionId);
});

it('achievement rewards are claimed in order, each once', async () => {
  Object.assign(player.role.parts, { HangUpSystem: { section: 6, round: 1, record: 5 } });
  await expect(ask('GetAchievementRewards', { id: 5 })).rejects.toThrow();
  await ask('GetAchievementRewards', { id: 3 });
  await expect(ask('GetAchievementRewards', { id: 3 })).rejects.toThrow();
  expect((await ask('GetAchievementRewards', { id: 5 })).challengeInfo.targeted).toEqual([5]);
  await expect(ask('GetAchievementRewards', { id: 6 })).rejects.toThrow();
});

it('a torch burns only while its player watches, and makes the team stronger', async () => {
  Object.assign(player.role.parts, { HangUpSystem: { section: 12, round: 1, record: 11 } });
  Object.assign(player.role.parts, { Bag: { items: { [Item.Torch]: 3 } } });
  const left = () => part('HangUpSystem').torch['endDt'] - player.world.now;
  const strength = () => JSON.parse(battle().team[0].attr as unknown as string)[1];
  await ask('Challenge');
  const before = strength();
  await ask('UseTurret', { code: 1, num: 1 });
  await ask('UseTurret', { code: 1, num: 1 });
  await expect(ask('UseTurret', { code: 2, num: 1 })).rejects.toThrow();
  await ask('Challenge');
  expect(strength()).toBe(Math.round(before * 1.1));
  expect(left()).toBe(HOUR);
  await ask('RequestStopTurret');
  await sleep(100);
  await ask('RequestStartTurret');
  expect(left()).toBe(HOUR);
  await sleep(600);
  await win();
  // A device that falls asleep sends no request to stop the torch.
  await sleep(8 * HOUR);
  loginInfo(player);
  expect(left()).toBe(HOUR - 600);
});

it('an advertisement pays hours of earnings at once, three times a day and with a pause between', async () => {
  const hours = Number(ConstLO.get('ADHangUpRewardTime')?.constValue) / HOUR;
  for (const times of [1, 2, 3]) {
    const { clientReward, hangUpInfo } = await ask('GetADHangUpRewards');
    expect(amounts(clientReward)).toEqual(promised(claimable(earn({}, 1, hours * 60))));
    expect(hangUpInfo.hangUpADTimes).toBe(times);
    await expect(ask('GetADHangUpRewards')).rejects.toThrow();
    await sleep(HOUR);
  }
  await expect(ask('GetADHangUpRewards')).rejects.toThrow();
  await sleep(24 * HOUR);
  await ask('GetADHangUpRewards');
});

it('a VIP level adds gold to what is won and earned, also by a ticket, and makes the heroes stronger', async () => {
  const GOLD = 2;
  const goldOf = (reward: unknown) => amounts(reward).find(([, code]) => code === GOLD)?.[2] ?? 0;
  const ticket = async () => {
    give(player, [item(Item.QuickBattleTicket, 1)]);
    const wish = { code: Item.QuickBattleTicket, num: 1 };
    const reply = (await bag.inGame.UseProp?.(player, wish as never)) as Reply | undefined;
    return goldOf(reply?.clientReward);
  };
  const before = [await ticket(), player.role.fightCap ?? 0];
  // Level 6 adds 30 % gold, and 6 % to attack and life.
  give(player, [[EntityType.EEntityTypeExp, Experience.EExpTypeVip, 60 * 2 ** 5]]);
  expect((await ticket()) / before[0]).toBeCloseTo(1.3, 2);
  expect(player.role.fightCap).toBeGreaterThan(before[1]);
  expect(withMoreGold(player, [gold(1000), item(Item.Honey, 10)])).toEqual([
    gold(1300),
    item(Item.Honey, 10),
  ]);
});

it('a larger pot lets the team fight on for longer while its player is away', async () => {
  setLevels(12);
  loginInfo(player);
  const dayAway = async () => {
    const foughtDt = player.world.now;
    Object.assign(part('HangUpSystem'), { section: 1, round: 1, record: 0, foughtDt });
    await sleep(24 * HOUR);
    return loginInfo(player).offlineHangUp?.sectionId;
  };
  const usual = await dayAway();
  enlargePot(player, 12 * HOUR);
  expect(await dayAway()).toBeGreaterThan(usual ?? 0);
});

it('a larger pot fills for longer, but earnings that were missed before stay lost', async () => {
  await sleep(50 * HOUR);
  enlargePot(player, 2 * HOUR);
  for (const [slept, hours] of [
    [1, 13],
    [50, 14],
  ]) {
    await sleep(slept * HOUR);
    const { hangUpInfo } = await ask('GetHangUpInfo');
    expect(hangUpInfo.hangUpLimit).toBe(14 * HOUR);
    const shown = Math.min(player.world.now - hangUpInfo.hangUpLGDt, hangUpInfo.hangUpLimit);
    expect(Math.round(shown / HOUR)).toBe(hours);
    const rewards = Array.from(hangUpInfo.hangUpRewards, ({ type, code, num }) => [type, code, num]);
    expect(rewards).toEqual(promised(claimable(earn({}, 1, hours * 60))));
  }
});

it('earning time that was bought before an absence and delivered after it also counts for the absence', async () => {
  const boughtDt = player.world.now + 60;
  await sleep(20 * HOUR);
  enlargePot(player, 2 * HOUR, boughtDt);
  const { clientReward } = await ask('GetHangUpRewards');
  expect(amounts(clientReward)).toEqual(promised(claimable(earn({}, 1, 14 * 60))));
});

it('no hour counts twice if a card with more time has expired between a purchase and its delivery', async () => {
  await sleep(untilNextDay(player.world.now));
  await ask('GetHangUpRewards');
  const cardEnd = player.world.now + 24 * HOUR;
  grants.push((_, at) => [{ room: at < cardEnd ? 2 * HOUR : 0 }]);
  const boughtDt = player.world.now + 13 * HOUR;
  await sleep(48 * HOUR);
  enlargePot(player, 2 * HOUR, boughtDt);
  const { clientReward } = await ask('GetHangUpRewards');
  grants.pop();
  expect(amounts(clientReward)[0]).toEqual(promised(claimable(earn({}, 1, 16 * 60)))[0]);
});
