import '#server/modules/Bag';
import '#server/modules/HeroDerma';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { EntityType } from '#proxy/proto/CommonProto';
import { RED_CHIP } from '#rules/growth/chips';
import { entityKinds, give } from '#server/game/entities';
import { heroInfo } from '#server/game/heroes/hero';
import {
  activateHeroSkin,
  claimHeroSkinPoint,
  heroSkinInfo,
  putDownHeroSkin,
  putOnHeroSkin,
} from '#server/game/heroes/heroSkins';
import { heroesOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import type { Player } from '#server/game/Player';
import replacement from '#server/modules/Replacement';
import { readGame } from '#tables/check';
import { chipCode, heroCode } from '#tables/game/codes';
import { main, preload } from '#tables/index';

const { EEntityTypeMoney: MONEY, EEntityTypeItem: ITEM } = EntityType;
const [GOLD, DIAMONDS] = [2, 1];
/** The first two skins are for the phoenix, the last for the whale. */
const [CHICK, SWAN, DOLPHIN] = [501, 505, 502];
const [PHOENIX, WHALE] = [1, 2];

beforeAll(() => readGame(main, preload));

let player: Player;
const has = (type: EntityType, code: number) => entityKinds[type]?.count?.(player, code) ?? 0;
const worn = () => heroesOf(player).heroes.map((hero) => heroInfo(player, hero).dermaCode);
const uuid = (skin: number) => String(heroSkinInfo(player).dermaList.find(({ code }) => code === skin)?.uuid);

beforeEach(() => {
  player = {
    id: 7,
    role: { parts: {}, level: 1 },
    world: { now: 0, log() {} },
    push() {},
  } as unknown as Player;
  const hero = (name: string, kind: number, star: number, pos = 0) => {
    return { uuid: name, code: heroCode(kind, star), level: 10, section: 0, pos };
  };
  heroesOf(player).heroes.push(hero('a', PHOENIX, 1, 1), hero('b', PHOENIX, 2), hero('w', WHALE, 30, 2));
  give(player, [[MONEY, DIAMONDS, 5000 - has(MONEY, DIAMONDS)]]);
  updateStrength(player);
});

it('a skin is paid once, worn by one hero at a time, and makes its wearer stronger', () => {
  const before = player.role.fightCap;
  for (const skin of [CHICK, SWAN]) activateHeroSkin(player, skin);
  expect(has(MONEY, DIAMONDS)).toBe(5000 - 1500 - 3000);
  expect(() => activateHeroSkin(player, CHICK)).toThrow();
  putOnHeroSkin(player, uuid(CHICK), 'a');
  const stronger = player.role.fightCap;
  expect(stronger).toBeGreaterThan(before);
  expect(putOnHeroSkin(player, uuid(SWAN), 'a')).toMatchObject([
    { code: SWAN, heroUuid: 'a' },
    { code: CHICK, heroUuid: '' },
  ]);
  expect(player.role.fightCap).toBeGreaterThan(stronger);
  putOnHeroSkin(player, uuid(SWAN), 'b');
  expect(worn()).toEqual([0, SWAN, 0]);
  putDownHeroSkin(player, uuid(SWAN), 'b');
  expect([...worn(), player.role.fightCap]).toEqual([0, 0, 0, before]);
  expect(claimHeroSkinPoint(player, SWAN).handbookList).toEqual([SWAN]);
});

it.each([
  ["another hero's skin", () => putOnHeroSkin(player, uuid(CHICK), 'w')],
  ['a skin that the player doesn’t own', () => putOnHeroSkin(player, '7_d502', 'w')],
  ['taking off a skin that is not worn', () => putDownHeroSkin(player, uuid(CHICK), 'a')],
  ['a skin that is too expensive', () => [SWAN, DOLPHIN].map((skin) => activateHeroSkin(player, skin))],
  ['the point of a skin that the player doesn’t own', () => claimHeroSkinPoint(player, DOLPHIN)],
])('refuses %s', (_, act) => {
  activateHeroSkin(player, CHICK);
  expect(act).toThrow();
  expect(worn()).toEqual([0, 0, 0]);
});

describe('chips of a hero who has all stars', () => {
  const exchange = (kind: number, num: number) =>
    replacement.inGame.HeroRecycle?.(player, { code: chipCode(kind), num });
  beforeEach(() => {
    give(player, [
      [MONEY, GOLD, 12_000 - has(MONEY, GOLD)],
      [ITEM, chipCode(WHALE), 5],
      [ITEM, chipCode(PHOENIX), 5],
    ]);
  });

  it('become the same number of red ones, at a price for each', () => {
    exchange(WHALE, 2);
    expect([has(ITEM, chipCode(WHALE)), has(ITEM, RED_CHIP), has(MONEY, GOLD)]).toEqual([3, 2, 2000]);
  });

  it.each([
    ['no chips', WHALE, 0],
    ['more chips than the player has', WHALE, 6],
    ['more chips than the player can pay for', WHALE, 3],
    ['a fraction of a chip', WHALE, 1.5],
    ['chips of a hero who still needs them', PHOENIX, 1],
  ])('are not exchanged for a request of %s', (_, kind, num) => {
    expect(() => exchange(kind, num)).toThrow();
    expect([has(ITEM, chipCode(WHALE)), has(ITEM, RED_CHIP), has(MONEY, GOLD)]).toEqual([5, 0, 12_000]);
  });
});
