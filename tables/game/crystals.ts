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

/** What the score buys, in turn; after the last it begins again. */
const prizes = [item(Item.SummonTicket, 1), diamonds(50), item(Item.Torch, 2), item(Item.SummonTicket, 2)];
const TARGETS = 20;

export default [
  rows(
    CrystalTowerLO,
    kinds.map((code, place) => ({ code: place + 1, costs: [item(code, 1)] })),
  ),
  rows(
    CrystalTowerTargetLO,
    range(1, TARGETS).map((id) => ({
      id,
      costs: [crystalScore(10 + 2 * id)],
      reward: [prizes[(id - 1) % prizes.length]],
    })),
  ),
];
