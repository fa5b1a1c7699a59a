import { int, jsonText, localised, long, pairs, rewards, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';
import { creepSlot } from './creepSlot';

/** What unlocks an emblem: kind and value. Empty, or kind 0: unlocked from the start. */
const condition = jsonText<readonly [] | readonly [kind: number, value?: number]>();

export class GuildAvatarLO extends keyedTable({
  id: int,
  avatar: string,
  avatar_name: localised,
  condition,
}) {}

/** Backgrounds of the emblem. */
export class GuildIconLO extends keyedTable({
  id: int,
  icon: string,
  icon_name: localised,
  condition,
  item_icon: string,
  desc: string,
}) {}

export class GuildLevelUpgradeLO extends keyedTable({
  level: int,
  /** Maximum number of members. */
  mLimit: int,
  exp: int,
}) {}

/** The parts of a random name. Either may be empty. */
export class GuildRandomNameLO extends keyedTable({ id: int, adjective: localised, noun: localised }) {}

export class GuildDailyActNumRewardLO extends keyedTable({ code: int, actNum: int, rewards }) {}

/** Grouped by profession, sorted by type; the levels of a skill run from 1 without gaps. */
export class GuildSkillLO extends keyedTable({
  id: int,
  type: int,
  /** Skills of the same profession that have to be learned first. */
  condition: jsonText<readonly (readonly [type: number, level: number])[]>(),
  guildLevel: int,
  level: int,
  desc: string,
  costs: rewards,
  attrAdd: pairs,
  icon: string,
  name: string,
  professionType: int,
  zoneBossUnlock: int,
}) {}

/** Price of a reset, by the number of resets. */
export class GuildSkillResetLO extends keyedTable({ times: int, costs: rewards }) {}

/** Stages of the guild's dungeon. The last row is the final boss. */
export class GuildTranscriptLO extends keyedTable({
  id: int,
  nextId: int,
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
  creep6: creepSlot,
  challengeRewards: rewards,
  fightCapacity: long,
}) {}

export class GuildTranscriptRankingLO extends listTable({
  sectionId: int,
  rankUpper: int,
  rankLower: int,
  rewards: triples,
}) {}
