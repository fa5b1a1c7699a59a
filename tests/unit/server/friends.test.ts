import { beforeEach, describe, expect, it } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { CAN_LEVEL_TO_MODULEID } from '#core/constant/gameCodes';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import {
  AgreeRequestP_Friend_S2C,
  FriendGoodsOperation,
  NewCanRecordP_Friend_S2C,
  NewRequestP_Friend_S2C,
  PetCanInfoP_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { MailType } from '#proxy/proto/MailProto';
import { clock } from '#runtime/Clock';
import { LAST_NEIGHBOUR } from '#server/accounts/Accounts';
import { ErrorCode } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { friendStateOf } from '#server/game/friends/bonds';
import { bookOf, friendsOf } from '#server/game/friends/book';
import { heroesOf } from '#server/game/heroes/state';
import { person } from '#server/game/people/index';
import { lettersOf } from '#server/game/world/index';
import friend from '#server/modules/Friend';
import mail from '#server/modules/Mail';
import moduleTeam from '#server/modules/ModuleTeam';
import { diamonds } from '#tables/game/codes';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const [MINUTE, HOUR, DAY] = [60, 3600, 86_400];

let testWorld: TestWorld;
let anna: TestPlayer;
let bella: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld();
  anna = await come('anna');
  bella = await come('bella');
});

async function come(name: string): Promise<TestPlayer> {
  // Power of a neighbour at about stage 30.
  const fightCap = person(testWorld.world, 700)?.role.fightCap ?? 0;
  const testPlayer = await testWorld.join(name);
  adventureOf(testPlayer.player).record = adventureOf(testPlayer.player).section = 30;
  testPlayer.player.role.fightCap = fightCap;
  return testPlayer;
}

const pass = (seconds: number) => clock.advance(seconds * 1000);
const now = () => testWorld.world.now;
const news = <M extends object>({ pushes }: TestPlayer, type: new () => M) =>
  pushes.filter((push): push is M => push instanceof type);

async function befriend(): Promise<void> {
  await anna.ask(friend, 'AddFriend', { friendId: bella.id });
  await bella.ask(friend, 'AgreeRequest', { friendId: anna.id });
}

/** Offers a can of this owner that no player holds yet. */
function offerCan(owner: number, level: number): void {
  bookOf(anna.player).cans[owner] = { upDt: now(), level };
}

/** Sets `count` heroes, from the hero `first` on, as the team for cans of this level. */
async function send(testPlayer: TestPlayer, level: number, first = 0, count = 1): Promise<void> {
  const heroes = heroesOf(testPlayer.player).heroes.slice(first, first + count);
  const moduleId = CAN_LEVEL_TO_MODULEID[level];
  await testPlayer.ask(moduleTeam, 'ChangeModuleHeroList', {
    moduleId,
    heroList: heroes.map(({ uuid }, i) => ({ uuid, pos: i + 1 })),
  });
}

async function take(testPlayer: TestPlayer, owner: number, level: number, first = 0) {
  await send(testPlayer, level, first);
  return testPlayer.ask(friend, 'CaptureCan', { playerId: owner });
}

const refusal = (code: ErrorCode) => expect.objectContaining({ code });

describe('friends', () => {
  it('are there from the start, of about the same power, and neighbours accept a request within a day', async () => {
    const { friendList } = await anna.ask(friend, 'GetFriendList');
    const { requestList } = await anna.ask(friend, 'GetRequestList');
    const { recommendList } = await anna.ask(friend, 'GetRecommendList');
    expect([friendList.length, requestList.length, recommendList.length]).toEqual([12, 3, 10]);
    for (const { baseInfo } of friendList) {
      const strength = Number(baseInfo?.fightCap) / anna.player.role.fightCap;
      expect(strength).toBeGreaterThanOrEqual(0.5);
      expect(strength).toBeLessThanOrEqual(1.5);
    }
    const strangers = recommendList.map(({ baseInfo }) => Number(baseInfo?.playerId));
    expect(strangers).toContain(bella.id);
    const neighbour = strangers.find((id) => id !== bella.id) ?? 0;
    await anna.ask(friend, 'AddFriend', { friendId: neighbour });
    await pass(DAY);
    await anna.ask(friend, 'GetCanRecords');
    expect(friendsOf(anna.player, anna.id)).toContain(neighbour);
    expect(news(anna, AgreeRequestP_Friend_S2C)).toHaveLength(1);
  });

  it('are offered every week, by neighbours of about the player’s present power', async () => {
    await anna.ask(friend, 'GetFriendList');
    for (const equal of [500, 300]) {
      await anna.ask(friend, 'AgreeRequest', { friendId: 0 });
      await pass(7 * DAY);
      anna.player.role.fightCap = person(testWorld.world, equal)?.role.fightCap ?? 0;
      const { requestList } = await anna.ask(friend, 'GetRequestList');
      expect(requestList.length).toBeGreaterThan(0);
      for (const { baseInfo } of requestList) {
        const strength = Number(baseInfo?.fightCap) / anna.player.role.fightCap;
        expect(strength > 0.8 && strength < 1.25).toBe(true);
      }
    }
  });

  it('are not requested again by neighbours who were refused or blocked, even if few others are left', async () => {
    await anna.ask(friend, 'GetFriendList');
    await anna.ask(friend, 'RejectRequest', { friendId: 0 });
    const asked: number[] = [];
    for (let week = 0; week < 4; week++) {
      // Stronger than all neighbours, so that only the strongest few are similar.
      anna.player.role.fightCap = 1e12;
      await pass(7 * DAY);
      const { requestList } = await anna.ask(friend, 'GetRequestList');
      const ids = requestList.map(({ baseInfo }) => Number(baseInfo?.playerId));
      asked.push(...ids);
      for (const id of ids) {
        if (week % 2) await anna.ask(friend, 'RejectRequest', { friendId: id });
        else await anna.ask(mail, 'JoinMailBlackList', { blackId: id });
      }
    }
    expect(asked.length).toBeGreaterThan(2);
    expect(new Set(asked).size).toBe(asked.length);
  });

  it('are suggested in turn, players and neighbours', async () => {
    for (let i = 0; i < 12; i++) await come(`player${i}`);
    // This one hasn't logged in for 15 days.
    (await come('quitter')).player.role.seenDt = now() - 15 * DAY;
    const seen = new Set<number>();
    for (let i = 0; i < 3; i++) {
      friendStateOf(anna.player).freeDt = 0;
      const { recommendList } = await anna.ask(friend, 'RefreshRecommendList');
      const ids = recommendList.map(({ baseInfo }) => Number(baseInfo?.playerId));
      expect(ids.filter((id) => id > 100_000)).toHaveLength(5);
      for (const id of ids) seen.add(id);
    }
    // 13 other players, and always new neighbours.
    expect(seen.size).toBe(13 + 15);
  });

  it('are suggested free of charge as soon as the player’s clock says so, which may be a second early', async () => {
    const { lFreeDt } = await anna.ask(friend, 'RefreshRecommendList');
    const interval = Number(ConstLO.get('FriendFreeRefreshInterval')?.constValue);
    await pass(interval - 1);
    const { clientCost, lFreeDt: next } = await anna.ask(friend, 'RefreshRecommendList');
    expect([clientCost?.money.length, next]).toEqual([0, lFreeDt + interval - 1]);
  });

  it('are not suggested after either has blocked the other, even if they were before', async () => {
    const [pest, enemy] = [await come('pest'), await come('enemy')];
    const suggested = async (name: 'GetRecommendList' | 'RefreshRecommendList') =>
      Array.from((await anna.ask(friend, name)).recommendList, ({ baseInfo }) => Number(baseInfo?.playerId));
    expect(await suggested('GetRecommendList')).toEqual(expect.arrayContaining([pest.id, enemy.id]));
    await anna.ask(friend, 'JoinBlackList', { playerId: pest.id });
    await enemy.ask(mail, 'JoinMailBlackList', { blackId: anna.id });
    for (const name of ['GetRecommendList', 'RefreshRecommendList'] as const) {
      const ids = await suggested(name);
      expect(ids).toContain(bella.id);
      expect(ids).not.toContain(pest.id);
      expect(ids).not.toContain(enemy.id);
    }
  });

  it('two players can become friends, and part again', async () => {
    await anna.ask(friend, 'AddFriend', { friendId: bella.id });
    // A repeated request is pushed once.
    await anna.ask(friend, 'AddFriend', { friendId: bella.id });
    expect(news(bella, NewRequestP_Friend_S2C)).toHaveLength(1);
    await bella.ask(friend, 'AgreeRequest', { friendId: 0 });
    expect(news(anna, AgreeRequestP_Friend_S2C)[0].friendInfo?.baseInfo?.playerId).toBe(bella.id);
    await expect(anna.ask(friend, 'AddFriend', { friendId: bella.id })).rejects.toEqual(
      refusal(ErrorCode.AlreadyFriends),
    );
    await bella.ask(friend, 'DelFriend', { friendId: anna.id });
    // Anna's client may still show the friend.
    await anna.ask(friend, 'DelFriend', { friendId: bella.id });
    const gift = { operationType: FriendGoodsOperation.GiveOperation, friendId: bella.id };
    expect((await anna.ask(friend, 'OperateFriendGoods', gift)).goodsList).toHaveLength(0);
    const { friendList } = await anna.ask(friend, 'GetFriendList');
    expect(friendList.some(({ baseInfo }) => baseInfo?.playerId === bella.id)).toBe(false);
    await bella.ask(friend, 'JoinBlackList', { playerId: anna.id });
    await expect(anna.ask(friend, 'AddFriend', { friendId: bella.id })).rejects.toEqual(
      refusal(ErrorCode.Unwanted),
    );
    // A player whose letters are blocked can't become a friend either.
    const carl = await come('carl');
    await carl.ask(friend, 'AddFriend', { friendId: bella.id });
    await bella.ask(mail, 'JoinMailBlackList', { blackId: carl.id });
    await bella.ask(friend, 'AgreeRequest', { friendId: 0 });
    expect(friendsOf(bella.player, bella.id)).not.toContain(carl.id);
    await expect(carl.ask(friend, 'AddFriend', { friendId: bella.id })).rejects.toEqual(
      refusal(ErrorCode.Unwanted),
    );
  });

  it('can always be asked: the oldest of too many unanswered requests is forgotten', async () => {
    const carl = await come('carl');
    await anna.ask(friend, 'AddFriend', { friendId: carl.id });
    const { bonds } = bookOf(anna.player);
    for (let to = 0; to < 99; to++) bonds.push({ from: anna.id, to: LAST_NEIGHBOUR + 5000 + to, dt: now() });
    await anna.ask(friend, 'AddFriend', { friendId: bella.id });
    const requests = async (who: TestPlayer) => {
      const { requestList } = await who.ask(friend, 'GetRequestList');
      return Array.from(requestList, ({ baseInfo }) => baseInfo?.playerId);
    };
    expect(await requests(bella)).toContain(anna.id);
    expect(await requests(carl)).not.toContain(anna.id);
  });

  it('are limited in number for both sides, and requests beyond the limit stay open', async () => {
    const carl = await come('carl');
    await anna.ask(friend, 'AddFriend', { friendId: bella.id });
    const { bonds } = bookOf(anna.player);
    const fill = ({ id }: TestPlayer, left: number) => {
      for (let to = 2000; friendsOf(anna.player, id).length < 30 - left; to++)
        bonds.push({ from: id, to, dt: 1, isAgreed: true });
    };
    fill(anna, 0);
    await expect(bella.ask(friend, 'AgreeRequest', { friendId: anna.id })).rejects.toEqual(
      refusal(ErrorCode.FriendsFull),
    );
    await carl.ask(friend, 'AddFriend', { friendId: bella.id });
    await bella.ask(friend, 'GetRequestList');
    fill(bella, 2);
    await expect(bella.ask(friend, 'AgreeRequest', { friendId: 0 })).rejects.toEqual(
      refusal(ErrorCode.FriendsFull),
    );
    expect((await bella.ask(friend, 'GetFriendList')).friendList).toHaveLength(30);
    const { requestList } = await bella.ask(friend, 'GetRequestList');
    expect(requestList.map(({ baseInfo }) => baseInfo?.playerId)).toContain(anna.id);
    expect(requestList.length).toBe(3);
  });

  it('send a heart a day, which waits for a player who is away and pays once', async () => {
    await befriend();
    bella.leave();
    const operate = (testPlayer: TestPlayer, operationType: FriendGoodsOperation, friendId: number) =>
      testPlayer.ask(friend, 'OperateFriendGoods', { operationType, friendId });
    await operate(anna, FriendGoodsOperation.GiveOperation, bella.id);
    await pass(2 * DAY);
    bella = await come('bella');
    const { goodsList } = await bella.ask(friend, 'GetFriendGoodsInfo');
    const details = goodsList.find(({ playerId }) => playerId === anna.id)?.detailList[0];
    expect(details).toMatchObject({ hasToken: false, hasBeenToken: true, hasReceived: false });
    const treats = await operate(bella, FriendGoodsOperation.GetOperation, anna.id);
    expect(treats.clientReward?.money.length).toBe(1);
    // A repeated request, as after a lost answer, pays nothing.
    expect((await operate(bella, FriendGoodsOperation.GetOperation, anna.id)).clientReward).toBeUndefined();
  });
});

describe('cans', () => {
  beforeEach(befriend);

  it('are guarded until they can be opened, and then pay once', async () => {
    offerCan(anna.id, 2);
    const { capCans, powerInfo } = await take(bella, anna.id, 2);
    expect(capCans[0]).toMatchObject({
      level: 2,
      playerId: anna.id,
      openDt: now() + MINUTE,
      totalDt: MINUTE,
    });
    expect(powerInfo).toMatchObject({ power: 18, recoverDt: now(), capCount: 1 });
    const pushedInfo = news(anna, PetCanInfoP_Friend_S2C).at(-1)?.friendInfos[0];
    expect(pushedInfo).toMatchObject({ playerId: anna.id, canInfo: { level: 2, playerId: bella.id } });
    await pass(MINUTE);
    // From then on the can cannot be taken from its holder.
    await expect(take(anna, anna.id, 2)).rejects.toEqual(refusal(ErrorCode.CanReady));
    const { clientReward, clientCost, capCans: left } = await bella.ask(friend, 'OpenCan', { level: 2 });
    expect(clientReward?.money.length).toBeGreaterThan(0);
    expect([clientCost?.money.length, left.length]).toEqual([0, 0]);
    await expect(bella.ask(friend, 'OpenCan', { level: 2 })).rejects.toEqual(refusal(ErrorCode.CanGone));
    // The owner's next can comes after an hour.
    const { friendInfos } = await anna.ask(friend, 'GetFriendPetCanInfo');
    const nextCan = friendInfos.find(({ playerId }) => playerId === anna.id)?.canInfo;
    expect(nextCan).toMatchObject({ playerId: 0, refreshDt: now() + HOUR });
    // Stamina comes back by the server's clock.
    await pass(29 * MINUTE);
    expect((await bella.ask(friend, 'GetFriendPetCanInfo')).powerInfo).toMatchObject({ power: 19 });
  });

  it('are replaced after their holder has been away for three days, and their contents arrive by mail', async () => {
    offerCan(anna.id, 2);
    await take(bella, anna.id, 2);
    const annasCan = async () => {
      const { friendInfos } = await anna.ask(friend, 'GetFriendPetCanInfo');
      return friendInfos.find(({ playerId }) => playerId === anna.id)?.canInfo;
    };
    await pass(3 * DAY);
    expect((await annasCan())?.playerId).toBe(bella.id);
    await pass(MINUTE);
    expect(await annasCan()).toMatchObject({ playerId: 0, refreshDt: now() });
    expect((await bella.ask(friend, 'GetFriendPetCanInfo')).capCans).toHaveLength(0);
    const left = lettersOf(bella.player, bella.id).filter(({ kind }) => kind === MailType.EMailTypeReward);
    expect(left.map(({ amounts }) => amounts.length > 0)).toEqual([true]);
  });

  it('are free to open as soon as the holder’s clock shows that they are ripe, which may be a second early', async () => {
    offerCan(anna.id, 2);
    await take(bella, anna.id, 2);
    await pass(MINUTE - 1);
    const { clientReward, clientCost } = await bella.ask(friend, 'OpenCan', { level: 2 });
    expect(clientReward?.money.length).toBeGreaterThan(0);
    expect(clientCost?.money.length).toBe(0);
  });

  it('stay with the neighbour who has taken them, also if other friends of their owner come and go', async () => {
    const holder = async () => {
      const { friendInfos } = await anna.ask(friend, 'GetFriendPetCanInfo');
      return friendInfos.find(({ playerId }) => playerId === anna.id)?.canInfo?.playerId;
    };
    await pass(5 * HOUR);
    while (!(await holder())) await pass(HOUR / 2);
    const first = await holder();
    for (let from = 1; from <= 30; from++) {
      bookOf(anna.player).bonds.push({ from, to: anna.id, dt: now(), isAgreed: true });
    }
    expect(await holder()).toBe(first);
    for (const friendId of friendsOf(anna.player, anna.id).filter((id) => id !== first)) {
      await anna.ask(friend, 'DelFriend', { friendId });
      expect(await holder()).toBe(first);
    }
  });

  it('can be held three at a time, each of another level, and no hero guards two', async () => {
    const owners = friendsOf(bella.player, bella.id);
    expect(owners.length).toBeGreaterThan(0);
    const { friendList } = await bella.ask(friend, 'GetFriendList');
    const ids = friendList.map(({ baseInfo }) => Number(baseInfo?.playerId)).slice(0, 5);
    for (const [i, level] of [1, 1, 2, 3, 4].entries()) offerCan(ids[i], level);
    await take(bella, ids[0], 1, 0);
    await expect(take(bella, ids[1], 1, 1)).rejects.toThrow();
    await expect(send(bella, 2, 0)).rejects.toThrow();
    await take(bella, ids[2], 2, 1);
    await take(bella, ids[3], 3, 2);
    await send(bella, 4, 3);
    await expect(bella.ask(friend, 'CaptureCan', { playerId: ids[4] })).rejects.toThrow();
    // Giving up a can frees its heroes.
    await bella.ask(friend, 'GiveUpCan', { level: 1 });
    await take(bella, ids[4], 4, 0);
    const { capCans, powerInfo } = await bella.ask(friend, 'GetFriendPetCanInfo');
    expect(capCans.map(({ level }) => level).sort()).toEqual([2, 3, 4]);
    expect(powerInfo?.power).toBe(12);
  });

  it('can be won from their holder, who finds that in the records and may win them back', async () => {
    offerCan(anna.id, 1);
    await take(bella, anna.id, 1);
    // Her second can takes longer to open.
    await bella.ask(friend, 'GiveUpCan', { level: 1 });
    await take(bella, anna.id, 1);
    bella.leave();
    for (const hero of heroesOf(anna.player).heroes) hero.level = 60;
    await send(anna, 1, 0, 5);
    const robbed = await anna.ask(friend, 'CaptureCan', { playerId: anna.id });
    expect(robbed.capCans).toHaveLength(1);

    bella = await come('bella');
    const { capCans, friendInfos } = await bella.ask(friend, 'GetFriendPetCanInfo');
    expect(capCans).toHaveLength(0);
    expect(friendInfos.find(({ playerId }) => playerId === anna.id)?.canInfo?.playerId).toBe(anna.id);
    expect(news(bella, NewCanRecordP_Friend_S2C)).toHaveLength(1);
    const { records } = await bella.ask(friend, 'GetCanRecords');
    expect(records[0]).toMatchObject({
      tPlayerId: anna.id,
      level: 1,
      result: BattleOutcome.EBattleResultWin,
    });
    expect([records[0].lTeam?.team.length, records[0].rTeam?.team.length]).toEqual([3, 1]);

    for (const hero of heroesOf(bella.player).heroes) hero.level = 200;
    await send(bella, 1, 0, 5);
    expect((await bella.ask(friend, 'CaptureCan', { playerId: anna.id })).capCans).toHaveLength(1);
  });

  it('cost stamina also in a lost fight, and can’t be fought for without it', async () => {
    offerCan(anna.id, 1);
    await take(bella, anna.id, 1);
    await bella.ask(friend, 'GiveUpCan', { level: 1 });
    for (const hero of heroesOf(bella.player).heroes) hero.level = 90;
    await take(bella, anna.id, 1);
    await send(anna, 1);
    for (let power = 18; power >= 0; power -= 2) {
      const { powerInfo, capCans } = await anna.ask(friend, 'CaptureCan', { playerId: anna.id });
      expect([powerInfo?.power, capCans.length]).toEqual([power, 0]);
    }
    await expect(anna.ask(friend, 'CaptureCan', { playerId: anna.id })).rejects.toEqual(
      refusal(ErrorCode.NoStamina),
    );
  });

  it('cost stamina that recovers; who buys some in between keeps the time already waited', async () => {
    const power = async () => (await bella.ask(friend, 'GetFriendPetCanInfo')).powerInfo?.power;
    offerCan(anna.id, 2);
    await take(bella, anna.id, 2);
    const missing = 20 - Number(await power());
    await pass(29 * MINUTE);
    give(bella.player, [diamonds(1000)]);
    await bella.ask(friend, 'BuyPower', { num: missing });
    expect(await power()).toBe(20);
    await bella.ask(friend, 'GiveUpCan', { level: 2 });
    await pass(HOUR);
    await take(bella, anna.id, 2);
    await pass(MINUTE);
    expect(await power()).toBe(21 - missing);
  });

  it('are held by neighbours, too, and friends of the owner try to win them back at most every two hours', async () => {
    const { friendInfos } = await bella.ask(friend, 'GetFriendPetCanInfo');
    const free = friendInfos.filter(
      ({ canInfo }) => !canInfo?.playerId && Number(canInfo?.refreshDt) <= now(),
    );
    expect(free.length).toBeGreaterThan(1);
    expect(free.length).toBeLessThan(friendInfos.length);
    await pass(DAY);
    const before = bookOf(bella.player).fights.length;
    expect(before).toBe(0);
    const neighbour = friendsOf(bella.player, bella.id).find((id) => id < 100_000) ?? 0;
    offerCan(neighbour, 5);
    for (const hero of heroesOf(bella.player).heroes) hero.level = 300;
    await send(bella, 5, 0, 3);
    await bella.ask(friend, 'CaptureCan', { playerId: neighbour });
    const can = bookOf(bella.player).cans[neighbour];
    // The can opens only after a day.
    Object.assign(can, { openDt: now() + DAY, totalDt: DAY });
    bella.leave();
    await pass(20 * HOUR);
    bella = await come('bella');
    const { records } = await bella.ask(friend, 'GetCanRecords');
    expect(records.length).toBeGreaterThan(3);
    const times = records.map(({ dt }) => Number(dt));
    for (const [i, dt] of times.entries()) if (i) expect(times[i - 1] - dt).toBeGreaterThanOrEqual(2 * HOUR);
    for (const { cBaseInfo } of records)
      expect(person(testWorld.world, Number(cBaseInfo?.playerId))).toBeDefined();
  });
});
