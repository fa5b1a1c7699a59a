import '#server/modules/Bag';
import '#server/modules/Equip';
import '#server/modules/PlayerInfo';
import '#server/modules/Rune';
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { TeamHero_BattleFormation_S2C } from '#proxy/proto/BattleFormationProto';
import { Feature } from '#proxy/proto/CommonProto';
import { PutDownType } from '#proxy/proto/HeroProto';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { keepPieces, piecesOf } from '#server/game/gear/pieces';
import { RUNE, runesOf, stackOf, putOn as wearRune } from '#server/game/gear/runes';
import { changeFeatureTeam, featureTeamInfo } from '#server/game/heroes/featureTeams';
import { heroInfo } from '#server/game/heroes/hero';
import { arrange, join, putDown, putOn, rebirth, rebirthPreview } from '#server/game/heroes/mainTeam';
import { allTeams, changeTeam, chooseTeam, teamFor, teamInfo } from '#server/game/heroes/numberedTeams';
import { heroesOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import type { Player } from '#server/game/Player';
import decompose from '#server/modules/Decompose';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

const HONEY = 30000001;
const GUARD = 100000301;

let player: Player;

/** Heroes a, b and c are in the team, d and e are not; e is of the same kind as a. */
beforeEach(() => {
  player = { id: 7, role: { parts: {} }, world: { now: 0, log() {} }, push() {} } as unknown as Player;
  adventureOf(player).section = 200;
  const shown = HeroLO.store.getValues().filter(({ isShow }) => isShow);
  const codes = [...new Map(shown.map(({ subType, code }) => [subType, code])).values()];
  heroesOf(player).heroes.push(
    { uuid: 'a', code: codes[0], level: 30, section: 2, pos: 1 },
    { uuid: 'b', code: codes[1], level: 20, section: 1, pos: 2 },
    { uuid: 'c', code: codes[2], level: 1, section: 0, pos: 4 },
    { uuid: 'd', code: codes[3], level: 2, section: 0, pos: 0 },
    { uuid: 'e', code: codes[0], level: 1, section: 0, pos: 0 },
  );
});

const places = () =>
  Object.fromEntries(heroesOf(player).heroes.flatMap(({ uuid, pos }) => (pos ? [[uuid, pos]] : [])));
const hero = (wanted: string) => heroesOf(player).heroes.find(({ uuid }) => uuid === wanted);
const levelOf = (uuid: string) => [hero(uuid)?.level, hero(uuid)?.section];

describe('the main team', () => {
  it.each([
    ['a free place', () => putOn(player, 'd', 3), { a: 1, b: 2, c: 4, d: 3 }],
    ['the place of another hero', () => putOn(player, 'd', 1), { b: 2, c: 4, d: 1 }],
    ['a place by exchange', () => putOn(player, 'b', 4), { a: 1, b: 4, c: 2 }],
    ['the place of a hero of its kind', () => putOn(player, 'e', 1), { e: 1, b: 2, c: 4 }],
    [
      'a place in a new arrangement',
      () =>
        arrange(player, [
          [5, 'd'],
          [1, 'b'],
        ]),
      { b: 1, d: 5 },
    ],
    ['no place after being removed', () => putDown(player, 'a', PutDownType.Normal, ''), { b: 2, c: 4 }],
    [
      'the place of the hero that it replaces',
      () => putDown(player, 'a', PutDownType.Change, 'd'),
      { d: 1, b: 2, c: 4 },
    ],
    [
      'the place of a team member, who gets the hero’s',
      () => putDown(player, 'a', PutDownType.Change, 'c'),
      { a: 4, b: 2, c: 1 },
    ],
  ])('a hero takes %s', (_, act, expected) => {
    const { heroList } = act();
    expect(places()).toEqual(expected);
    // The reply has the new place of each hero who has moved.
    for (const { uuid, pos } of heroList) expect(pos).toBe(places()[uuid ?? ''] ?? 0);
  });

  it.each([
    ['an unknown place', () => putOn(player, 'd', 6)],
    ['two of a kind', () => putOn(player, 'e', 3)],
    ['two of a kind by replacement', () => putDown(player, 'b', PutDownType.Change, 'e')],
    [
      'one hero twice',
      () =>
        arrange(player, [
          [1, 'a'],
          [2, 'a'],
        ]),
    ],
    ['an empty team', () => arrange(player, [])],
    ['an unknown hero', () => putOn(player, 'x', 3)],
    ['removing a hero who isn’t in the team', () => putDown(player, 'd', PutDownType.Normal, '')],
    ['a hero as its own replacement', () => putDown(player, 'a', PutDownType.Change, 'a')],
  ])('refuses %s, and changes nothing', (_, act) => {
    expect(act).toThrow();
    expect(places()).toEqual({ a: 1, b: 2, c: 4 });
  });

  it('the last hero cannot be removed', () => {
    putDown(player, 'a', PutDownType.Normal, '');
    putDown(player, 'b', PutDownType.Normal, '');
    expect(() => putDown(player, 'c', PutDownType.Normal, '')).toThrow();
  });

  it('a replacement exchanges levels and equipment with the hero who leaves', () => {
    keepPieces(
      player,
      'a',
      piecesOf(player, 'a').map((piece) => ({ ...piece, level: 9 })),
    );
    putDown(player, 'a', PutDownType.Change, 'd');
    expect([levelOf('a'), levelOf('d')]).toEqual([
      [2, 0],
      [30, 2],
    ]);
    expect([piecesOf(player, 'a')[0].level, piecesOf(player, 'd')[0].level]).toEqual([1, 9]);
  });

  it('in the first hour a new hero takes a place only if that makes the team stronger', () => {
    adventureOf(player).record = 5;
    const { heroes } = heroesOf(player);
    const shown = HeroLO.store.getValues().filter(({ isShow }) => isShow);
    const formsOf = (rows: readonly HeroLO[]) =>
      [...new Map(rows.map(({ subType, code }) => [subType, code])).values()].slice(4);
    // A hero of a better colour with one star is weaker than one of a lesser colour with all stars.
    const [grown, plain] = [formsOf(shown), formsOf([...shown].reverse())];
    for (const [i, pos] of [3, 5].entries())
      heroes.push({ uuid: `full${i}`, code: grown.at(-1 - i) ?? 0, level: 9, section: 0, pos });
    const outcomes = [...plain.slice(0, -2), ...grown.slice(0, -2)].map((code, i) => {
      const newcomer = { uuid: `new${i}`, code, level: 1, section: 0, pos: 0 };
      heroes.push(newcomer);
      updateStrength(player);
      const before = player.role.fightCap;
      join(player, newcomer);
      return { joins: newcomer.pos > 0, gains: Math.sign(player.role.fightCap - before) };
    });
    for (const { joins, gains } of outcomes) expect(gains).toBe(joins ? 1 : 0);
    expect(new Set(outcomes.map(({ joins }) => joins)).size).toBe(2);
  });

  it('a rebirth returns exactly what its preview shows', () => {
    const honey = () => entityKinds[3]?.count?.(player, HONEY);
    const { rewards } = rebirthPreview(player, 'a').rewardPreview;
    expect(rewards.length).toBeGreaterThan(0);
    putDown(player, 'a', PutDownType.Rollback, '');
    expect([levelOf('a'), places().a]).toEqual([[1, 0], undefined]);
    expect(honey()).toBe(rewards.find(({ code }) => code === HONEY)?.num);
    expect(() => rebirth(player, 'a')).toThrow();
  });
});

describe('the numbered teams', () => {
  const member = (values: object) =>
    Object.assign(new TeamHero_BattleFormation_S2C(), values) as TeamHero_BattleFormation_S2C;

  it('a member can use the level and equipment of another hero, also in fights of a feature with this team', () => {
    const plain = changeTeam(player, 1, [member({ uuid: 'd', pos: 3 })]).team.fightCap;
    const { team } = changeTeam(player, 1, [member({ uuid: 'd', pos: 3, mapUuid: 'a' })]);
    expect(team.heroList[0].hero).toMatchObject({ uuid: 'd', level: 30, sectionLevel: 2, pos: 3 });
    expect(team.fightCap).toBeGreaterThan(plain);

    const fighters = () => teamFor(player, Feature.DailyFortress).map(({ code }) => code);
    expect(fighters()).toHaveLength(3);
    chooseTeam(player, Feature.DailyFortress, 1);
    expect(fighters()).toEqual([hero('d')?.code]);
    // Other features use the main team, and so does this one when its chosen team is empty.
    expect(teamFor(player)).toHaveLength(3);
    changeTeam(player, 1, []);
    expect(fighters()).toHaveLength(3);
  });

  it('a member keeps the level that it uses when the owner passes it on to a successor in the main team', () => {
    const shown = () =>
      teamInfo(player, 1).heroList.map(({ uuid, mapUuid, hero: { level } }) => [uuid, mapUuid, level]);
    changeTeam(player, 1, [member({ uuid: 'c', pos: 1, mapUuid: 'a' }), member({ uuid: 'b', pos: 2 })]);
    changeTeam(player, 2, [member({ uuid: 'd', pos: 1, mapUuid: 'a' })]);
    putDown(player, 'a', PutDownType.Change, 'd');
    expect(teamInfo(player, 2).heroList[0]).toMatchObject({ mapUuid: '', hero: { level: 30 } });
    expect(shown()).toEqual([
      ['c', 'd', 30],
      ['b', '', 20],
    ]);
    // Both are members now, so each has the level that it has everywhere.
    changeTeam(player, 1, [member({ uuid: 'b', pos: 1 }), member({ uuid: 'd', pos: 2 })]);
    putDown(player, 'b', PutDownType.Change, 'd');
    expect(shown()).toEqual([
      ['b', '', 30],
      ['d', '', 20],
    ]);
    // Each member goes on with the level that the player has chosen for it.
    const borrowers = [
      member({ uuid: 'a', pos: 1, mapUuid: 'b' }),
      member({ uuid: 'c', pos: 2, mapUuid: 'd' }),
    ];
    changeTeam(player, 1, borrowers);
    putDown(player, 'b', PutDownType.Change, 'd');
    expect(shown()).toEqual([
      ['a', 'd', 30],
      ['c', 'b', 20],
    ]);
  });

  it('a team can use a rune once, also one that another hero wears, until the player loses it', () => {
    give(player, [[RUNE, GUARD, 1]]);
    const [worn] = wearRune(player, stackOf(player, GUARD), 'a', 1).filter(({ pos }) => pos);
    const runes = { runeUuids: new Map([[1, worn.uuid]]) };
    expect(() =>
      changeTeam(player, 1, [
        member({ uuid: 'b', pos: 1, ...runes }),
        member({ uuid: 'd', pos: 2, ...runes }),
      ]),
    ).toThrow();
    changeTeam(player, 1, [member({ uuid: 'b', pos: 1, ...runes })]);
    expect(teamInfo(player, 1).heroList[0].runeUuids).toEqual({ 1: runesOf(player, 'a')[0].uuid });
    player.role.parts.Rune = undefined as never;
    expect(teamInfo(player, 1).heroList[0].runeUuids).toEqual({});
  });

  it('runes that a team’s heroes wear can’t be dismantled, though no hero wears them elsewhere', () => {
    give(player, [[RUNE, GUARD, 3]]);
    const uuid = stackOf(player, GUARD);
    changeTeam(player, 1, [member({ uuid: 'd', pos: 1, runeUuids: new Map([[1, uuid]]) })]);
    const dismantle = (num: number) =>
      decompose.inGame.Decompose?.(player, { type: RUNE, runeUuids: [{ uuid, num }] });
    expect(() => dismantle(3)).toThrow();
    dismantle(2);
    expect(() => dismantle(1)).toThrow();
    expect(teamInfo(player, 1).heroList[0].runeUuids).toEqual({ 1: uuid });
  });

  it.each([
    ['a locked team', 5, [{ uuid: 'a', pos: 1 }]],
    ['the main one', 0, [{ uuid: 'a', pos: 1 }]],
    [
      'one place for two heroes',
      1,
      [
        { uuid: 'a', pos: 1 },
        { uuid: 'b', pos: 1 },
      ],
    ],
    [
      'two of a kind',
      1,
      [
        { uuid: 'a', pos: 1 },
        { uuid: 'e', pos: 2 },
      ],
    ],
    [
      'the same equipment for two heroes',
      1,
      [
        { uuid: 'a', pos: 1 },
        { uuid: 'b', pos: 2, mapUuid: 'a' },
      ],
    ],
    ['toys that the player doesn’t own', 1, [{ uuid: 'a', pos: 1, heroArtifactUuid: 'x' }]],
  ])('refuses %s', (_, teamId, members) => {
    adventureOf(player).section = 62;
    expect(() => changeTeam(player, teamId, members.map(member))).toThrow();
    expect(allTeams(player).teams).toEqual([{ teamId: 1, heroList: [], fightCap: 0 }]);
  });
});

describe('the team of a feature', () => {
  const CAN = Feature.CaptureCan1;

  it('has the power of its heroes, and drops heroes who are gone', () => {
    const places = [
      { uuid: 'a', pos: 3 },
      { uuid: 'd', pos: 1 },
    ];
    const { teamInfo } = changeFeatureTeam(player, CAN, places);
    const worth = (uuid: string) => Number(heroInfo(player, hero(uuid) as never).fightCap);
    expect(teamInfo).toEqual({ moduleId: CAN, heroList: places, fightCap: worth('a') + worth('d') });
    heroesOf(player).heroes.shift();
    expect(featureTeamInfo(player, CAN).teamInfo.heroList).toEqual([places[1]]);
    expect(featureTeamInfo(player, Feature.CaptureCan2).teamInfo.heroList).toEqual([]);
  });

  it('keeps its strength when a hero passes on its level and equipment to another one', () => {
    const levels = () =>
      [CAN, Feature.CaptureCan2].map((feature) => {
        const { heroList } = featureTeamInfo(player, feature).teamInfo;
        return heroList.map(({ uuid, pos }) => [uuid, pos, hero(uuid)?.level]);
      });
    changeFeatureTeam(player, CAN, [{ uuid: 'a', pos: 3 }]);
    changeFeatureTeam(player, Feature.CaptureCan2, [{ uuid: 'd', pos: 1 }]);
    expect(levels()).toEqual([[['a', 3, 30]], [['d', 1, 2]]]);
    putDown(player, 'a', PutDownType.Change, 'd');
    expect(levels()).toEqual([[['d', 3, 30]], [['a', 1, 2]]]);
  });

  it.each([
    ['an unknown feature', 99, [{ uuid: 'a', pos: 1 }]],
    ['an unknown place', CAN, [{ uuid: 'a', pos: 6 }]],
    ['an unknown hero', CAN, [{ uuid: 'x', pos: 1 }]],
    [
      'one hero twice',
      CAN,
      [
        { uuid: 'a', pos: 1 },
        { uuid: 'a', pos: 2 },
      ],
    ],
  ])('refuses %s', (_, feature, team) => {
    expect(() => changeFeatureTeam(player, feature, team)).toThrow();
  });
});
