import { readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { beforeEach, expect, it, onTestFinished } from 'vitest';
import { GuildDailyActNumRewardLO, GuildLevelUpgradeLO, GuildTranscriptLO } from '#config/table/guild';
import { ChatChannel, ChatJump, NewMessageP_Chat_S2C } from '#proxy/proto/ChatProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import {
  type CreateGuild_Guild_C2S,
  GuildActionLogP_Guild_S2C,
  GuildLogType,
  GuildOperationType,
  GuildPosition,
  GuildUpdateP_Guild_S2C,
  GuildUpdateType,
} from '#proxy/proto/GuildProto';
import { GuildTranscriptInfoP_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { MailType } from '#proxy/proto/MailProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { clock } from '#runtime/Clock';
import { ErrorCode } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { pageOf } from '#server/game/chat/talk';
import { dayOf } from '#server/game/days';
import { amountsOf, entityKinds, give, sums } from '#server/game/entities';
import { enter, type Guild, guildOf, guildsOf, memberOf, newMember } from '#server/game/guild/state';
import type { Plain } from '#server/game/handlers';
import { heroInfo } from '#server/game/heroes/hero';
import { heroesOf } from '#server/game/heroes/state';
import { cardOf } from '#server/game/people/index';
import { ranksOf } from '#server/game/rankings/rankings';
import { lettersOf } from '#server/game/world/index';
import { turn } from '#server/game/world/inTurns';
import guild from '#server/modules/Guild';
import skills from '#server/modules/GuildSkill';
import boss from '#server/modules/GuildTranscript';
import { createTestWorld, startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const DAY = 86_400;
const {
  EGuildPositionTypeNone: NONE,
  EGuildPositionTypeOridinary: MEMBER,
  EGuildPositionTypePresbyter: ELDER,
  EGuildPositionTypeVicePresident: DEPUTY,
  EGuildPositionTypePresident: LEADER,
} = GuildPosition;

let testWorld: TestWorld;
let anna: TestPlayer;
let bella: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld();
  anna = await newcomer('anna');
  bella = await newcomer('bella');
});

const money = (code: Currency, num: number) => [EntityType.EEntityTypeMoney, code, num] as const;

/** Logs in a player who has unlocked guilds and can pay for one. */
async function newcomer(name: string): Promise<TestPlayer> {
  const testPlayer = await testWorld.join(name);
  adventureOf(testPlayer.player).record = 60;
  give(testPlayer.player, [
    money(Currency.EPropertyTypeDiamond, 5000),
    money(Currency.EPropertyTypeDevote, 5000),
    money(Currency.EPropertyTypeGold, 1e7),
  ]);
  return testPlayer;
}

const pass = (seconds: number) => clock.advance(seconds * 1000);
const owned = ({ player }: TestPlayer, code: Currency) =>
  entityKinds[EntityType.EEntityTypeMoney]?.count?.(player, code) ?? 0;
const homeOf = ({ player }: TestPlayer) => guildOf(player) as Guild;
const positionOf = async (who: TestPlayer) => (await who.ask(guild, 'GetPlayerGuild')).playerGuild?.position;
const updates = ({ pushes }: TestPlayer) =>
  pushes.flatMap((push) => (push instanceof GuildUpdateP_Guild_S2C ? push.updateType : []));
const operate = (who: TestPlayer, operationType: GuildOperationType, id = 0) =>
  who.ask(guild, 'GuildOperation', { operationType, id });

const wanted: Plain<CreateGuild_Guild_C2S> = {
  name: '晨光骑士团',
  icon: 'gonghui_img_tuan1',
  avatar: 'gonghui_img_qizi1',
  notice: '来吧',
  requireInfo: { agreeAll: false },
  inviteContent: '一起来玩',
};
const createGuild = (who: TestPlayer, change: Plain<CreateGuild_Guild_C2S> = {}) =>
  who.ask(guild, 'CreateGuild', { ...wanted, ...change });

it('a new world has eight guilds of neighbours, with different sizes and rules for joining', async () => {
  const { guildList } = await anna.ask(guild, 'GetGuildList');
  const guilds = [...guildList];
  expect(guilds.map(({ num }) => num)).toEqual([30, 24, 30, 22, 20, 18, 20, 16]);
  const isFull = (each: (typeof guilds)[number]) => each.num === GuildLevelUpgradeLO.get(each.level)?.mLimit;
  expect(guilds.filter(isFull)).toHaveLength(1);
  expect(guilds.filter(({ requireInfo }) => requireInfo?.requireFightCap)).toHaveLength(2);
  const [slow, ...others] = guilds.filter(({ requireInfo }) => !requireInfo?.agreeAll);
  expect(others).toEqual([]);
  const full = guilds.find(isFull);
  await expect(operate(anna, GuildOperationType.Join, full?.id)).rejects.toMatchObject({
    code: ErrorCode.GuildFull,
  });
  await expect(operate(anna, GuildOperationType.Join, guilds[0].id)).rejects.toMatchObject({
    code: ErrorCode.TooWeak,
  });

  // This guild answers an application after a while.
  await operate(anna, GuildOperationType.Join, slow.id);
  expect([...(await anna.ask(guild, 'GetApplyGuild')).guildList].map(({ id }) => id)).toEqual([slow.id]);
  expect(await positionOf(anna)).toBe(NONE);
  await pass(21);
  expect(await positionOf(anna)).toBe(MEMBER);
  expect(updates(anna)).toEqual([GuildUpdateType.Base]);
  expect(cardOf(anna.player).guild?.id).toBe(slow.id);

  // The other guilds accept players at once.
  const open = guilds.find(
    (each) => !isFull(each) && each.requireInfo?.agreeAll && !each.requireInfo.requireFightCap,
  );
  await operate(bella, GuildOperationType.Join, open?.id);
  expect(await positionOf(bella)).toBe(MEMBER);
  const list = ranksOf(anna.player, RankingType.RankingTypeGuild);
  expect(list).toHaveLength(8);
  expect(list[0].guildBaseInfo?.num).toBe(30);
});

it('a player founds a guild; others apply, withdraw, apply again and are accepted', async () => {
  const before = owned(anna, Currency.EPropertyTypeDiamond);
  await expect(createGuild(anna, { name: '蜂蜜茶会' })).rejects.toMatchObject({ code: ErrorCode.NameTaken });
  await expect(createGuild(anna, { name: '官方联盟' })).rejects.toMatchObject({
    code: ErrorCode.ForbiddenWords,
  });
  await expect(createGuild(anna, { icon: 'gonghui_img_tuan5' })).rejects.toThrow();
  expect(owned(anna, Currency.EPropertyTypeDiamond)).toBe(before);

  const { playerGuild, guildDetail } = await createGuild(anna);
  expect(owned(anna, Currency.EPropertyTypeDiamond)).toBe(before - 500);
  expect(playerGuild?.position).toBe(LEADER);
  expect(guildDetail?.guild).toMatchObject({ name: '晨光骑士团', num: 1, presidentId: anna.id });
  await expect(createGuild(anna, { name: '另一个' })).rejects.toMatchObject({ code: ErrorCode.HasGuild });

  const { id } = homeOf(anna);
  await pass(5);
  await bella.ask(guild, 'GetPlayerGuild');
  const invitations = bella.pushes.flatMap((push) =>
    push instanceof NewMessageP_Chat_S2C ? (push.message?.params ?? '') : [],
  );
  expect(invitations).toContain(JSON.stringify([[ChatJump.JumpModule, '晨光骑士团', id, Feature.GuildHall]]));
  bella.pushes.length = 0;
  await operate(bella, GuildOperationType.Join, id);
  expect(updates(anna)).toContain(GuildUpdateType.Apply);
  await expect(operate(bella, GuildOperationType.Join, id)).rejects.toThrow();
  await operate(bella, GuildOperationType.CancelJoin, id);
  expect((await anna.ask(guild, 'GetApplyList')).applyList).toHaveLength(0);
  await operate(bella, GuildOperationType.Join, id);
  expect([...(await anna.ask(guild, 'GetApplyList')).applyList][0].baseInfo?.playerId).toBe(bella.id);
  await operate(anna, GuildOperationType.AgreeJoin, bella.id);
  expect(updates(bella)).toEqual([GuildUpdateType.Base]);
  expect(await positionOf(bella)).toBe(MEMBER);

  // A member who leaves has to wait before joining again; one who was dismissed doesn't.
  await operate(bella, GuildOperationType.Quit);
  await expect(operate(bella, GuildOperationType.Join, id)).rejects.toMatchObject({
    code: ErrorCode.LeftLately,
  });
  await pass(DAY);
  await operate(bella, GuildOperationType.Join, id);
  await operate(anna, GuildOperationType.AgreeAll);
  await operate(anna, GuildOperationType.TickOut, bella.id);
  expect(await positionOf(bella)).toBe(NONE);
  // Screens may still show her as a member for a moment, her own as well.
  await expect(operate(anna, GuildOperationType.AppointVice, bella.id)).rejects.toMatchObject({
    code: ErrorCode.NotListed,
  });
  await expect(bella.ask(guild, 'GuildDevote')).rejects.toMatchObject({ code: ErrorCode.NoGuild });
  await operate(bella, GuildOperationType.Join, id);
});

it('tells all officers when an applicant is rejected by one of them, or founds another guild', async () => {
  await createGuild(anna);
  const [carla, home] = [await newcomer('carla'), homeOf(anna)];
  enter(carla.player, home, newMember(carla.id, testWorld.world.now, ELDER));
  const endings = [
    () => operate(anna, GuildOperationType.RejectJoin, bella.id),
    () => operate(anna, GuildOperationType.RejectAll),
    () => createGuild(bella, { name: '银月花园' }),
  ];
  for (const end of endings) {
    await operate(bella, GuildOperationType.Join, home.id);
    carla.pushes.length = 0;
    await end();
    expect([home.applicants, updates(carla)]).toEqual([[], [GuildUpdateType.Apply]]);
  }
});

it('refuses each operation to positions without the right for it', async () => {
  const { AppointVice, RelieveVice, TickOut, Transfer, AppointPresbyter, RelievePresbyter } =
    GuildOperationType;
  const { AgreeJoin, AgreeAll, RejectJoin, RejectAll } = GuildOperationType;
  await createGuild(anna);
  const home = homeOf(anna);
  home.nextApplicant = undefined;
  const [me, other, applicant] = [await newcomer('carla'), await newcomer('dora'), await newcomer('emma')];
  const setPosition = (who: TestPlayer, position: GuildPosition) => {
    const member = memberOf(home, who.id);
    if (member) member.position = position;
    else enter(who.player, home, newMember(who.id, testWorld.world.now, position));
  };
  const toMembers = [AppointVice, RelieveVice, TickOut, Transfer, AppointPresbyter, RelievePresbyter];
  const allowed = new Map<string, GuildOperationType[]>([
    [`${LEADER} ${DEPUTY}`, [Transfer, AppointPresbyter, RelieveVice, TickOut]],
    [`${LEADER} ${ELDER}`, [Transfer, AppointVice, RelievePresbyter, TickOut]],
    [`${LEADER} ${MEMBER}`, [Transfer, AppointVice, AppointPresbyter, TickOut]],
    [`${DEPUTY} ${ELDER}`, [RelievePresbyter, TickOut]],
    [`${DEPUTY} ${MEMBER}`, [AppointPresbyter, TickOut]],
    [`${ELDER} ${MEMBER}`, [TickOut]],
  ]);
  const answers = async (act: Promise<unknown>) => act.then(() => true).catch(({ code }) => code);
  for (const myPosition of [LEADER, DEPUTY, ELDER, MEMBER]) {
    for (const otherPosition of [LEADER, DEPUTY, ELDER, MEMBER]) {
      for (const operation of toMembers) {
        setPosition(me, myPosition);
        setPosition(other, otherPosition);
        const isAllowed = allowed.get(`${myPosition} ${otherPosition}`)?.includes(operation);
        const what = `${GuildPosition[myPosition]} ${GuildOperationType[operation]} ${GuildPosition[otherPosition]}`;
        expect([what, await answers(operate(me, operation, other.id))]).toEqual([
          what,
          isAllowed || ErrorCode.NoRight,
        ]);
      }
    }
  }

  const rules = { requireInfo: { agreeAll: false }, inviteContent: '' };
  const flag = { icon: 'gonghui_img_tuan2', avatar: 'gonghui_img_qizi2' };
  for (const myPosition of [LEADER, DEPUTY, ELDER, MEMBER]) {
    setPosition(me, myPosition);
    const acts: [string, GuildPosition, () => Promise<unknown>][] = [
      ['name', DEPUTY, () => me.ask(guild, 'ChangeName', { name: `新的名字${myPosition}` })],
      ['notice', DEPUTY, () => me.ask(guild, 'SetNotice', { notice: '你好' })],
      ['rules', ELDER, () => me.ask(guild, 'ModifyRequire', rules)],
      ['flag', ELDER, () => me.ask(guild, 'ChangeAvatar', flag)],
      ...[RejectJoin, RejectAll, AgreeAll, AgreeJoin].map(
        (operation): [string, GuildPosition, () => Promise<unknown>] => [
          GuildOperationType[operation],
          ELDER,
          async () => {
            if (!guildOf(applicant.player) && !home.applicants.length)
              await operate(applicant, GuildOperationType.Join, home.id);
            return operate(me, operation, applicant.id);
          },
        ],
      ),
    ];
    for (const [what, least, act] of acts) {
      expect([myPosition, what, await answers(act())]).toEqual([
        myPosition,
        what,
        myPosition >= least || ErrorCode.NoRight,
      ]);
      if (guildOf(applicant.player)) await operate(anna, TickOut, applicant.id).catch(() => {});
    }
    // Members without the right to accept applications don't see them either.
    expect((await me.ask(guild, 'GetApplyList')).applyList).toHaveLength(0);
  }

  // Players outside the guild have no rights in it, and can't leave it.
  for (const operation of [
    ...toMembers,
    AgreeJoin,
    AgreeAll,
    RejectJoin,
    RejectAll,
    GuildOperationType.Quit,
  ]) {
    await expect(operate(bella, operation, other.id)).rejects.toThrow();
  }
  for (const request of ['GuildDevote', 'SetNotice', 'ChangeAvatar'] as const) {
    await expect(bella.ask(guild, request)).rejects.toThrow();
  }
});

it('a guild always has a leader, and ends with its last member', async () => {
  await createGuild(anna);
  const home = homeOf(anna);
  home.nextApplicant = undefined;
  enter(bella.player, home, newMember(bella.id, testWorld.world.now));
  await operate(anna, GuildOperationType.Quit);
  expect(await positionOf(bella)).toBe(LEADER);
  await operate(bella, GuildOperationType.Quit);
  expect(guildsOf(bella.player)).not.toContain(home);
});

it('a guild goes on without members whose accounts are lost, and refuses players of other servers', async () => {
  await createGuild(anna);
  const home = homeOf(anna);
  home.nextApplicant = undefined;
  const [carla, dora] = [await newcomer('carla'), await newcomer('dora')];
  enter(bella.player, home, newMember(bella.id, testWorld.world.now));
  enter(carla.player, home, newMember(carla.id, testWorld.world.now, ELDER));
  await operate(dora, GuildOperationType.Join, home.id);
  const stranger = await testWorld.join('emil', 2);
  adventureOf(stranger.player).record = 60;
  await expect(operate(stranger, GuildOperationType.Join, home.id)).rejects.toThrow();
  expect(home.members).toHaveLength(3);

  const { folder } = testWorld.world.accounts.files;
  await testWorld.close();
  for (const name of ['anna', 'dora']) {
    for (const end of ['', '.last']) rmSync(join(folder, 'accounts', `${name}.json${end}`), { force: true });
  }
  testWorld = createTestWorld(folder);
  [bella] = [await testWorld.join('bella'), await testWorld.join('carla')];
  const { bossInfo } = await bella.ask(boss, 'GetGuildTranscriptDetailInfo', { id: 1 });
  expect([...(bossInfo?.bossLifeInfo ?? [])][0].curLife).toBeGreaterThan(0);
  const { memberList } = await bella.ask(guild, 'GetMemberList');
  expect([...memberList].map(({ baseInfo, position }) => [baseInfo?.playerId, position])).toEqual([
    [bella.id, MEMBER],
    [carla.id, LEADER],
  ]);
  expect(homeOf(bella).applicants).toEqual([]);
  await testWorld.close();
});

it('neighbours apply to the guild of a player, sign in and fight its boss', async () => {
  await createGuild(anna);
  const home = homeOf(anna);
  await pass(16);
  const [applicant, ...others] = [...(await anna.ask(guild, 'GetApplyList')).applyList];
  expect([applicant.baseInfo?.offlineTime, others]).toEqual([0, []]);
  expect(updates(anna)).toContain(GuildUpdateType.Apply);
  await pass(600);
  await operate(anna, GuildOperationType.AgreeAll);
  expect(home.members).toHaveLength(10);
  await pass(10 * 3600);
  await operate(anna, GuildOperationType.AgreeAll);
  expect(home.members).toHaveLength(20);
  const { dt: _, ...signedIn } = [...(await anna.ask(guild, 'GetGuildActionLogL')).logL].at(-1) ?? { dt: 0 };
  expect(signedIn).toMatchObject({ logType: GuildLogType.Join });

  const stage = home.boss.stage;
  for (let hour = 0; hour < 48; hour++) {
    await pass(3600);
    await anna.ask(guild, 'GetPlayerGuild');
  }
  expect(home.boss.stage).toBeGreaterThan(stage);
  expect(home.boss.stage).toBeLessThan(stage + 4);
  expect(home.exp).toBeGreaterThan(20 * 20);
  const pushTypes = anna.pushes.map((push) => push.constructor);
  for (const push of [
    GuildActionLogP_Guild_S2C,
    GuildTranscriptInfoP_GuildTranscript_S2C,
    NewMessageP_Chat_S2C,
  ]) {
    expect(pushTypes).toContain(push);
  }
});

it('no guild member writes two lines in a row within five minutes', async () => {
  const [, , , , , , , small] = guildsOf(anna.player);
  enter(anna.player, small, newMember(anna.id, testWorld.world.now));
  let lineCount = 0;
  for (let hour = 0; hour < 24; hour++) {
    await pass(3600);
    const lines = pageOf(anna.player, ChatChannel.EChatChannelTypeGuild).map(({ fromPlayer, sendDt }) => ({
      id: fromPlayer?.playerId,
      dt: Number(sendDt),
    }));
    lineCount += lines.length;
    const isRepeated = ({ id, dt }: (typeof lines)[number], i: number) =>
      i > 0 && id === lines[i - 1].id && dt < lines[i - 1].dt + 300;
    expect(lines.filter(isRepeated)).toEqual([]);
  }
  expect(lineCount).toBeGreaterThan(24);
});

it('a member signs in once a day', async () => {
  await createGuild(anna);
  const merit = owned(anna, Currency.EPropertyTypeDevote);
  expect((await anna.ask(guild, 'GuildDevote')).playerGuild?.hDevoteTimes).toBe(1);
  await expect(anna.ask(guild, 'GuildDevote')).rejects.toThrow();
  expect(owned(anna, Currency.EPropertyTypeDevote)).toBe(merit + 30);
  const claim = () => {
    homeOf(anna).activity[dayOf(testWorld.world.now)] = 1e6;
    return anna.ask(guild, 'GetDailyActNumReward', { code: 1 });
  };
  await claim();
  await expect(claim()).rejects.toThrow();
  await pass(DAY);
  await claim();
  // Unclaimed rewards that the guild reached on the first day come by mail.
  const letters = lettersOf(anna.player, anna.id).filter(
    ({ kind }) => kind === MailType.EMailTypeDailyTaskExpReward,
  );
  const [, ...others] = GuildDailyActNumRewardLO.store.getValues();
  expect(letters.map(({ amounts }) => amounts)).toContainEqual(
    sums(others.flatMap(({ rewards }) => amountsOf(rewards))),
  );
  expect((await anna.ask(guild, 'GetPlayerGuild')).playerGuild?.hDevoteTimes).toBe(0);
});

it('the bar of a guild at the last level is full, and no more, although members still earn experience', async () => {
  await createGuild(anna);
  const level = Math.max(...GuildLevelUpgradeLO.store.getKeys());
  const exp = GuildLevelUpgradeLO.get(level)?.exp ?? 0;
  Object.assign(homeOf(anna), { level, exp });
  await anna.ask(guild, 'GuildDevote');
  expect((await anna.ask(guild, 'GetPlayerGuild')).guildDetail).toMatchObject({ guild: { level }, exp });
});

/** Number of letters with the contents of all activity chests. */
const countChests = ({ player, id }: TestPlayer) => {
  const rewards = sums(GuildDailyActNumRewardLO.store.getValues().flatMap((row) => amountsOf(row.rewards)));
  return lettersOf(player, id).filter(({ amounts }) => JSON.stringify(amounts) === JSON.stringify(rewards))
    .length;
};

it('the chests of a day belong to those who were members then, even if they are expelled overnight', async () => {
  await createGuild(anna);
  const [carla, home] = [await newcomer('carla'), homeOf(anna)];
  enter(bella.player, home, newMember(bella.id, testWorld.world.now));
  await pass(1);
  for (const who of [bella, carla]) await who.ask(guild, 'GetPlayerGuild');
  home.activity[dayOf(testWorld.world.now)] = 1e6;
  await pass(DAY);
  await operate(anna, GuildOperationType.TickOut, bella.id);
  enter(carla.player, home, newMember(carla.id, testWorld.world.now));
  for (const who of [bella, carla]) await who.ask(guild, 'GetPlayerGuild');
  expect([bella, carla].map(countChests)).toEqual([1, 0]);

  // Those of the last day wait for a member who is away for months.
  home.activity[dayOf(testWorld.world.now)] = 1e6;
  await pass(100 * DAY);
  await anna.ask(guild, 'GuildDevote');
  await carla.ask(guild, 'GetPlayerGuild');
  expect(countChests(carla)).toBe(1);
});

it('who is expelled, leaves or dissolves the guild gets the chests earned that day, once', async () => {
  await createGuild(anna);
  const [carla, dora, home] = [await newcomer('carla'), await newcomer('dora'), homeOf(anna)];
  for (const { id } of [bella, carla, dora]) enter(anna.player, home, newMember(id, testWorld.world.now));
  const all = [anna, bella, carla, dora];
  await pass(1);
  for (const who of all) await positionOf(who);
  home.activity[dayOf(testWorld.world.now)] = 1e6;
  // One of them only returns when the guild is gone.
  for (const { id } of [bella, dora]) await operate(anna, GuildOperationType.TickOut, id);
  await pass(1);
  await positionOf(bella);
  for (const who of [carla, anna]) await operate(who, GuildOperationType.Quit);
  for (const seconds of [1, DAY]) {
    await pass(seconds);
    for (const who of all) await positionOf(who);
    expect(all.map(countChests)).toEqual([1, 1, 1, 1]);
  }
});

it('a claim that midnight overtakes loses none of the last day’s chests', async () => {
  await createGuild(anna);
  await pass(1);
  await positionOf(anna);
  homeOf(anna).activity[dayOf(testWorld.world.now)] = 1e6;
  await pass(DAY);
  // The handler alone: the request has come before midnight, so nothing was due by the clock yet.
  expect(() => guild.inGame.GetDailyActNumReward?.(anna.player, { code: 1 })).toThrow();
  await positionOf(anna);
  expect(countChests(anna)).toBe(1);
});

it('the boss of a guild is fought with free tries, bought ones and tickets until it dies', async () => {
  await createGuild(anna);
  const home = homeOf(anna);
  home.nextApplicant = undefined;
  const stage = home.boss.stage;
  const fight = (num = 0) => anna.ask(boss, 'ChallengeGuildTranscript', { id: home.boss.stage, num });
  const before = owned(anna, Currency.EPropertyTypeDiamond);
  await expect(anna.ask(boss, 'ChallengeGuildTranscript', { id: stage + 1 })).rejects.toMatchObject({
    code: ErrorCode.BossBeaten,
  });
  const { info, bossInfo, clientReward } = await fight();
  expect(info).toMatchObject({ num: 1, purchasedNum: 0, killedId: stage - 1 });
  const [mine] = [...(bossInfo?.killInfo ?? [])];
  const [life] = [...(bossInfo?.bossLifeInfo ?? [])];
  expect(mine).toMatchObject({ num: life.maxLife - life.curLife });
  expect(mine.num).toBeGreaterThan(0);
  expect(clientReward?.money.length).toBeGreaterThan(0);
  // Nothing is paid while a free try is left.
  expect((await fight(1)).info).toMatchObject({ num: 0, purchasedNum: 0 });
  await expect(fight()).rejects.toMatchObject({ code: ErrorCode.NotEnough });
  for (let bought = 1; bought <= 3; bought++)
    expect((await fight(1)).info).toMatchObject({ purchasedNum: bought });
  expect(owned(anna, Currency.EPropertyTypeDiamond)).toBe(before - 250);
  await expect(fight(1)).rejects.toMatchObject({ code: ErrorCode.NotEnough });
  const ticket = [EntityType.EEntityTypeItem, 30000184, 1] as const;
  give(anna.player, [ticket]);
  home.boss.life = 1;
  const last = await fight(1);
  expect(last.info?.killedId).toBe(stage);
  expect([...(last.bossInfo?.bossLifeInfo ?? [])][0].curLife).toBe(0);
  expect(lettersOf(anna.player, anna.id).map(({ kind }) => kind)).toContain(
    MailType.EMailTypeGuildTranscript,
  );
  // The last boss of the table comes again.
  give(anna.player, [ticket, ticket]);
  const end = GuildTranscriptLO.store.length;
  Object.assign(home.boss, { stage: end, life: 1, maxLife: 1, hurt: { [end]: { 7: 5 } } });
  await fight(1);
  const again = await fight(1);
  expect(again.info?.killedId).toBe(end - 1);
  expect(again.bossInfo?.killInfo).toHaveLength(1);
});

it('guild skills strengthen one profession, and a reset returns their cost', async () => {
  const [hero] = heroesOf(anna.player).heroes;
  const strength = () => Number(heroInfo(anna.player, hero).fightCap);
  const professions = [1, 2, 3, 4, 5, 6];
  await expect(anna.ask(skills, 'LearnGuildSkill', { professionType: 1, type: 1, num: 1 })).rejects.toThrow();
  await createGuild(anna);
  const [merit, weak] = [owned(anna, Currency.EPropertyTypeDevote), strength()];
  const learn = (professionType: number, type: number, num: number) =>
    anna.ask(skills, 'LearnGuildSkill', { professionType, type, num });
  await expect(learn(1, 2, 1)).rejects.toThrow();
  for (const profession of professions) await learn(profession, 1, 3);
  await learn(1, 2, 1);
  await expect(learn(1, 1, 8)).rejects.toThrow();
  expect(strength()).toBeGreaterThan(weak);
  for (const professionType of professions) await anna.ask(skills, 'ResetGuildSkill', { professionType });
  const { skillList, resetNum } = await anna.ask(skills, 'GetGuildSkillInfo');
  expect([...skillList].map(({ skill }) => skill)).toEqual(professions.map(() => '{}'));
  expect([resetNum, owned(anna, Currency.EPropertyTypeDevote), strength()]).toEqual([6, merit, weak]);
});

it("a guild may dissolve while another player's list of guilds is being made", async () => {
  await createGuild(bella);
  await pass(DAY);
  for (const who of [anna, bella]) await positionOf(who);
  const { ms } = turn;
  onTestFinished(() => void Object.assign(turn, { ms }));
  turn.ms = 0;
  const list = anna.ask(guild, 'GetGuildList');
  await operate(bella, GuildOperationType.Quit);
  expect([...(await list).guildList]).toHaveLength(8);
});

it('a request for guilds of unknown servers creates no files for them', async () => {
  const [{ id }] = guildsOf(anna.player);
  const guildIds = [id, id, ...Array.from({ length: 900 }, (_, i) => (i + 5) * 10_000 + 1)];
  const { baseInfos } = await anna.ask(guild, 'GetMultiGuildBaseInfos', { guildIds });
  expect([...baseInfos].map((info) => info.id)).toEqual([id]);
  expect(readdirSync(join(testWorld.world.accounts.files.folder, 'world')).sort()).toEqual(['1', 'all']);
});

it('a search finds the guild of exactly that name first, also beside older ones whose names contain it', async () => {
  await createGuild(anna, { name: 'Otters United' });
  await createGuild(bella, { name: 'Otters' });
  const { guildList } = await anna.ask(guild, 'SearchGuild', { key: 'otters ' });
  expect([...guildList].map(({ name }) => name)).toEqual(['Otters', 'Otters United']);
});

it("lets players of either language find a neighbours' guild, also where the world began in English", async () => {
  const [honey] = guildsOf(anna.player);
  Object.assign(honey, { name: 'Honey Tea Club', notice: 'Slow and steady wins the race.' });
  const { folder } = testWorld.world.accounts.files;
  await testWorld.close();
  const later = createTestWorld(folder);
  onTestFinished(() => later.close());
  anna = await later.join('anna');
  for (const key of ['Honey', '蜂蜜']) {
    const { guildList } = await anna.ask(guild, 'SearchGuild', { key });
    expect([...guildList].map(({ name, notice }) => [name, notice])).toEqual([
      ['蜂蜜茶会', '慢慢走，比较快。'],
    ]);
  }
  await expect(createGuild(anna, { name: 'honey tea club' })).rejects.toMatchObject({
    code: ErrorCode.NameTaken,
  });
});
