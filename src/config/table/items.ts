import { int, jsonText, listOf, localised, rewards, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

export class ItemLO extends keyedTable({
  id: int,
  name: localised,
  icon: string,
  activityCode: int,
  /** Empty: the item cannot be sold. */
  sellRewards: triples,
  type: int,
  subType: int,
  useLevel: int,
  /** Its form follows the type: `{ pool }` for a chip, a list of goods for a recharge coupon. */
  effect: jsonText<unknown>(),
  color: int,
  /** 0: no limit. */
  maxNum: int,
  expire: int,
  useType: int,
  desc: localised,
  /** 0 keeps it out of the bag. */
  showInPropWarehouse: int,
  indexInPropWarehouse: int,
  maxUseOnce: int,
  jumpCode: string,
  /** The feature that has to be unlocked. */
  moduleId: int,
  timeLimitType: int,
  /** 0: used one at a time; 1: the chosen number starts at the maximum; others: at 1. */
  batchType: int,
  /** The goods through which a missing item is bought. */
  goodsId: int,
  /** "1": as a reward it is only shown in a toast. */
  showType: string,
}) {}

export class ItemTypeLO extends keyedTable({ type: int, desc: localised }) {}

/** Currencies and kinds of experience. Where two rows share a code, most look-ups take the first. */
export class PropertyColorLO extends listTable({
  type: int,
  code: int,
  num: int,
  color: int,
  icon: string,
  name: localised,
  shortDesc: localised,
  desc: localised,
  modules: string,
  /** "1": as a reward it is only shown in a toast. */
  showType: string,
  activityCode: int,
}) {}

/** Ways to get something. */
export class WayLO extends keyedTable({
  id: int,
  desc: localised,
  moduleId: int,
  /** Page of the feature that opens, such as a type of shop; 0: the feature's default. */
  page: int,
}) {}

/** The ways to get each entity. */
export class MainWayLO extends listTable({ entityType: int, code: int, ways: listOf(int) }) {}

export class GashaponEntryLO extends keyedTable({
  code: int,
  type: int,
  /** Draws at once, 1 or 10. */
  times: int,
  /** The first entry is the ticket. */
  itemCosts: rewards,
}) {}
