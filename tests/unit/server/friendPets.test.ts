import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeEach, describe, expect, it } from 'vitest';
import { BattleOutcome, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import {
  MasterChangeP_FriendPet_S2C,
  NewMailP_FriendPet_S2C,
  WorkEndP_FriendPet_S2C,
  WorkNewRecordP_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import {
  PetIdentity,
  PetMailStatus,
  PetMailType,
  PetMasterP_Friend_S2C,
  PetRecordType,
  PetWorkEnd,
  PowerInfoP_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { MailType } from '#proxy/proto/MailProto';
import { clock } from '#runtime/Clock';
import { ErrorCode } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { beginWork, endWork } from '#server/game/friendPets/work';
import { person } from '#server/game/people/index';
import { lettersOf } from '#server/game/world/index';
import friend from '#server/modules/Friend';
import pets from '#server/modules/FriendPet';
import playerInfo from '#server/modules/PlayerInfo';
import { diamonds } from '#tables/game/codes';
import { createTestWorld, startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const [MINUTE, HOUR, DAY] = [60, 3600, 86_400];
const STAGE = 100;

let testWorld: TestWorld;
let anna: TestPlayer;
let bella: TestPlayer;
let carla: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld();
  [anna, bella, carla] = [await come('anna', 100), await come('bella', 80), await come('carla', 130)];
});

/** Logs in a player with room for two pets, with the team of a neighbour at this stage. */
async function come(name: string, stage: number): Promise<TestPlayer> {
  const testPlayer = await testWorld.join(name);
  const { player } = testPlayer;
  const ids = Array.from({ length: 1000 }, (_, i) => 1000 - i);
  const model = ids
    .map((id) => person(testWorld.world, id))
    .find((who) => who && adventureOf(who).section >= stage);
  const { Hero, Equip, Summoner } = structuredClone(model?.role.parts ?? {});
  Object.assign(player.role.parts, { Hero, Equip, Summoner });
  player.role.fightCap = model?.role.fightCap ?? 0;
  adventureOf(player).record = adventureOf(player).section = STAGE;
  return testPlayer;
}

const pass = (seconds: number) => clock.advance(seconds * 1000);
const now = () => testWorld.world.now;
const news = <M extends object>({ pushes }: TestPlayer, type: new () => M) =>
  pushes.filter((push): push is M => push instanceof type);
const refusal = (code: ErrorCode) => expect.objectContaining({ code });
const ids = (list: ArrayLike<{ baseInfo?: { playerId: number } }>) =>
  Array.from(list, ({ baseInfo }) => baseInfo?.playerId);

describe('a pet', () => {
  it('works for its master for four hours, and both are paid once', async () => {
    const caught = await anna.ask(pets, 'CatchPet', { playerId: bella.id });
    expect(ids(caught.petInfos)).toEqual([bella.id]);
    expect(caught.timesInfo?.catchTimes).toBe(4);
    expect(news(anna, SBattleInfoP_Battle_S2C)[0].result).toBe(BattleOutcome.EBattleResultWin);
    expect(news(anna, PowerInfoP_Friend_S2C)[0].powerInfo?.power).toBe(19);
    expect(news(bella, MasterChangeP_FriendPet_S2C)[0].master?.baseInfo?.playerId).toBe(anna.id);

    await pass(HOUR);
    const reply = await anna.ask(playerInfo, 'GetPublicPlayerMaster', { playerId: bella.id });
    expect([reply.identity, reply.publicPlayer?.baseInfo?.playerId]).toEqual([PetIdentity.Pet, anna.id]);
    const brought = Number(reply.gives[0].num);
    expect(brought).toBeGreaterThan(0);

    await pass(5 * HOUR);
    const standing = await anna.ask(pets, 'GetFriendPetInfo');
    expect([standing.petInfos.length, standing.workInfos.length]).toEqual([0, 1]);
    const [work] = standing.workInfos;
    expect(work).toMatchObject({ identity: PetIdentity.Master, reason: PetWorkEnd.WorkEnd });
    expect(Number(work.endDt) - Number(work.startDt)).toBe(4 * HOUR);
    expect(Number(work.rewards[0].num) / brought).toBeCloseTo(4, 1);
    const paid = await anna.ask(pets, 'GetWorkRewards', { uuids: [work.uuid] });
    expect([paid.clientReward?.money[0].num, paid.workInfos.length]).toEqual([work.rewards[0].num, 0]);
    // A repeated request, as after a lost answer, pays nothing.
    const again = await anna.ask(pets, 'GetWorkRewards', { uuids: [work.uuid] });
    expect(again.clientReward?.money.length).toBe(0);
    // A player can't claim the pay of another.
    const [hers] = (await bella.ask(pets, 'GetFriendPetInfo')).workInfos;
    await anna.ask(pets, 'GetWorkRewards', { uuids: [hers.uuid] });
    const bellasPay = await bella.ask(pets, 'GetWorkRewards', { uuids: [hers.uuid] });
    expect(Number(bellasPay.clientReward?.money[0].num)).toBeGreaterThan(0);
  });

  it('can be won from its master, who is told, and may take revenge', async () => {
    await anna.ask(pets, 'CatchPet', { playerId: bella.id });
    anna.leave();
    await pass(MINUTE);
    await carla.ask(pets, 'CatchPet', { playerId: bella.id });
    expect(news(bella, WorkEndP_FriendPet_S2C)[0].workInfos[0]).toMatchObject({ reason: PetWorkEnd.Rob });
    expect(news(bella, MasterChangeP_FriendPet_S2C).at(-1)?.master?.baseInfo?.playerId).toBe(carla.id);

    anna = await come('anna', 160);
    expect((await anna.ask(pets, 'GetFriendPetInfo')).petInfos).toHaveLength(0);
    const [letter] = (await anna.ask(pets, 'GetPetMailList')).mailList;
    expect(letter).toMatchObject({ type: PetMailType.CatchPet2, status: PetMailStatus.Unread });
    expect(letter.master?.playerId).toBe(carla.id);
    const { revengeInfos } = await anna.ask(pets, 'GetRevengeList');
    expect(revengeInfos[0]).toMatchObject({ baseInfo: { playerId: carla.id }, pet: { playerId: bella.id } });
    expect((await anna.ask(pets, 'GetRecords')).petRecords.map(({ type }) => type)).toEqual([
      PetRecordType.CatchPet2,
      PetRecordType.CatchPet1,
    ]);
    await anna.ask(pets, 'CatchPet', { playerId: carla.id });
    expect((await anna.ask(pets, 'GetRevengeList')).revengeInfos).toHaveLength(0);
    // A pet can't catch its master: it has to rebel.
    await expect(carla.ask(pets, 'CatchPet', { playerId: anna.id })).rejects.toThrow();
  });

  it('may rebel, ask each friend for help once a day, or be released', async () => {
    await anna.ask(pets, 'CatchPet', { playerId: bella.id });
    const lost = await bella.ask(pets, 'Rebel');
    expect([lost.master?.baseInfo?.playerId, lost.timesInfo?.rebelTimes]).toEqual([anna.id, 4]);
    expect(news(anna, NewMailP_FriendPet_S2C)[0].newMail).toMatchObject({
      type: PetMailType.Rebel,
      result: BattleOutcome.EBattleResultLose,
    });
    // Only friends and guild mates can help.
    await expect(bella.ask(pets, 'AskForHelp', { playerId: carla.id })).rejects.toThrow();
    await carla.ask(friend, 'AddFriend', { friendId: bella.id });
    await bella.ask(friend, 'AgreeRequest', { friendId: carla.id });
    const helped = await bella.ask(pets, 'AskForHelp', { playerId: carla.id });
    expect(helped.master).toBeUndefined();
    expect(helped.timesInfo?.askHelpIds.map(Number)).toEqual([carla.id]);
    expect(news(anna, WorkEndP_FriendPet_S2C)[0].workInfos[0].reason).toBe(PetWorkEnd.AskHelp);
    await expect(bella.ask(pets, 'Rebel')).rejects.toEqual(refusal(ErrorCode.PetGone));

    await anna.ask(pets, 'CatchPet', { playerId: bella.id });
    await expect(bella.ask(pets, 'AskForHelp', { playerId: carla.id })).rejects.toThrow();
    expect((await anna.ask(pets, 'ReleasePet', { playerId: bella.id })).petInfos).toHaveLength(0);
    await expect(anna.ask(pets, 'ReleasePet', { playerId: bella.id })).rejects.toEqual(
      refusal(ErrorCode.PetGone),
    );
  });

  it('plays games with its master, and the master plays others with it', async () => {
    await anna.ask(pets, 'CatchPet', { playerId: bella.id });
    const played = await anna.ask(pets, 'Interact', { playerId: bella.id, id: 1 });
    expect([played.timesInfo?.interactTimes, played.clientReward?.money.length]).toEqual([
      4,
      expect.any(Number),
    ]);
    await expect(anna.ask(pets, 'Interact', { playerId: bella.id, id: 4 })).rejects.toThrow();
    await bella.ask(pets, 'Interact', { playerId: anna.id, id: 4 });
    expect(news(anna, WorkNewRecordP_FriendPet_S2C).at(-1)).toMatchObject({
      playerId: bella.id,
      petRecords: [{ type: PetRecordType.Interact, id: 4 }],
    });
    for (let i = 0; i < 4; i++) await anna.ask(pets, 'Interact', { playerId: bella.id, id: 2 });
    await expect(anna.ask(pets, 'Interact', { playerId: bella.id, id: 2 })).rejects.toEqual(
      refusal(ErrorCode.NoTriesToday),
    );
  });
});

it('a pet caught, robbed or released through one protocol is so for the other one, too', async () => {
  const { petInfos } = await anna.ask(friend, 'RefreshPetList');
  expect(ids(petInfos)).toEqual(expect.arrayContaining([bella.id, carla.id]));
  const { petPlayers, powerInfo } = await anna.ask(friend, 'ChalPetPlayer', { playerId: bella.id });
  expect([ids(petPlayers), powerInfo?.power]).toEqual([[bella.id], 19]);
  expect(ids((await anna.ask(pets, 'GetFriendPetInfo')).petInfos)).toEqual([bella.id]);
  const masterOfBella = async () =>
    (await bella.ask(friend, 'GetFriendPetCanInfo')).master?.baseInfo?.playerId;
  expect(await masterOfBella()).toBe(anna.id);

  await carla.ask(pets, 'CatchPet', { playerId: bella.id });
  expect(news(anna, PetMasterP_Friend_S2C).at(-1)?.petPlayers).toHaveLength(0);
  expect(news(bella, PetMasterP_Friend_S2C).at(-1)?.master?.baseInfo?.playerId).toBe(carla.id);
  await expect(anna.ask(friend, 'FreePetPlayer', { playerId: bella.id })).rejects.toEqual(
    refusal(ErrorCode.PetGone),
  );
  await carla.ask(friend, 'FreePetPlayer', { playerId: bella.id });
  expect(await masterOfBella()).toBeUndefined();
  expect((await bella.ask(pets, 'GetFriendPetInfo')).workInfos).toHaveLength(2);
});

it('pets that an older version has stored among the friends keep their master, and are paid', async () => {
  const { folder } = testWorld.world.accounts.files;
  await testWorld.close();
  const friends = { bonds: [], hearts: {}, cans: {}, fights: [], masters: { [bella.id]: anna.id } };
  writeFileSync(join(folder, 'world/all/Friends.json'), JSON.stringify(friends));
  for (const hours of [0, 5]) {
    testWorld = createTestWorld(folder);
    await pass(hours * HOUR);
    anna = await testWorld.join('anna');
    const { petInfos, workInfos } = await anna.ask(pets, 'GetFriendPetInfo');
    expect([ids(petInfos), ids(workInfos)]).toEqual(hours ? [[], [bella.id]] : [[bella.id], []]);
    await testWorld.close();
  }
});

it('pays for all work, also for more than the list of ended works holds', async () => {
  const { world } = testWorld;
  for (let i = 0; i < 60; i++) {
    beginWork(world, bella.id, anna.id);
    await pass(MINUTE);
    endWork(world, bella.id, PetWorkEnd.Release);
  }
  const { workInfos } = await anna.ask(pets, 'GetFriendPetInfo');
  const letters = lettersOf(anna.player, anna.id).filter(({ kind }) => kind === MailType.EMailTypeReward);
  expect([workInfos.length, letters.length]).toEqual([50, 10]);
  expect(letters[0].amounts[0][2]).toBe(Number(workInfos[0].rewards[0].num));
});

it('offers other players as pets, and refuses more of them than there is room for', async () => {
  const { petInfos } = await anna.ask(pets, 'SelectPetList');
  expect(petInfos).toHaveLength(10);
  const offered = ids(petInfos).map(Number);
  expect(offered).toEqual(expect.arrayContaining([bella.id, carla.id]));
  // Some of the offered players have a master already, though not in each list.
  const hasMaster = async () => {
    const { petInfos: others } = await anna.ask(pets, 'SelectPetList');
    return others.some(({ masterInfo }) => masterInfo);
  };
  for (let tries = 20; !(await hasMaster()); tries--) {
    expect(tries).toBeGreaterThan(0);
    await pass(HOUR);
  }
  anna = await come('anna', 200);
  const [first, second, third] = offered;
  await anna.ask(pets, 'CatchPet', { playerId: first });
  await anna.ask(pets, 'CatchPet', { playerId: second });
  await expect(anna.ask(pets, 'CatchPet', { playerId: third })).rejects.toThrow();
  expect((await anna.ask(pets, 'GetFriendPetInfo')).petInfos).toHaveLength(2);

  // Bought tries are kept until they are used.
  give(anna.player, [diamonds(1000)]);
  expect((await anna.ask(pets, 'BuyCatchTimes', { num: 1 })).timesInfo?.catchTimes).toBe(4);
  await pass(DAY);
  const { timesInfo } = await anna.ask(pets, 'GetFriendPetInfo');
  expect(timesInfo).toMatchObject({ catchTimes: 6, buyCatchTimes: 0 });
});

it('keeps letters until they are deleted, and adds the teams to a letter that is opened', async () => {
  await anna.ask(pets, 'CatchPet', { playerId: bella.id });
  await anna.ask(pets, 'ReleasePet', { playerId: bella.id });
  const { mailList } = await bella.ask(pets, 'GetPetMailList');
  expect(mailList.map(({ type }) => type)).toEqual([PetMailType.Release, PetMailType.CatchPet1]);
  expect(Number(mailList[0].expireTime)).toBeGreaterThan(now());
  expect(mailList[1].master?.info).toBeUndefined();
  // Deleting all letters keeps the unread ones.
  expect((await bella.ask(pets, 'DelPetMail', { uuid: '' })).delList).toHaveLength(0);
  const { petMail } = await bella.ask(pets, 'ReadPetMail', { uuid: mailList[1].uuid });
  expect([petMail?.status, petMail?.master?.info?.heroList.length]).toEqual([
    PetMailStatus.Read,
    expect.any(Number),
  ]);
  await bella.ask(pets, 'ReadPetMail', { uuid: '' });
  const read = (await bella.ask(pets, 'GetPetMailList')).mailList;
  expect(read.every(({ status }) => status === PetMailStatus.Read)).toBe(true);
  expect((await bella.ask(pets, 'DelPetMail', { uuid: read[0].uuid })).delList).toEqual([read[0].uuid]);
  expect((await bella.ask(pets, 'DelPetMail', { uuid: '' })).delList).toEqual([read[1].uuid]);
  expect((await bella.ask(pets, 'GetPetMailList')).mailList).toHaveLength(0);
});

it('shows all players what has happened, and pays for a like once', async () => {
  await anna.ask(pets, 'CatchPet', { playerId: bella.id });
  const { records, countInfo } = await carla.ask(pets, 'GetBroadcastRecords');
  expect(records.length).toBeGreaterThan(5);
  expect([countInfo?.likeRewardCount, countInfo?.likeRecords.length]).toEqual([10, 0]);
  const mine = records.find(({ baseInfo }) => baseInfo?.playerId === anna.id);
  const { clientReward, countInfo: counted } = await carla.ask(pets, 'Like', { id: mine?.id });
  expect([clientReward?.money.length, counted?.likeRewardCount]).toEqual([1, 9]);
  expect((await carla.ask(pets, 'Like', { id: mine?.id })).clientReward?.money.length).toBe(0);
  expect((await anna.ask(pets, 'GetBroadcastRecords')).countInfo?.likedCount).toBe(1);
  // Newer records replace the older ones, whose likes then count for nothing.
  await pass(DAY);
  const late = await carla.ask(pets, 'Like', { id: mine?.id });
  expect([late.clientReward?.money.length, late.countInfo?.likeRewardCount]).toEqual([0, 10]);
});

it('lets at most one neighbour a day try to catch an absent player, who can then get free', async () => {
  await pass(DAY);
  const outcomes = new Set<number>();
  for (let day = 0; day < 12; day++) {
    anna.leave();
    const left = now();
    await pass(23 * HOUR);
    anna = await come('anna', 100);
    const { mailList } = await anna.ask(pets, 'GetPetMailList');
    const nets = mailList.filter(
      ({ type, sendTime }) => type === PetMailType.CatchPet1 && Number(sendTime) > left,
    );
    expect(nets.length).toBeLessThanOrEqual(1);
    for (const { result } of nets) outcomes.add(result);
    const { master } = await anna.ask(pets, 'GetFriendPetInfo');
    if (master) expect((await anna.ask(pets, 'Rebel')).master).toBeUndefined();
  }
  expect([...outcomes].sort()).toEqual([BattleOutcome.EBattleResultWin, BattleOutcome.EBattleResultLose]);
  const { workInfos } = await anna.ask(pets, 'GetFriendPetInfo');
  for (const { rewards } of workInfos) expect(Number(rewards[0].num)).toBeGreaterThan(0);
});
