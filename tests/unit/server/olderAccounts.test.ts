import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, it, onTestFinished } from 'vitest';
import { RuneLO, RuneUnlockLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { SBattleEntity_BattleDef_S2C, SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { ArenaZone, EntityType, Feature, GashaponType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { ShopType } from '#proxy/proto/ShopProto';
import { promises } from '#rules/draw/drawHero';
import { transformRow } from '#rules/growth/transforms';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { gameServers } from '#server/channel';
import { findBattle, newBattle } from '#server/game/battles/battles';
import { dayOf, weekOf } from '#server/game/days';
import { give } from '#server/game/entities';
import { bossFights } from '#server/game/guild/boss';
import { lettersOf } from '#server/game/world/index';
import formation from '#server/modules/BattleFormation';
import canyon from '#server/modules/Canyon';
import tower from '#server/modules/Champion';
import dreams from '#server/modules/DailyFortress';
import fishing from '#server/modules/Fishing';
import friends from '#server/modules/Friend';
import friendPets from '#server/modules/FriendPet';
import gashapon from '#server/modules/Gashapon';
import adventure from '#server/modules/HangUpSystem';
import heroes from '#server/modules/Hero';
import ladder from '#server/modules/Qualifying';
import runes from '#server/modules/Rune';
import serverArena from '#server/modules/ServerArena';
import worldBoss from '#server/modules/ServerBoss';
import shops from '#server/modules/Shop';
import goldTouches from '#server/modules/TouchGoldHand';
import transforms from '#server/modules/TransformHero';
import fieldBoss from '#server/modules/TrialBoss';
import { loadRoutes } from '#server/socket/loadRoutes';
import { readGame } from '#tables/check';
import { chipCode, gold, heroCode, Item, item } from '#tables/game/codes';
import { roster } from '#tables/game/roster';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestPlayer } from './testWorld';

const kindOf = (wanted: number) => roster.find(({ color }) => color === wanted)?.kind ?? 0;
const [WHITE, GREEN, BLUE] = [1, 2, 3].map(kindOf);
/** Noon of a Saturday, on which the world boss can be fought. */
const now = Date.UTC(2026, 1, 7, 4) / 1000;
const day = dayOf(now);
/** The last place for a rune. It opened at stage 170 in older versions, and opens at 314 now. */
const LAST_PLACE = 27;

const record = {
  name: 'old',
  password: '',
  session: '',
  recent: [],
  roles: {
    [gameServers[0].id]: {
      id: 100_001,
      name: 'Old',
      isNamed: true,
      createDt: 1_767_000_000,
      seenDt: 1_769_000_000,
      level: 150,
      fightCap: 1,
      avatar: '',
      frame: '',
      parts: {
        Hero: {
          count: 4,
          hasBegun: true,
          heroes: [
            { uuid: 'a', code: heroCode(WHITE, 20), level: 180, section: 17, pos: 1 },
            {
              uuid: 'b',
              code: heroCode(GREEN, 30),
              level: 170,
              section: 16,
              pos: 2,
              awakening: 2,
              transform: { level: 1, talents: [] },
            },
            { uuid: 'c', code: heroCode(BLUE, 20), level: 170, section: 16, pos: 3 },
            { uuid: 'd', code: heroCode(WHITE, 15), level: 1, section: 0, pos: 0 },
          ],
          history: [heroCode(WHITE, 1), heroCode(WHITE, 20), heroCode(GREEN, 30), heroCode(BLUE, 20)],
        },
        TransformHero: { uuid: 'b', start: 1, end: 2, adDay: day, ads: 2 },
        Gashapon: { calls: { all: 700, sinceRed: 0 }, freeDay: day },
        HangUpSystem: { section: 151, record: 150, adDt: now - 1000, adTimes: 2 },
        Rune: { free: {}, worn: { a: { [LAST_PLACE]: 0 } } },
        BattleFormation: { teams: {}, chosen: { [Feature.Champion]: 5 } },
        // Each feature saved the tries of its own, under names of its own.
        Canyon: { day, lost: 2, bought: 1, more: 1 },
        Champion: { id: 5, count: 4, since: now - 600, waited: 0, day, bought: 3 },
        DailyFortress: { passed: [], day, used: 1, more: 2 },
        Fishing: { power: 12, recoverDt: now - 60, waited: 0 },
        FriendPet: { day, done: { games: 1, catches: 1 }, boughtCatches: 2, moreCatches: 1 },
        FriendPower: { count: 7, since: now - 60, waited: 0, day, bought: 1, captures: 3 },
        GuildTranscript: { day, fought: 2, bought: 1 },
        Qualifying: { level: 3, highest: 3, season: 1e6, day, fought: 1, bought: 2, more: 2 },
        ServerArena: { day, fought: 1, bought: 2, more: 1 },
        ServerBoss: { day, fought: 1, bought: 2, more: 1 },
        Shop: {
          shops: {
            [ShopType.ShopTypeRefresh]: { slots: [], stockedDt: now, day, free: 1, paid: 2, watched: 1 },
          },
        },
        TouchGoldHand: { day, free: 1, bought: 0 },
        TrialBoss: { day, fought: 1, hurt: 500 },
      },
    },
  },
};

/** Last week's war of all servers. Its prizes were sent at the end of the week, before the next one began. */
const lastWar = {
  duels: [],
  gains: {},
  week: weekOf(now) - 1,
  isOver: true,
  members: [100_001],
  zones: { 100001: ArenaZone.Master },
};

let old: TestPlayer;
let login: () => Promise<TestPlayer>;
beforeEach(async () => {
  readGame(main, preload);
  await loadRoutes();
  clock.takeOver(now * 1000);
  const folder = mkdtempSync(join(tmpdir(), 'old-'));
  mkdirSync(join(folder, 'accounts'));
  const fitting = RuneLO.store.find(({ type }) => type === RuneUnlockLO.get(LAST_PLACE)?.type);
  record.roles[gameServers[0].id].parts.Rune.worn.a[LAST_PLACE] = fitting?.code ?? 0;
  writeFileSync(join(folder, 'accounts', 'old.json'), JSON.stringify(record));
  mkdirSync(join(folder, 'world/all'), { recursive: true });
  writeFileSync(join(folder, 'world/all/ServerArena.json'), JSON.stringify(lastWar));
  const testWorld = createTestWorld(folder);
  onTestFinished(async () => {
    await testWorld.close();
    rmSync(folder, { recursive: true });
  });
  login = () => testWorld.join('old');
  old = await login();
});

it('stars that simple heroes no longer have become blue stars, and their other costs are paid back', async () => {
  const { heroList } = await old.ask(heroes, 'GetHeroInfo');
  expect(
    [...heroList].map(({ code, transformLevel, awakeLevel }) => [code, transformLevel, awakeLevel]),
  ).toEqual([
    // Five stars too many: they become a blue star and a part of the next.
    [heroCode(WHITE, 15), 12, 0],
    [heroCode(GREEN, 15), 30, 0],
    [heroCode(BLUE, 20), 0, 0],
    [heroCode(WHITE, 15), 0, 0],
  ]);
  const { historyList } = await old.ask(heroes, 'GetHeroCommonInfo');
  expect([...historyList].filter(({ code }) => !HeroLO.get(code))).toEqual([]);
  // The transformation of hero b has ended, and another one can begin.
  expect((await old.ask(transforms, 'GetTransformInfo')).info?.uuid).toBe('');
  await old.ask(transforms, 'StartTransform', { uuid: 'a' });

  const paidBack = () =>
    lettersOf(old.player, old.id).filter(({ kind }) => kind === MailType.EMailTypeReward);
  const first = readJson(transformRow(heroCode(GREEN, 15), 1)?.costs);
  expect(paidBack().map(({ amounts }) => amounts)).toEqual([
    [item(chipCode(GREEN), 150), gold(6_000_000), ...first],
  ]);
  old.leave();
  await login();
  expect(paidBack()).toHaveLength(1);
});

it('runes stay in places that open later now, and such places are locked for other heroes', async () => {
  const places = RuneUnlockLO.store.getValues();
  const typeOf = (place: number) => places.find(({ pos }) => pos === place)?.type;
  const fitting = RuneLO.store.getValues().filter(({ type }) => type === typeOf(LAST_PLACE));
  give(
    old.player,
    fitting.slice(0, 2).map(({ code }) => [EntityType.EEntityTypeRune, code, 1]),
  );
  const runeList = [...(await old.ask(runes, 'GetRuneInfo')).runeList];
  expect(runeList.filter(({ heroUuid }) => heroUuid)).toMatchObject([{ heroUuid: 'a', pos: LAST_PLACE }]);
  const wear = (heroUuid: string) =>
    old.ask(runes, 'PutOnRune', {
      uuid: runeList.find((rune) => !rune.heroUuid)?.uuid,
      heroUuid,
      pos: LAST_PLACE,
    });
  await wear('a');
  await expect(wear('b')).rejects.toThrow();
  // The fifth team opens later, too: features for which it was chosen use the main team.
  expect([...(await old.ask(formation, 'GetBattleFormationInfo')).moduleTeams]).toEqual([]);
});

it('starts to count the calls until the next guest hero', async () => {
  const { guestEvery, guests } = promises();
  give(old.player, [item(Item.SummonTicket, 2 * guestEvery)]);
  const guestCodes = new Set(guests.map((kind) => heroCode(kind, 1)));
  const met: number[] = [];
  for (let call = 1; met.length < 1 && call <= guestEvery + 1; call++) {
    const { rewardShow } = await old.ask(gashapon, 'MakeGashapon', { entryCode: 1 });
    if ([...rewardShow].some(({ code }) => guestCodes.has(code))) met.push(call);
  }
  // A guaranteed red hero comes before the guest.
  expect([[guestEvery], [guestEvery + 1]]).toContainEqual(met);
});

it('old battles are shown with the forms that heroes have now', () => {
  const { world } = old.player;
  const team = new SBattleTeam_BattleDef_S2C();
  team.entities.add(Object.assign(new SBattleEntity_BattleDef_S2C(), { code: heroCode(WHITE, 20) }));
  const { uuid } = newBattle(world, BattleType.EBattleTypeChampion, [team]);
  expect(findBattle(world, uuid)?.teams[0].entities.get(0)?.code).toBe(heroCode(WHITE, 15));
});

it('shows the tries, purchases and waits that each feature once saved in a form of its own', async () => {
  const { challengeInfo: waves } = (await old.ask(canyon, 'GetCanyonInfo')).stageInfo ?? {};
  expect(waves).toMatchObject({ num: 2, buyNum: 1 });
  const { challengeInfo: floors } = (await old.ask(tower, 'Champion')).info ?? {};
  expect(floors).toMatchObject({ count: 4, lRCD: now - 600, buyCount: 3 });
  expect(await old.ask(dreams, 'GetDailyFortressInfo')).toMatchObject({ cTimes: 4, hBuyTimes: 2 });
  const { fishingInfo } = await old.ask(fishing, 'GetFishingSystemInfo');
  expect(fishingInfo).toMatchObject({ power: 12, recoverDt: now - 60 });
  const { powerInfo } = await old.ask(friends, 'GetFriendPetCanInfo');
  expect(powerInfo).toMatchObject({ power: 7, recoverDt: now - 60, buyPowerTimes: 1, capCount: 3 });
  const { timesInfo } = await old.ask(friendPets, 'GetFriendPetInfo');
  expect(timesInfo).toMatchObject({ interactTimes: 4, catchTimes: 5, rebelTimes: 5, buyCatchTimes: 2 });
  const { player } = await old.ask(ladder, 'GetClientInfo');
  expect(player).toMatchObject({ cBattleTimes: 6, dailyBattleTimes: 1, buyBattleTimes: 2 });
  const { info: war } = await old.ask(serverArena, 'GetServerArenaInfo');
  expect(war).toMatchObject({ dailyCount: 5, buyChalCount: 2 });
  const { info: boss } = await old.ask(worldBoss, 'GetServerBossInfo');
  expect(boss).toMatchObject({ num: 2, buyNum: 2 });
  expect((await old.ask(fieldBoss, 'GetTrialBossInfo')).info).toMatchObject({ num: 1, hurt: 500 });
  expect(bossFights.of(old.player)).toMatchObject({ used: 1, bought: 1 });
  const { shopInfo } = await old.ask(shops, 'GetShopInfo', { type: ShopType.ShopTypeRefresh });
  expect(shopInfo).toMatchObject({ count: 1, buyCount: 2, adRefreshTimes: 1 });
  expect((await old.ask(goldTouches, 'GetTouchGoldHandInfo')).info?.freeTimes).toBe(1);
  expect((await old.ask(transforms, 'GetTransformInfo')).info?.adTimes).toBe(2);
  expect((await old.ask(adventure, 'GetHangUpInfo')).hangUpInfo?.hangUpADTimes).toBe(2);
  const { info: freeCall } = await old.ask(gashapon, 'GetUserGashaponInfo', { type: GashaponType.High });
  expect(freeCall?.freeTimes).toBe(0);
});

it('a war whose prizes were sent before the next one began brings no second ones', async () => {
  await old.ask(serverArena, 'GetServerArenaInfo');
  const prizes = [MailType.EMailTypeServerArenaRankRewards, MailType.EMailTypeServerArenaRise];
  expect(lettersOf(old.player, old.id).filter(({ kind }) => prizes.includes(kind))).toEqual([]);
});
