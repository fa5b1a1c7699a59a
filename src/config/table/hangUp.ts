import { int, listOf, localised, pairs, rewards, string } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { creepSlot } from './creepSlot';

/** The sections of the adventure. */
export class HangUpLO extends keyedTable({
  id: int,
  /** 0: only the torch fights. */
  sectionType: int,
  /** A row of `HangUpCreepLO` for each round. */
  round: listOf(int),
  /** Given once, for reaching the section. */
  rewards,
  /** A later section whose rewards are shown along with these, or 0. */
  rewardsShow: int,
  /** The first entry is the section's coins. */
  passRewards: rewards,
  /** Minimum gold of one exchange. */
  baseGold: int,
}) {}

export class HangUpChapterLO extends keyedTable({ id: int, name: localised, background: string }) {}

/** The enemies of a round. */
export class HangUpCreepLO extends keyedTable({
  code: int,
  /** Maximum number of rounds in the battle. */
  battleRound: int,
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
}) {}

/** Torches. */
export class HangUpTurretLO extends keyedTable({
  id: int,
  name: localised,
  /** Seconds that one torch adds. */
  duration: int,
  /** Hits a second. */
  frequence: int,
  /** In percent. */
  speed: int,
  skill: int,
  /** In ten-thousandths. */
  buff: pairs,
  /** The first entry is the torch item. */
  cost: rewards,
}) {}

export class CrystalTowerLO extends keyedTable({
  /** Kind of crystal, 1 to 5. */
  code: int,
  /** The first entry is the crystal that is spent. */
  costs: rewards,
}) {}

/** Rewards for the crystal score, from 1 without gaps. */
export class CrystalTowerTargetLO extends keyedTable({
  id: int,
  /** The first entry is the score that it needs. */
  costs: rewards,
  reward: rewards,
}) {}
