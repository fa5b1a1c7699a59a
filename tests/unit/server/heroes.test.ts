import '#server/modules/Bag';
import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { addStar, awaken, raiseLevel, raiseSection } from '#server/game/heroes/raiseHero';
import {
  arrangeSkills,
  openPage,
  raiseSummonerLevel,
  raiseSummonerSection,
} from '#server/game/heroes/raiseSummoner';
import { heroesOf, summonerOf } from '#server/game/heroes/state';
import { chipsFor } from '#server/game/heroes/universalChips';
import type { Player } from '#server/game/Player';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const [MONEY, GOLD, ITEM] = [1, 2, 3];
const [HONEY, HORN, FEATHER, PAGE] = [30000001, 30000002, 30000131, 30000138];

beforeAll(() => readGame(main, preload));

let player: Player;
const stock = () =>
  [HONEY, HORN, FEATHER].map((code) => entityKinds[EntityType.EEntityTypeItem]?.count?.(player, code));

/** A summoner and one hero, with plenty of everything. */
beforeEach(() => {
  player = { role: { parts: {}, level: 200 }, world: { now: 0, log() {} }, push() {} } as unknown as Player;
  const [{ code }] = HeroLO.store.getValues().filter(({ isShow }) => isShow);
  heroesOf(player).heroes.push({ uuid: 'a', code, level: 1, section: 0, pos: 1 });
  const [[, chip]] = readJson(HeroLO.get(code)?.chipRewards);
  const items = [HONEY, HORN, FEATHER, PAGE, chip].map((item) => [ITEM, item, 1e6] as const);
  give(player, [...items, [MONEY, GOLD, 1e9]]);
});

const hero = () => heroesOf(player).heroes[0];

describe('growth', () => {
  it('heroes can’t pass the level of the summoner, who waits for them', () => {
    expect(() => raiseLevel(player, 'a', 1)).toThrow();
    raiseSummonerLevel(player, 9);
    expect(() => raiseSummonerLevel(player, 1)).toThrow();
    raiseLevel(player, 'a', 9);
    expect(() => raiseLevel(player, 'a', 1)).toThrow();
    expect(() => raiseSection(player, 'a')).toThrow();
    raiseSummonerSection(player);
    raiseSection(player, 'a');
    expect([hero().level, hero().section]).toEqual([10, 1]);
    raiseSummonerLevel(player, 10);
  });

  it('a refused step takes nothing', () => {
    const before = stock();
    const refused = [
      () => raiseLevel(player, 'a', 0),
      () => raiseLevel(player, 'b', 1),
      () => raiseSection(player, 'a'),
      () => awaken(player, 'a'),
      () => raiseSummonerLevel(player, 0),
      () => raiseSummonerSection(player),
    ];
    for (const step of refused) expect(step).toThrow();
    expect(stock()).toEqual(before);
  });

  it('an awakening that is due comes before the next star', () => {
    const start = hero().code;
    for (let star = 1; star < 26; star++) addStar(player, 'a');
    expect(hero().code).toBe(start + 25);
    expect(() => addStar(player, 'a')).toThrow();
    expect(awaken(player, 'a').hero.awakeLevel).toBe(1);
    addStar(player, 'a');
  });
});

it('universal chips become those of a hero of their colour, and no others', () => {
  const hero = HeroLO.store.getValues().find(({ isShow, color }) => isShow && color === 6);
  const [[, red]] = readJson(hero?.chipRewards);
  expect(chipsFor(30000606, 3, red)).toEqual([[ITEM, red, 3]]);
  expect(() => chipsFor(30000605, 3, red)).toThrow();
  expect(() => chipsFor(30000606, 3, HONEY)).toThrow();
  expect(chipsFor(HONEY, 3, 0)).toBeUndefined();
});

it('lessons of the destiny book take a slot each, and change places', () => {
  for (let page = 1; page <= 18; page++) openPage(player);
  expect(summonerOf(player).slots).toEqual({ 1: 9, 2: 18 });
  expect(() => arrangeSkills(player, [[1, 27]])).toThrow();
  expect(() => arrangeSkills(player, [[5, 9]])).toThrow();
  arrangeSkills(player, [
    [1, 18],
    [2, 9],
  ]);
  expect(summonerOf(player).slots).toEqual({ 1: 18, 2: 9 });
});

it('a hero that the player has comes as shards, whatever its stars', () => {
  const newcomer = HeroLO.store
    .getValues()
    .find(({ isShow, subType }) => isShow && subType !== HeroLO.get(hero().code)?.subType);
  const [[, chip, each]] = readJson(newcomer?.chipRewards);
  const come = (num: number) => {
    const reward = give(player, [[EntityType.EEntityTypeHero, newcomer?.code ?? 0, num]]);
    return [reward.heros.length, reward.items.get(0)?.code, reward.items.get(0)?.num];
  };
  expect(come(3)).toEqual([1, chip, 2 * each]);
  heroesOf(player).heroes[1].code++;
  expect(come(1)).toEqual([0, chip, each]);
  expect(heroesOf(player).heroes).toHaveLength(2);
});

it('new heroes join the team by themselves, in the first hour also replacing a weaker one, whose level they take', () => {
  const forms = HeroLO.store.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1);
  const kinds = [...new Map(forms.map((form) => [form.subType, form])).values()].filter(
    ({ subType }) => subType !== HeroLO.get(hero().code)?.subType,
  );
  const ofColor = (wanted: ColorType) =>
    kinds.filter(({ color }) => color === wanted).map(({ code }) => code);
  const come = (...codes: number[]) =>
    give(
      player,
      codes.map((code) => [EntityType.EEntityTypeHero, code, 1] as const),
    );
  const placeOf = (wanted: number) => heroesOf(player).heroes.find(({ code }) => code === wanted)?.pos;
  const [strong, late] = ofColor(ColorType.EColorTypeRed);
  const [weak] = ofColor(ColorType.EColorTypeWhite);
  const [leader, ...friends] = ofColor(ColorType.EColorTypeOrange);

  hero().code = leader;
  come(weak, ...friends.slice(0, 3));
  expect(placeOf(weak)).toBe(2);
  const weakest = heroesOf(player).heroes[1];
  weakest.level = 7;
  come(strong);
  expect([placeOf(strong), placeOf(weak), weakest.level]).toEqual([2, 0, 1]);
  expect(heroesOf(player).heroes.at(-1)?.level).toBe(7);

  adventureOf(player).record = 25;
  come(late);
  expect(placeOf(late)).toBe(0);
});
