import { beforeEach, expect, it } from 'vitest';
import { CanyonLevelLO, CanyonLO } from '#config/table/dungeons';
import { HeroLO } from '#config/table/heroes';
import { BattleOutcome, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { CanyonStatus } from '#proxy/proto/CanyonProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { canyonOf, learnTalent, offerTalents } from '#server/game/canyon/round';
import { entityKinds, take } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { lettersOf } from '#server/game/world/index';
import canyon from '#server/modules/Canyon';
import { startTestWorld, type TestPlayer } from './testWorld';

const DAY = 86_400_000;
/** Noon of a Monday. */
const MONDAY = Date.UTC(2026, 0, 5, 4);
const DIAMONDS = Currency.EPropertyTypeDiamond;
let anna: TestPlayer;

beforeEach(async () => {
  const testWorld = await startTestWorld(MONDAY);
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 70;
  // Twelve heroes of different kinds; the first five are in the team.
  const kinds = new Map(HeroLO.store.getValues().map(({ subType, code }) => [subType, code] as const));
  heroesOf(anna.player).heroes = [...kinds.values()].slice(0, 12).map((code, i) => ({
    uuid: `h${i + 1}`,
    code,
    level: i < 5 ? 105 - i : 1,
    section: i < 5 ? 10 : 0,
    pos: i < 5 ? i + 1 : 0,
  }));
});

const refused = expect.objectContaining({ code: expect.any(Number) });
const money = () => entityKinds[EntityType.EEntityTypeMoney]?.count?.(anna.player, DIAMONDS) ?? 0;
const tenHeroes = Object.fromEntries(Array.from({ length: 10 }, (_, i) => [i + 1, `h${i + 1}`]));
const setLevels = (level: number) => {
  for (const hero of heroesOf(anna.player).heroes.slice(0, 5))
    Object.assign(hero, { level, section: level / 10 });
};
const begin = async () => {
  await anna.ask(canyon, 'ChangeFormation', { formation: tenHeroes });
  return anna.ask(canyon, 'StartRound');
};
const outcome = () => {
  const battles = anna.pushes.filter((push) => push instanceof SBattleInfoP_Battle_S2C);
  return battles.at(-1)?.result;
};
/** Fights the next wave, and chooses the first talent if any are offered. */
async function fight() {
  const { stageInfo } = await anna.ask(canyon, 'Challenge');
  const { buffInfo } = await anna.ask(canyon, 'GetCanyonInfo');
  const offer = [...(buffInfo?.chooseList ?? [])][0];
  if (offer) await anna.ask(canyon, 'ChooseBuff', { subType: offer.subType });
  return stageInfo;
}

it('a round begins with ten heroes, who can then only change places; those outside the main team get its levels', async () => {
  for (const formation of [{ 11: 'h1' }, { 6: 'h1' }, { 1: 'h1', 2: 'h1' }, { 1: 'nobody' }]) {
    await expect(anna.ask(canyon, 'ChangeFormation', { formation })).rejects.toEqual(refused);
  }
  await expect(anna.ask(canyon, 'StartRound')).rejects.toEqual(refused);
  expect((await begin()).stageInfo).toMatchObject({
    isNewRound: 0,
    status: CanyonStatus.Challenging,
    stageId: 1,
  });
  const levels = async (formation: Record<number, string>) => {
    const { heroList } = await anna.ask(canyon, 'ChangeFormation', { formation });
    return Object.fromEntries([...heroList].map(({ hero }) => [hero?.pos, hero?.level]));
  };
  // Heroes of the second row have the levels that they would get in the first.
  expect(await levels(tenHeroes)).toMatchObject({ 1: 105, 5: 101, 6: 105, 7: 104, 10: 101 });
  expect(await levels({ ...tenHeroes, 1: 'h6', 6: 'h1' })).toMatchObject({ 1: 105, 2: 104, 6: 105 });
  await expect(
    anna.ask(canyon, 'ChangeFormation', { formation: { ...tenHeroes, 1: 'h11' } }),
  ).rejects.toEqual(refused);
  const { 10: _, ...nine } = tenHeroes;
  await expect(anna.ask(canyon, 'ChangeFormation', { formation: nine })).rejects.toEqual(refused);
});

it('victories are free and teach talents; three defeats end the day, unless tries are bought', async () => {
  setLevels(200);
  await begin();
  await anna.ask(canyon, 'Challenge');
  expect((await anna.ask(canyon, 'Challenge')).stageInfo).toMatchObject({
    stageId: 3,
    challengeInfo: { num: 3 },
  });
  // The next wave is refused until a talent is chosen.
  await expect(anna.ask(canyon, 'Challenge')).rejects.toEqual(refused);
  const { buffInfo: offered } = await anna.ask(canyon, 'GetCanyonInfo');
  expect(new Set([...(offered?.chooseList ?? [])].map(({ subType }) => subType)).size).toBe(3);
  take(anna.player, [[EntityType.EEntityTypeMoney, DIAMONDS, money() - 200]]);
  await anna.ask(canyon, 'RefreshBuff');
  expect(money()).toBe(180);
  const [talent] = canyonOf(anna.player).offers;
  const { buffInfo } = await anna.ask(canyon, 'ChooseBuff', { subType: talent.subType });
  expect([[...(buffInfo?.buffList ?? [])].length, [...(buffInfo?.chooseList ?? [])].length]).toEqual([1, 0]);
  await expect(anna.ask(canyon, 'ChooseBuff', { subType: talent.subType })).rejects.toEqual(refused);

  setLevels(10);
  for (const num of [2, 1, 0]) {
    const { stageInfo } = await anna.ask(canyon, 'Challenge');
    expect(stageInfo).toMatchObject({ stageId: 3, challengeInfo: { num } });
  }
  expect(outcome()).toBe(BattleOutcome.EBattleResultLose);
  expect((await anna.ask(canyon, 'GetCanyonInfo')).stageInfo?.status).toBe(CanyonStatus.End);
  await expect(anna.ask(canyon, 'Challenge')).rejects.toEqual(refused);
  await anna.ask(canyon, 'BuyChallengeNum', { num: 2 });
  expect(money()).toBe(30);
  await expect(anna.ask(canyon, 'BuyChallengeNum', { num: 1 })).rejects.toEqual(refused);
  await anna.ask(canyon, 'Challenge');
  await clock.advance(DAY);
  expect((await anna.ask(canyon, 'GetCanyonInfo')).stageInfo).toMatchObject({
    status: CanyonStatus.Challenging,
    stageId: 3,
    challengeInfo: { num: 4, buyNum: 0 },
  });
  await clock.advance(5 * DAY);
  expect((await anna.ask(canyon, 'GetCanyonInfo')).stageInfo?.status).toBe(CanyonStatus.End);
});

it('whoever pays for other talents gets others, and pays nothing when none are left', async () => {
  await begin();
  const round = canyonOf(anna.player);
  const offered = () => round.offers.map(({ subType }) => subType);
  const kinds = new Set(CanyonLevelLO.store.map(({ subType }) => subType));
  const kindsLeft = () => kinds.size - round.talents.filter(({ level }) => level === 3).length;
  round.beaten = 60;
  offerTalents(anna.player, round);
  for (let i = 0; i < 20; i++) {
    const before = offered();
    await anna.ask(canyon, 'RefreshBuff');
    expect(offered().filter((subType) => before.includes(subType))).toEqual([]);
  }
  while (kindsLeft() > 3) {
    learnTalent(round, offered()[0]);
    offerTalents(anna.player, round);
  }
  const before = money();
  await expect(anna.ask(canyon, 'RefreshBuff')).rejects.toEqual(refused);
  expect([offered().length, money()]).toEqual([3, before]);
});

it('on Monday a sweep leads to five waves before the record, with rewards and talents; unclaimed chests come by mail', async () => {
  setLevels(240);
  await begin();
  while ((await fight())?.stageId !== 13);
  const { lessons } = canyonOf(anna.player);
  expect(lessons).toHaveLength(6);
  await anna.ask(canyon, 'GetStageReward', { stageId: 5 });
  await expect(anna.ask(canyon, 'GetStageReward', { stageId: 5 })).rejects.toEqual(refused);
  await expect(anna.ask(canyon, 'Sweep')).rejects.toEqual(refused);

  await clock.advance(7 * DAY);
  const { stageInfo } = await anna.ask(canyon, 'GetCanyonInfo');
  expect(stageInfo).toMatchObject({ isNewRound: 1, status: CanyonStatus.Zero, stageId: 1, record: 12 });
  const letter = lettersOf(anna.player, anna.id).find(({ kind }) => kind === MailType.EMailTypeReward);
  expect(letter?.amounts).toEqual([
    [EntityType.EEntityTypeMoney, DIAMONDS, 20],
    [EntityType.EEntityTypeItem, expect.any(Number), 1],
  ]);
  await begin();
  const swept = await anna.ask(canyon, 'Sweep');
  expect([swept.stageInfo?.stageId, swept.stageRewards.length]).toEqual([8, 7]);
  const honey = [...(CanyonLO.get(7)?.fixedRewards.entites ?? [])][0];
  expect([...swept.stageRewards].at(-1)?.rewards[0]).toMatchObject({ code: honey.code, num: honey.num });
  expect(canyonOf(anna.player).lessons).toEqual(lessons.slice(0, 3));
  await expect(anna.ask(canyon, 'Sweep')).rejects.toEqual(refused);

  // A shorter round and a week without a round keep the talents of the longest one.
  for (let week = 0; week < 2; week++) {
    await clock.advance(7 * DAY);
    await anna.ask(canyon, 'GetCanyonInfo');
  }
  expect(canyonOf(anna.player).lastLessons).toEqual(lessons);
});
