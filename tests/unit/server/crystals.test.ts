import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { expect, it } from 'vitest';
import { CrystalTowerTargetLO } from '#config/table/hangUp';
import { entityKinds, give } from '#server/game/entities';
import type { Player } from '#server/game/Player';
import crystals from '#server/modules/CrystalTower';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

const [MONEY, SCORE] = [1, 20] as const;

it('sells the gifts for score points in order, and then again from the first', () => {
  readGame(main, preload);
  const player = { role: { parts: {} }, world: { now: 0, log() {} }, push() {} } as unknown as Player;
  const claim = (code = 0) =>
    crystals.inGame.ReceiveTargetReward?.(player, { code }) as { info: { targeted: number[] } };
  const score = () => entityKinds[MONEY]?.count?.(player, SCORE) ?? 0;
  const prices = CrystalTowerTargetLO.store.getValues().map(({ costs }) => costs.entites[0].num);
  const totalPrice = prices.reduce((sum, price) => sum + price, 0);

  give(player, [[MONEY, SCORE, prices[0] - 1]]);
  expect(() => claim()).toThrow();
  give(player, [[MONEY, SCORE, totalPrice + 1]]);
  expect(() => claim(2)).toThrow();
  for (const [i] of prices.entries()) expect(claim().info.targeted).toHaveLength(i + 1);
  expect(score()).toBe(prices[0]);
  expect(claim().info.targeted).toEqual([1]);
  expect(score()).toBe(0);
});
