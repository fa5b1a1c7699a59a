import { beforeEach, expect, it } from 'vitest';
import { NameLO, SummonerDermaLO, SummonerDestinyLO } from '#config/table/player';
import { BattleSide } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { joinName } from '#rules/player/roleNames';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { ErrorCode } from '#server/ErrorCode';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { arrangeSkills, learn } from '#server/game/heroes/raiseSummoner';
import { putOnSkin, SKIN } from '#server/game/heroes/summonerSkins';
import {
  answersAt,
  cardOf,
  momentsOf,
  neighbourOnlineAt,
  type Person,
  peopleOn,
  person,
  personTeam,
  visitsOf,
  zealOf,
} from '#server/game/people/index';
import { isNeighboursName, stageOf } from '#server/game/people/neighbours';
import { rankOf } from '#server/game/rankings/rankings';
import moduleTeam from '#server/modules/ModuleTeam';
import playerInfo from '#server/modules/PlayerInfo';
import ranking from '#server/modules/Ranking';
import { startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const [HOUR, DAY] = [3600, 86_400];

let testWorld: TestWorld;
let anna: TestPlayer;

beforeEach(async () => {
  testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
});

const now = () => testWorld.world.now;
const pass = (seconds: number) => clock.advance(seconds * 1000);
const neighbours = () => peopleOn(anna.player).filter(({ role }) => role.id !== anna.id);
const stage = (who: Person) => adventureOf(who).section;
const bestStage = (who: Person) => adventureOf(who).record;

it('a quarter of the neighbours are online at any hour, each for three hours twice a day', async () => {
  for (let hour = 0; hour < 24; hour += 3) {
    const there = neighbours().filter(({ isOnline }) => isOnline).length;
    expect([hour, there > 200 && there < 300]).toEqual([hour, true]);
    await pass(3 * HOUR);
  }
  for (const who of neighbours().slice(0, 50)) {
    const [first, second, ...others] = visitsOf(who, now() - DAY, now());
    expect(others).toEqual([]);
    expect(second - first).toBeGreaterThan(3 * HOUR);
    for (const [dt, isOnline] of [
      [first, true],
      [first + 3 * HOUR - 1, true],
      [first + 3 * HOUR, false],
    ] as const) {
      expect(person(testWorld.world, who.role.id, dt)?.isOnline).toBe(isOnline);
    }
  }
});

it('neighbours grow as players do: a casual player passes some of them, and active ones keep up', async () => {
  // Days since the start, and the stages that a casual player has passed by then.
  const casual = [
    [1, 34],
    [3, 69],
    [7, 108],
  ] as const;
  const ranks: number[] = [];
  const activeNeighbours = neighbours().filter((who) => zealOf(who) > 0.8 && Math.abs(stage(who) - 34) < 12);
  const ids = activeNeighbours.map(({ role }) => role.id);
  for (const [day, passed] of casual) {
    await pass(day * DAY - (now() - anna.player.role.createDt));
    adventureOf(anna.player).record = passed;
    ranks.push(rankOf(anna.player, bestStage));
  }
  expect(ranks.map((rank) => Math.round(rank / 50) * 50)).toEqual([700, 550, 450]);
  const stages = ids.map((id) => stage(person(testWorld.world, id) as Person));
  expect(stages.reduce((sum, one) => sum + one, 0) / stages.length).toBeGreaterThan(0.8 * 108);
});

it('few neighbours share the highest stage, even after months', () => {
  const stages = neighbours().map(({ role }) => stageOf(role.id, 90 * DAY));
  const highest = Math.max(...stages);
  expect(highest).toBe(300);
  expect(stages.filter((one) => one === highest).length).toBeLessThan(10);
});

it('a neighbour answers soon while online, else at the next visit; players answer by themselves', () => {
  for (const who of neighbours().slice(0, 100)) {
    const wait = answersAt(who, now()) - now();
    if (who.isOnline) expect(wait >= 10 && wait <= 60).toBe(true);
    else expect(visitsOf(who, now(), now() + DAY)[0] + 30).toBe(now() + wait);
  }
  expect(answersAt(anna.player, now())).toBe(Number.POSITIVE_INFINITY);
});

it('random moments are the same whether an interval is read at once or in parts', () => {
  const [from, to] = [now(), now() + HOUR];
  const whole = [...momentsOf('talk', 90, from, to)];
  expect(whole.length).toBeGreaterThan(38);
  const parts = [from, from + 7, from + 1000, to];
  const inParts = parts.slice(1).flatMap((end, i) => [...momentsOf('talk', 90, parts[i], end)]);
  expect(inParts).toEqual(whole);
  for (const { dt, luck } of whole) expect(neighbourOnlineAt(anna.player, dt, luck).isOnline).toBe(true);
});

it('the card, team and power of a player or neighbour agree in all replies', async () => {
  const bella = await testWorld.join('bella');
  bella.leave();
  await pass(HOUR);
  for (const id of [anna.id, bella.id, 7, 999]) {
    const who = person(testWorld.world, id) as Person;
    const team = personTeam(BattleSide.EBattleSideDefence, who);
    const { publicPlayer } = await anna.ask(playerInfo, 'GetPublicPlayer', { playerId: id });
    const { detailInfo } = await anna.ask(playerInfo, 'GetPublicPlayerDetailInfo', { playerId: id });
    const heroes = [...(publicPlayer?.heroList ?? [])];
    const fightCap = heroes.reduce((sum, hero) => sum + hero.fightCap, 0);
    expect(fightCap).toBeGreaterThan(0);
    expect([cardOf(who).fightCap, publicPlayer?.baseInfo?.fightCap]).toEqual([fightCap, fightCap]);
    expect(Array.from(team.entities, ({ code }) => code)).toEqual(heroes.map(({ code }) => code));
    expect(Array.from(detailInfo?.heroList ?? [], ({ uuid }) => uuid)).toEqual(
      heroes.map(({ uuid }) => uuid),
    );
    expect(detailInfo?.equipList.length).toBe(4 * heroes.length);
    const isThere = id === anna.id || who.isOnline;
    expect(cardOf(who).offlineTime).toBe(isThere ? 0 : who.role.seenDt);
    expect(who.role.seenDt).toBeLessThanOrEqual(now());
  }
  expect(person(testWorld.world, 99_999)).toBeUndefined();
});

it('the summoner fights beside the team in the chosen skin, with the skills in their order', () => {
  const { player } = anna;
  const [first, second] = SummonerDestinyLO.store.getValues().filter(({ desSkill }) => desSkill);
  for (const { code } of [first, second]) learn(player, code);
  arrangeSkills(player, [
    [1, second.code],
    [3, first.code],
  ]);
  const { code: skin } = SummonerDermaLO.store.getValues()[1];
  give(player, [[SKIN, skin, 1]]);
  putOnSkin(player, `${player.id}_s${skin}`);
  const { destiny } = personTeam(BattleSide.EBattleSideAttack, player);
  expect(destiny?.dermaCode).toBe(skin);
  expect([...(destiny?.skillIds ?? [])]).toEqual([second, first].map((page) => readJson(page.desSkill)[0]));
});

it('a feature with a team of its own fights with it', async () => {
  const [first] = personTeam(BattleSide.EBattleSideAttack, anna.player).entities;
  const [{ uuid }] = anna.player.role.parts.Hero ? heroesIn(anna) : [];
  const moduleId = Feature.CaptureCan1;
  await anna.ask(moduleTeam, 'ChangeModuleHeroList', { moduleId, heroList: [{ uuid, pos: 3 }] });
  const team = personTeam(BattleSide.EBattleSideAttack, anna.player, moduleId);
  expect(Array.from(team.entities, ({ code, entityId }) => [code, entityId % 100])).toEqual([
    [first.code, 3],
  ]);
});

const heroesIn = ({ player }: TestPlayer) =>
  (player.role.parts.Hero as { heroes: { uuid: string }[] }).heroes;

it('a list of a thousand ranks players and neighbours by the same measure', async () => {
  adventureOf(anna.player).record = 200;
  const { ranks, selfRank } = await anna.ask(ranking, 'GetCommonRank', {
    rankType: RankingType.RankingTypeHangUpSection,
  });
  expect(ranks.length).toBe(1000);
  const keys = Array.from(ranks, ({ key }) => key);
  expect(keys).toEqual([...keys].sort((a, b) => b - a));
  expect(selfRank).toMatchObject({
    key: 200,
    rank: rankOf(anna.player, bestStage),
  });
});

it('the names of neighbours are taken, and those that the game suggests are free', async () => {
  const { name } = (person(testWorld.world, 500) as Person).role;
  await expect(anna.ask(playerInfo, 'ChangeName', { name })).rejects.toMatchObject({
    code: ErrorCode.NameTaken,
  });
  const words = NameLO.store.getValues();
  const offers = words.flatMap(({ adjective }) => words.map(({ noun }) => joinName(adjective, noun)));
  expect(offers.filter(isNeighboursName)).toEqual([]);
  const names = new Set(neighbours().map(({ role }) => role.name));
  expect(names.size).toBe(1000);
});
