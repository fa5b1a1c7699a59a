import { CrystalTowerLO, CrystalTowerTargetLO } from '#config/table/hangUp';
import { rows } from '../format/TableContent';
import { crystalScore, diamonds, Item, item } from './codes';
import { range } from './curves';

const kinds = [
  Item.GreenCrystal,
  Item.BlueCrystal,
  Item.PurpleCrystal,
  Item.OrangeCrystal,
  Item.RedCrystal,
] as const;

/** Prizes that the crystal score buys, one after the other and again from the first. */
const prizes = [item(Item.SummonTicket, 1), diamonds(50), item(Item.Torch, 2), item(Item.SummonTicket, 2)];
const PRIZE_STEPS = 20;

export default [
  rows(
    CrystalTowerLO,
    kinds.map((code, place) => ({ code: place + 1, costs: [item(code, 1)] })),
  ),
  rows(
    CrystalTowerTargetLO,
    range(1, PRIZE_STEPS).map((id) => ({
      id,
      costs: [crystalScore(10 + 2 * id)],
      reward: [prizes[(id - 1) % prizes.length]],
    })),
  ),
];
