import { SummonerDestinyLO } from '#config/table/player';
import { SkillBaseLO } from '#config/table/skills';
import { sumUp } from '#rules/growth/costs';
import {
  isSummonerSectionDue,
  summonerLevelCosts,
  summonerReach,
  summonerSectionCosts,
  tapDamage,
} from '#rules/growth/summonerLevels';
import { readJson } from '#runtime/readJson';
import { demand } from '../../ErrorCode';
import { take } from '../entities';
import type { Player } from '../Player';
import type { Owner } from '../part';
import { heroesOf, summonerOf } from './state';
import { heroesChanged } from './strength';
import { wornSkin } from './summonerSkins';

/** Number of skills that the summoner uses in a fight. */
const SLOTS = 4;

/** The message about a player's summoner. */
export function summonerInfo(player: Player) {
  const { level, section, destiny, slots } = summonerOf(player);
  return {
    level,
    sectionLevel: section,
    clickAttack: tapDamage({ level, section }),
    dermaCode: wornSkin(player),
    destinyLevel: destiny,
    destinySlot: slots,
  };
}

export function raiseSummonerLevel(player: Player, num: number) {
  const summoner = summonerOf(player);
  const levels = heroesOf(player).heroes.map(({ level }) => level);
  demand(num >= 1 && summoner.level + num <= summonerReach(summoner.section, levels).maxLevel);
  const steps = Array.from({ length: num }, (_, i) => summonerLevelCosts(summoner.level + 1 + i));
  const clientCost = take(player, sumUp(steps.flat()));
  summoner.level += num;
  return { info: summonerInfo(player), clientCost };
}

export function raiseSummonerSection(player: Player) {
  const summoner = summonerOf(player);
  demand(isSummonerSectionDue(summoner));
  const clientCost = take(player, summonerSectionCosts(summoner.section));
  summoner.section++;
  return { info: summonerInfo(player), clientCost };
}

/** The skill that a page of the destiny book teaches. */
const lessonOf = (page = 0) => SkillBaseLO.get(readJson(SummonerDestinyLO.get(page)?.desSkill)?.[0] ?? 0);

/** Ids of the skills that the summoner uses in a fight, by slot. */
export const battleSkills = (owner: Owner): number[] =>
  Object.values(summonerOf(owner).slots).flatMap((page) => lessonOf(page)?.id ?? []);

export function openPage(player: Player) {
  const summoner = summonerOf(player);
  const page = SummonerDestinyLO.get(summoner.destiny + 1);
  demand(page);
  const clientCost = take(player, readJson(page.costs));
  learn(player, page.code);
  if (readJson(page.baseAttr).length) heroesChanged(player);
  return { info: summonerInfo(player), clientCost };
}

/** Learns a page's skill. A new kind takes a free slot; a better skill replaces the one of its kind. */
export function learn(player: Player, page: number): void {
  const summoner = summonerOf(player);
  summoner.destiny = page;
  const skill = lessonOf(page);
  if (!skill) return;
  const slots = Array.from({ length: SLOTS }, (_, i) => i + 1);
  const sameKind = slots.find((slot) => lessonOf(summoner.slots[slot])?.subType === skill.subType);
  const slot = sameKind ?? slots.find((free) => !summoner.slots[free]);
  if (slot) summoner.slots[slot] = page;
}

export function arrangeSkills(player: Player, formation: Iterable<readonly [slot: number, page: number]>) {
  const summoner = summonerOf(player);
  const slots = [...formation];
  const isKnown = slots.every(
    ([slot, page]) => slot >= 1 && slot <= SLOTS && page <= summoner.destiny && lessonOf(page),
  );
  const kinds = new Set(slots.map(([, page]) => lessonOf(page)?.subType));
  demand(isKnown && kinds.size === slots.length);
  summoner.slots = Object.fromEntries(slots);
  return { info: summonerInfo(player) };
}
