import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import type { TouchGoldR_TouchGoldHand_S2C } from '#proxy/proto/TouchGoldHandProto';
import { freeTouches, goldOfTouch, paidTouches, touchFactor, touchPrice } from '#rules/growth/goldTouches';
import { entityKinds, give } from '#server/game/entities';
import type { Player } from '#server/game/Player';
import touches from '#server/modules/TouchGoldHand';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const DAY = 86400;

beforeAll(() => {
  readGame(main, preload);
});

let player: Player;
let world: { now: number; random: () => number };
beforeEach(() => {
  world = Object.assign({ now: 20 * DAY, random: () => 0.99 }, { log() {} });
  player = { id: 1, role: { id: 1, createDt: 0, parts: {} }, world, push() {} } as unknown as Player;
});

const touch = (times: number) =>
  touches.inGame.TouchGold?.(player, { times }) as unknown as TouchGoldR_TouchGoldHand_S2C;
const money = (code: Currency) => entityKinds[EntityType.EEntityTypeMoney]?.count?.(player, code) ?? 0;
const { EPropertyTypeDiamond: Diamond, EPropertyTypeGold: Gold } = Currency;

it('is free at first, then costs more each time, as often as the day allows', () => {
  give(player, [[EntityType.EEntityTypeMoney, Diamond, 10_000]]);
  const [diamonds, gold] = [money(Diamond), money(Gold)];
  expect(() => touch(freeTouches() + 1)).toThrow();
  for (let i = 0; i < freeTouches(); i++) touch(1);
  expect(money(Diamond)).toBe(diamonds);
  const maxPaid = paidTouches(0);
  const price = touchPrice(0, maxPaid)?.[2] ?? 0;
  expect(price).toBeGreaterThan(maxPaid * (touchPrice(0, 1)?.[2] ?? 0));
  expect(() => touch(maxPaid + 1)).toThrow();
  touch(1);
  expect(touch(maxPaid - 1).info).toEqual({ freeTimes: 0, hBuyTimes: maxPaid });
  expect(diamonds - money(Diamond)).toBe(price);
  expect(money(Gold) - gold).toBe((freeTouches() + maxPaid) * goldOfTouch(1));
  expect(() => touch(1)).toThrow();
  world.now += DAY;
  expect(touch(1).info).toEqual({ freeTimes: freeTouches() - 1, hBuyTimes: 0 });
});

it('refuses a player who cannot pay, and returns the factor of each touch', () => {
  world.random = () => 0;
  const { showList } = touch(freeTouches());
  const reward = { type: EntityType.EEntityTypeMoney, code: Gold, num: 5 * goldOfTouch(1) };
  expect(JSON.parse(showList)).toEqual(Array(freeTouches()).fill({ critTimes: 5, rewardShow: [reward] }));
  player.role.parts.PlayerInfo = { money: {} };
  expect(() => touch(1)).toThrow();
  expect(touches.inGame.GetTouchGoldHandInfo?.(player, {})).toEqual({ info: { freeTimes: 0, hBuyTimes: 0 } });
});

it('brings more than the minimum in three of ten cases', () => {
  const rolls = Array.from({ length: 1000 }, (_, i) => touchFactor(i / 1000));
  expect(rolls.filter((factor) => factor > 1)).toHaveLength(300);
});
