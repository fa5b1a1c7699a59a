import '#server/modules/Bag';
import '#server/modules/Hero';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isSkillLine } from '#rules/growth/magicals';
import { entityKinds, give } from '#server/game/entities';
import { allMagicals, artifacts, MAGICAL, type OwnArtifact } from '#server/game/gear/magicals';
import { heroesOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import type { Player } from '#server/game/Player';
import magical from '#server/modules/Magical';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';

const ITEM = EntityType.EEntityTypeItem;
const [CRYSTAL, TRIDENT, AMULET, DUST, STONE] = [1, 4, 5, 101, 201].map((number) => 110_000_000 + number);
const ATTACK_STONE = 30000901;
const SKILL_STONE = 30000909;

beforeAll(() => readGame(main, preload));

let player: Player;
let trident: OwnArtifact;
const ask = (name: keyof typeof magical.inGame, values: object) =>
  magical.inGame[name]?.(player, values) as Record<string, unknown>;
const find = (code: number) => artifacts.listOf(player).filter((artifact) => artifact.code === code);
const held = () =>
  Object.fromEntries(allMagicals(player).map(({ uuid, ...record }) => [uuid, JSON.stringify(record)]));
const stack = (code: number, num: number) => ({ uuid: `7_s${code}`, num });
const single = ({ uuid }: OwnArtifact) => ({ uuid, num: 1 });
const raise = (pos: number, uuidInfo: object[]) =>
  ask('UpStarMagical', { uuid: trident.uuid, pos, uuidInfo });

beforeEach(() => {
  player = {
    id: 7,
    role: { parts: {}, level: 1 },
    world: { now: 0, log() {}, random: seededRandom(5) },
    push() {},
  } as unknown as Player;
  const [{ code }] = HeroLO.store.getValues();
  for (const [i, uuid] of ['a', 'b'].entries()) {
    heroesOf(player).heroes.push({ uuid, code, level: 50, section: 0, pos: i + 1 });
  }
  give(player, [
    [MAGICAL, TRIDENT, 2],
    [MAGICAL, CRYSTAL, 1],
    [MAGICAL, AMULET, 1],
    [MAGICAL, DUST, 10],
    [MAGICAL, STONE, 9],
    [ITEM, ATTACK_STONE, 1],
    [ITEM, SKILL_STONE, 2],
  ]);
  [trident] = find(TRIDENT);
  updateStrength(player);
});

it('a new artifact has one skill at most, as after an engraving', () => {
  give(player, [[MAGICAL, TRIDENT, 200]]);
  const skills = find(TRIDENT).map(({ lines }) => lines.filter(isSkillLine).length);
  expect(new Set(skills)).toEqual(new Set([0, 1]));
});

it('each step of an artifact makes its wearer stronger, and a rebirth returns all materials', () => {
  const strengths = [player.role.fightCap];
  const before = held();
  const step = (name: string, values: object) => {
    ask(name, { uuid: trident.uuid, ...values });
    strengths.push(player.role.fightCap);
  };
  step('PutOnMagical', { heroUuid: 'a' });
  step('UpGradeMagical', { uuidInfo: [stack(DUST, 3), single(find(CRYSTAL)[0])] });
  // 400 of experience: 100 and 150 for two levels, the rest for the next.
  expect(trident).toMatchObject({ level: 3, exp: 150 });
  step('UpStarMagical', { pos: 1, uuidInfo: [stack(STONE, 1)] });
  for (const pos of [2, 3]) step('UpStarMagical', { pos, uuidInfo: [stack(STONE, 1)] });
  step('UpStarMagical', { pos: 4, uuidInfo: [single(find(TRIDENT)[1])] });
  expect(strengths).toEqual([...new Set(strengths)].sort((a, b) => a - b));
  expect(held()).not.toHaveProperty(find(TRIDENT)[1]?.uuid ?? 'eaten');

  const { clientRewardPreview } = ask('RollbackMagicalPreview', { uuid: trident.uuid });
  expect((clientRewardPreview as { rewards: { code: number; num: number }[] }).rewards).toEqual(
    [
      [DUST, 3],
      [CRYSTAL, 1],
      [STONE, 3],
      [TRIDENT, 1],
    ].map(([code, num]) => ({ type: MAGICAL, code, num })),
  );
  ask('RollbackMagical', { uuid: trident.uuid });
  expect(player.role.fightCap).toBe(strengths[1]);
  ask('PutDownMagical', { uuid: trident.uuid, heroUuid: 'a' });
  expect(held()).toEqual(before);
  expect(player.role.fightCap).toBe(strengths[0]);
});

it('a hero wears one artifact, and each is worn by one hero', () => {
  const [other] = find(CRYSTAL);
  const wearers = () => artifacts.listOf(player).map(({ heroUuid }) => heroUuid ?? '');
  ask('PutOnMagical', { uuid: trident.uuid, heroUuid: 'a' });
  ask('PutOnMagical', { uuid: other.uuid, heroUuid: 'a' });
  expect([trident.heroUuid, other.heroUuid]).toEqual([undefined, 'a']);
  ask('PutOnMagical', { uuid: other.uuid, heroUuid: 'b' });
  expect(wearers().filter(Boolean)).toEqual(['b']);
});

it('an engraving takes the free place, and there is one skill at most', () => {
  trident.lines = [1, 2, 0, 0].map((id) => ({ id, level: 0 }));
  const free = 3;
  const engrave = (itemCode: number, pos: number) =>
    ask('EngraveMagical', { uuid: trident.uuid, itemCode, pos });
  expect(() => engrave(SKILL_STONE, 1)).toThrow();
  engrave(SKILL_STONE, free);
  expect(trident.lines[free - 1].id).toBe(101);
  // A skill that is engraved already costs nothing more.
  expect(() => engrave(SKILL_STONE, free)).toThrow();
  expect(entityKinds[ITEM]?.count?.(player, SKILL_STONE)).toBe(1);
});

it.each([
  ['itself as food', () => ask('UpGradeMagical', { uuid: trident.uuid, uuidInfo: [single(trident)] })],
  ['better food than itself', () => feed(find(AMULET)[0], [single(find(CRYSTAL)[0])])],
  ['a star stone as food', () => feed(trident, [stack(STONE, 1)])],
  ['more than there is, named twice', () => feed(trident, [stack(DUST, 6), stack(DUST, 6)])],
  ['less than nothing', () => feed(trident, [stack(DUST, -1)])],
  ['no food', () => feed(trident, [])],
  ['too many stones', () => raise(1, [stack(STONE, 2)])],
  ['an unknown place', () => raise(5, [stack(STONE, 1)])],
  ['stars for a plain artifact', () => starOfPlain()],
  ['an unknown hero', () => ask('PutOnMagical', { uuid: trident.uuid, heroUuid: 'c' })],
  ['a rebirth of something new', () => ask('RollbackMagical', { uuid: trident.uuid })],
  ['a star that the player never had', () => ask('ActivateMagicalHandbook', { id: TRIDENT, starLevel: 1 })],
])('refuses %s', (_, act) => {
  const before = held();
  expect(act).toThrow();
  expect(held()).toEqual(before);
});

const feed = ({ uuid }: OwnArtifact, uuidInfo: object[]) => ask('UpGradeMagical', { uuid, uuidInfo });
const starOfPlain = () =>
  ask('UpStarMagical', { uuid: find(CRYSTAL)[0].uuid, pos: 1, uuidInfo: [stack(STONE, 1)] });

it('a line can be one star ahead of the others at most', () => {
  raise(1, [stack(STONE, 1)]);
  expect(() => raise(1, [stack(STONE, 1)])).toThrow();
});

it('the handbook pays for the artifact and for each of its stars, once', () => {
  const claim = (starLevel: number) => ask('ActivateMagicalHandbook', { id: TRIDENT, starLevel });
  claim(0);
  expect(() => claim(0)).toThrow();
  for (const pos of [1, 2, 3, 4]) raise(pos, [stack(STONE, 1)]);
  expect(claim(1).handbookList).toEqual({ [TRIDENT]: { pointList: [0, 1] } });
});

it('a reform rises level by level, consumes only artifacts that no hero wears, and can be refunded', () => {
  const TRANSFORM_DUST = 30000186;
  trident.lines = trident.lines.map(({ id }) => ({ id, level: 5 }));
  give(player, [[ITEM, TRANSFORM_DUST, 500]]);
  ask('PutOnMagical', { uuid: trident.uuid, heroUuid: 'a' });
  const strengths = [player.role.fightCap];
  const before = held();
  const step = (name: string, values = {}) => {
    ask(name, { uuid: trident.uuid, ...values });
    strengths.push(player.role.fightCap);
  };
  for (let level = 0; level < 5; level++) step('UpGradeReformMagical');
  // The next steps are a section, which consumes an artifact, and a star.
  const [crystal] = find(CRYSTAL);
  expect(() => step('UpGradeReformMagical')).toThrow();
  expect(() => step('UpSectionReformMagical', { uuidInfos: [single(find(AMULET)[0])] })).toThrow();
  ask('PutOnMagical', { uuid: crystal.uuid, heroUuid: 'b' });
  expect(() => step('UpSectionReformMagical', { uuidInfos: [single(crystal)] })).toThrow();
  ask('PutDownMagical', { uuid: crystal.uuid, heroUuid: 'b' });
  step('UpSectionReformMagical', { uuidInfos: [single(crystal)] });
  step('UpstarReformMagical');
  expect(trident.reform).toMatchObject({ reformLevel: 5, reformSection: 1, reformStar: 1 });
  expect(strengths).toEqual([...new Set(strengths)].sort((a, b) => a - b));
  expect(find(CRYSTAL)).toEqual([]);

  ask('RollbackMagicalReform', { uuid: trident.uuid });
  expect(held()).toEqual(before);
  expect(player.role.fightCap).toBe(strengths[0]);
  expect(entityKinds[ITEM]?.count?.(player, TRANSFORM_DUST)).toBe(500);
});

it('a reform gives back what a consumed artifact was trained with', () => {
  trident.lines = trident.lines.map(({ id }) => ({ id, level: 5 }));
  trident.reform = { reformLevel: 5, reformSection: 0, reformStar: 0, paid: [], eaten: [] };
  const [crystal] = find(CRYSTAL);
  const [amulet] = find(AMULET);
  const before = held();
  feed(crystal, [stack(DUST, 4), single(amulet)]);
  const { clientReward } = ask('UpSectionReformMagical', {
    uuid: trident.uuid,
    uuidInfos: [single(crystal)],
  });
  const returned = (clientReward as SClientReward_GameDef_S2C).magicals;
  expect(Array.from(returned, ({ code, num }) => [code, num])).toEqual([
    [AMULET, 1],
    [DUST, 4],
  ]);
  ask('RollbackMagicalReform', { uuid: trident.uuid });
  expect(held()).toEqual({ ...before, [trident.uuid]: held()[trident.uuid] });
});
