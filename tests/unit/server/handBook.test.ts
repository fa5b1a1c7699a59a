import '#server/modules/Hero';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { addStarPoints, claimHeroPoint, claimScoreReward, handBookInfo } from '#server/game/heroes/handBook';
import { remember } from '#server/game/heroes/history';
import type { Player } from '#server/game/Player';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

let player: Player;
let pushed: unknown[];
const hero = () => HeroLO.store.getValues()[0];

beforeEach(() => {
  pushed = [];
  const push = (_: unknown, values: unknown) => pushed.push(values);
  player = { role: { parts: {} }, world: { log() {} }, push } as unknown as Player;
});

it('the form of a hero gives its points once, and only to a player who has owned it', () => {
  const { code, starPoint } = hero();
  expect(() => claimHeroPoint(player, code)).toThrow();
  remember(player, code);
  remember(player, code);
  expect(pushed).toEqual([{ historyList: [{ code }] }]);
  expect(claimHeroPoint(player, code).commonInfo).toMatchObject({
    starExp: starPoint,
    starReceivedList: [code],
  });
  expect(() => claimHeroPoint(player, code)).toThrow();
  expect(handBookInfo(player).starExp).toBe(starPoint);
});

it('a score pays once, after it is reached', () => {
  addStarPoints(player, 14);
  expect(() => claimScoreReward(player, 15)).toThrow();
  expect(() => claimScoreReward(player, 14)).toThrow();
  addStarPoints(player, 1);
  claimScoreReward(player, 15);
  expect(() => claimScoreReward(player, 15)).toThrow();
  expect(handBookInfo(player).starTargeted).toEqual([15]);
});
