import { int, jsonText, localised, string } from '../column/columns';
import { keyedTable } from '../keyedTable';

export class FriendCansLO extends keyedTable({
  level: int,
  weight: int,
  poolRewards: string,
  /** Seconds until a can opens, by the number of cans captured before. */
  openDts: jsonText<readonly number[]>(),
  /** Seconds that one step saves, and its price. */
  quickCap:
    jsonText<
      readonly [seconds: number, costs: readonly (readonly [type: number, code: number, num: number])[]]
    >(),
  name: localised,
  showRewards: jsonText<readonly (readonly [type: number, code: number])[]>(),
  /** With a "2" after it, the can is ready to open. */
  icon: string,
}) {}

export class FriendPetInteractLO extends keyedTable({
  id: int,
  name: localised,
  img: string,
  /** The result in the master's words, the result in the pet's words, and a description of the interaction. */
  desc1: localised,
  desc2: localised,
  desc3: localised,
  /** 0: not offered. */
  action: int,
  /** `PetIdentity` of the players who may use it. */
  type: int,
  poolRewards: jsonText<readonly (readonly unknown[])[]>(),
}) {}

export class FriendPetMailLO extends keyedTable({
  code: int,
  type: int,
  result: int,
  title: localised,
  desc1: localised,
  desc2: localised,
  desc3: localised,
  array1: int,
  array2: int,
  array3: int,
}) {}

export class FriendPetRecordLO extends keyedTable({
  code: int,
  type: int,
  result: int,
  desc1: localised,
  desc2: localised,
  desc3: localised,
}) {}

/** Texts for the end of a pet's work: for the master, then for the pet. */
export class FriendPetWorkEndLO extends keyedTable({ reason: int, desc1: localised, desc2: localised }) {}
