import '#server/modules/Bag';
import '#server/modules/Hero';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { TOY, toys } from '#server/game/gear/toys';
import { heroInfo, type OwnHero } from '#server/game/heroes/hero';
import { changeTeam, teamFor } from '#server/game/heroes/numberedTeams';
import { heroesOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import type { Player } from '#server/game/Player';
import toyHandlers from '#server/modules/HeroArtifact';
import maker from '#server/modules/ToyMaker';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';

const [ITEM, TICKET] = [EntityType.EEntityTypeItem, 30000127];
/** A teddy bear raises life, a yo-yo attack, and nesting dolls the life of bears alone. */
const [TEDDY, YO_YO, DOLLS] = [1, 3, 6].map((kind) => 90_000_001 + kind * 100);

beforeAll(() => readGame(main, preload));

let player: Player;
const handlers = { ...toyHandlers.inGame, ...maker.inGame };
const ask = (name: keyof typeof handlers, values: object = {}) =>
  handlers[name]?.(player, values) as Record<string, never>;
const find = (code: number) => toys.listOf(player).filter((toy) => toy.code === code);
const codes = () => toys.listOf(player).map(({ code }) => code);
const lifeOf = (hero: OwnHero) => Number((heroInfo(player, hero).attr as Record<number, number>)[2]);
const wearers = () => toys.listOf(player).flatMap(({ heroUuid }) => heroUuid ?? []);

beforeEach(() => {
  player = {
    id: 7,
    role: { parts: {}, level: 1 },
    world: { now: 0, log() {}, random: seededRandom(5) },
    push() {},
  } as unknown as Player;
  for (const [i, uuid] of ['a', 'b'].entries()) {
    const { code } = HeroLO.store.getValues()[i * 40];
    heroesOf(player).heroes.push({ uuid, code, level: 50, section: 0, pos: i + 1 });
  }
  give(player, [
    [TOY, TEDDY, 4],
    [TOY, YO_YO, 1],
    [ITEM, TICKET, 11],
  ]);
  updateStrength(player);
});

it('a toy makes its hero stronger, more so with each star', () => {
  const [teddy] = find(TEDDY);
  const strengths = [player.role.fightCap];
  const step = (name: keyof typeof handlers, values = {}) => {
    ask(name, { uuid: teddy.uuid, ...values });
    strengths.push(player.role.fightCap);
  };
  step('HeroArtifactPutOn', { heroUuid: 'a' });
  step('HeroArtifactUpStar');
  step('HeroArtifactUpStar');
  expect(strengths).toEqual([...new Set(strengths)].sort((x, y) => x - y));
  // The second star has taken one toy, the third two.
  expect(codes().sort()).toEqual([TEDDY + 2, YO_YO]);
  step('HeroArtifactPutDown', { heroUuid: 'a' });
  expect(player.role.fightCap).toBe(strengths[0]);
});

it('a hero has one toy, and each toy one hero', () => {
  const [[teddy], [yoYo]] = [find(TEDDY), find(YO_YO)];
  ask('HeroArtifactPutOn', { uuid: teddy.uuid, heroUuid: 'a' });
  const { artifactList } = ask('HeroArtifactPutOn', { uuid: yoYo.uuid, heroUuid: 'a' });
  expect(artifactList).toMatchObject([
    { code: TEDDY, heroUuid: '' },
    { code: YO_YO, heroUuid: 'a' },
  ]);
  ask('HeroArtifactPutOn', { uuid: yoYo.uuid, heroUuid: 'b' });
  expect(wearers()).toEqual(['b']);
});

it('a star never takes a toy that a hero uses, in the main team or in a numbered one', () => {
  Object.assign(adventureOf(player), { section: 70, record: 70 });
  const [raised, worn, inTeam, free] = find(TEDDY);
  ask('HeroArtifactPutOn', { uuid: worn.uuid, heroUuid: 'a' });
  const member = {
    uuid: 'b',
    pos: 1,
    mapUuid: '',
    heroArtifactUuid: inTeam.uuid,
    magicalUuid: '',
    runeUuids: [],
  };
  changeTeam(player, 1, [member] as never);
  ask('HeroArtifactUpStar', { uuid: raised.uuid });
  expect(toys.listOf(player)).not.toContain(free);
  // The next star takes two toys, and none is free.
  expect(() => ask('HeroArtifactUpStar', { uuid: raised.uuid })).toThrow();
  expect(codes()).toEqual([TEDDY + 1, TEDDY, TEDDY, YO_YO]);
  // In the numbered team this toy counts, whatever the hero wears in the main team.
  adventureOf(player).section = 70;
  const life = (gear?: object) => {
    const [, hero] = heroesOf(player).heroes;
    return lifeOf({ ...hero, gear } as OwnHero);
  };
  expect(life({ runes: {}, toy: inTeam.uuid, magical: '' })).toBeGreaterThan(life());
  expect(teamFor(player)).toHaveLength(2);
});

it('some toys give more to one kind of hero', () => {
  const forms = HeroLO.store.getValues();
  give(player, [[TOY, DOLLS, 1]]);
  const [dolls] = find(DOLLS);
  const [hero] = heroesOf(player).heroes;
  const gain = (code: number) => {
    hero.code = code;
    const before = lifeOf(hero);
    ask('HeroArtifactPutOn', { uuid: dolls.uuid, heroUuid: 'a' });
    const after = lifeOf(hero);
    ask('HeroArtifactPutDown', { uuid: dolls.uuid, heroUuid: 'a' });
    return after - before;
  };
  const kinds = forms.filter(({ initStar }) => initStar === 1);
  const fans = kinds.filter(({ code }) => gain(code) > 0);
  expect(fans).toHaveLength(1);
});

it('the handbook pays once for each form of a toy that the player has had, also for used ones', () => {
  const [teddy] = find(TEDDY);
  ask('HeroArtifactUpStar', { uuid: teddy.uuid });
  const claim = (code: number) => ask('GetHeroArtifactStarPoint', { code }).commonInfo;
  expect(claim(TEDDY)).toMatchObject({ starExp: 1, starReceivedList: [TEDDY] });
  expect(claim(TEDDY + 1)).toMatchObject({ starExp: 3, starReceivedList: [TEDDY, TEDDY + 1] });
  expect(() => claim(TEDDY)).toThrow();
  expect(() => claim(TEDDY + 2)).toThrow();
});

it('the toy maker takes tickets, and gives each promised toy once', () => {
  const tickets = () => entityKinds[ITEM]?.count?.(player, TICKET);
  const before = codes().length;
  ask('MakeToy', { entryCode: 2 });
  expect([tickets(), codes().length - before]).toEqual([1, 10]);
  expect(() => ask('MakeToy', { entryCode: 2 })).toThrow();
  expect(tickets()).toBe(1);
  ask('GetGradeReward', { grade: 10 });
  expect(codes().length - before).toBe(11);
  for (const grade of [10, 30]) expect(() => ask('GetGradeReward', { grade })).toThrow();
});
