import '#server/modules/Bag';
import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import '#server/modules/Summoner';
import '#server/modules/SummonerDerma';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { SummonerDermaLO, SummonerDestinyLO, SummonerTitleLO } from '#config/table/player';
import { readJson } from '#runtime/readJson';
import { canPay, give } from '#server/game/entities';
import { openPage, summonerInfo } from '#server/game/heroes/raiseSummoner';
import { heroesOf } from '#server/game/heroes/state';
import { updateStrength } from '#server/game/heroes/strength';
import { activateSkin, claimSkinPoint, putOnSkin, SKIN, skinInfo } from '#server/game/heroes/summonerSkins';
import { activateTitle, putOnTitle, titleInfo } from '#server/game/heroes/summonerTitles';
import type { Player } from '#server/game/Player';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

let player: Player;
const skins = () => SummonerDermaLO.store.getValues();
const costOf = (row: { costs: (typeof SummonerDermaLO.prototype)['costs'] } | undefined) =>
  readJson(row?.costs);

beforeEach(() => {
  player = {
    id: 7,
    role: { parts: {}, level: 1 },
    world: { now: 0, log() {} },
    push() {},
  } as unknown as Player;
  const [{ code }] = HeroLO.store.getValues();
  heroesOf(player).heroes.push({ uuid: 'a', code, level: 50, section: 0, pos: 1 });
  updateStrength(player);
});

it.each([
  ['a page of the handbook', () => SummonerDestinyLO.get(1), () => openPage(player)],
  ['a skin', () => skins()[1], () => activateSkin(player, skins()[1].code)],
  ['a title', () => SummonerTitleLO.get(1), () => activateTitle(player, 1)],
])('%s is paid, and makes the team stronger', (_, row, act) => {
  const before = player.role.fightCap;
  expect(act).toThrow();
  give(player, costOf(row()));
  act();
  expect(player.role.fightCap).toBeGreaterThan(before);
  expect(canPay(player, costOf(row()))).toBe(false);
});

it('a skin is bought once, worn only if it is owned, and gives its points once', () => {
  const [first, second] = skins();
  const uuidOf = (code: number) => skinInfo(player).dermaList.find((skin) => skin.code === code)?.uuid ?? '';
  expect(summonerInfo(player).dermaCode).toBe(first.code);
  expect(() => putOnSkin(player, `7_s${second.code}`)).toThrow();
  expect(() => claimSkinPoint(player, second.code)).toThrow();
  give(player, [[SKIN, second.code, 1], [SKIN, second.code, 1], ...costOf(second)]);
  expect(() => activateSkin(player, second.code)).toThrow();
  expect(putOnSkin(player, uuidOf(second.code)).map(({ code, pos }) => [code, pos])).toEqual([
    [second.code, 1],
    [first.code, 0],
  ]);
  expect(summonerInfo(player).dermaCode).toBe(second.code);
  expect(claimSkinPoint(player, second.code)).toEqual({
    handbookList: [second.code],
    starPoint: second.starPoint,
  });
  expect(() => claimSkinPoint(player, second.code)).toThrow();
});

it('only an owned title can be worn', () => {
  expect(() => putOnTitle(player, 1)).toThrow();
  give(player, costOf(SummonerTitleLO.get(1)));
  activateTitle(player, 1);
  expect(() => activateTitle(player, 1)).toThrow();
  putOnTitle(player, 1);
  expect(titleInfo(player)).toEqual({ titleList: [{ id: 1, time: 0 }], worn: 1 });
});
