import type { TeamHero_BattleFormation_S2C } from '#proxy/proto/BattleFormationProto';
import { Feature } from '#proxy/proto/CommonProto';
import { openingStage } from '#rules/growth/openings';
import { fitsRuneSlot, isRuneSlotOpen } from '#rules/growth/runes';
import {
  arePlaces,
  featureOfTeam,
  isMixed,
  lenderOf,
  type Member,
  NUMBERED_TEAMS,
} from '#rules/growth/teams';
import { demand } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { allRunes, freeRunes, runeCounts } from '../gear/runes';
import { SingleGear, type SinglePiece } from '../gear/SingleGear';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { featureTeam } from './featureTeams';
import { heroInfo, type OwnHero, powerOf, type TeamGear } from './hero';
import { heroesOf, heroOf, mainTeamOf } from './state';

interface TeamHero extends Member, TeamGear {}

const own = part('BattleFormation', () => ({
  /** Teams by number, from 1. */
  teams: {} as Record<number, TeamHero[]>,
  /** Numbers of the chosen teams, by feature. */
  chosen: {} as Record<number, number>,
}));

const ids = Array.from({ length: NUMBERED_TEAMS }, (_, i) => i + 1);

function isOpen(owner: Owner, teamId: number): boolean {
  const { section, record } = adventureOf(owner);
  return ids.includes(teamId) && Math.max(section - 1, record) >= openingStage(featureOfTeam(teamId));
}

/** The members of a team without gear that the player no longer has, or that another member already uses. */
function* complete(owner: Owner, team: readonly TeamHero[]): Generator<TeamHero> {
  const runesLeft = runeCounts(owner);
  const used = new Set<string>();
  const once = (kind: keyof typeof SingleGear.kinds, uuid: string) => {
    if (!uuid || used.has(uuid) || !SingleGear.kinds[kind]?.find(owner, uuid)) return '';
    used.add(uuid);
    return uuid;
  };
  for (const member of team) {
    const runes = Object.entries(member.runes).filter(([, code]) => {
      const count = runesLeft.get(code) ?? 0;
      runesLeft.set(code, count - 1);
      return count > 0;
    });
    yield {
      ...member,
      runes: Object.fromEntries(runes),
      toy: once('toy', member.toy),
      magical: once('magical', member.magical),
    };
  }
}

/** The heroes of a numbered team, with the level and the gear that they have there. */
function fightersOf(owner: Owner, teamId: number): { member: TeamHero; hero: OwnHero }[] {
  const { heroes } = heroesOf(owner);
  const find = (wanted: string) => heroes.find(({ uuid }) => uuid === wanted);
  return [...complete(owner, own(owner).teams[teamId] ?? [])].flatMap((member) => {
    const [hero, lender] = [find(member.uuid), find(lenderOf(member))];
    if (!hero || !lender) return [];
    const { runes, toy, magical, pos } = member;
    const { uuid, level, section } = lender;
    return [{ member, hero: { ...hero, uuid, level, section, pos, gear: { runes, toy, magical } } }];
  });
}

/** Returns a check whether a toy or magic artifact can be spent: no hero wears it, also not in a numbered team. */
export function sparePieces(owner: Owner): (piece: SinglePiece) => boolean {
  const members = ids.flatMap((id) => fightersOf(owner, id).map(({ member }) => member));
  const worn = new Set(members.flatMap(({ toy, magical }) => [toy, magical]));
  return ({ uuid, heroUuid }) => !heroUuid && !worn.has(uuid);
}

/** Number of free runes of a code that can be spent. Each numbered team keeps those that its heroes wear. */
export function spareRunes(owner: Owner, code: number): number {
  const owned = runeCounts(owner).get(code) ?? 0;
  const left = ids.map((id) => {
    const worn = fightersOf(owner, id).flatMap(({ member }) => Object.values(member.runes));
    return owned - worn.filter((used) => used === code).length;
  });
  return Math.min(freeRunes(owner, code), ...left);
}

/** Number of the team that a player has chosen for a feature; 0 for none, or if it isn't open. */
function chosenFor(owner: Owner, feature: number): number {
  const teamId = own(owner).chosen[feature] ?? 0;
  return isOpen(owner, teamId) ? teamId : 0;
}

/** Numbers of a player's chosen teams, by feature. */
const choices = (owner: Owner) => {
  const features = Object.keys(own(owner).chosen).map(Number);
  return Object.fromEntries(
    features.flatMap((feature) => {
      const teamId = chosenFor(owner, feature);
      return teamId ? [[feature, teamId]] : [];
    }),
  );
};

/**
 * A player's team for a feature: the first one with members among the numbered team chosen for it, the feature's own
 * team, and the main team.
 */
export function teamFor(owner: Owner, feature = 0): OwnHero[] {
  const chosen = fightersOf(owner, chosenFor(owner, feature)).map(({ hero }) => hero);
  if (chosen.length) return chosen;
  const featureHeroes = featureTeam(owner, feature);
  return featureHeroes.length ? featureHeroes : mainTeamOf(owner);
}

/** Converts a numbered team to its message. */
export function teamInfo(player: Player, teamId: number) {
  const runes = allRunes(player);
  const uuidOf = (wanted: number) => runes.find(({ code }) => code === wanted)?.uuid ?? '';
  const heroList = fightersOf(player, teamId).map(({ member, hero }) => {
    const { uuid, pos, mapUuid, toy, magical } = member;
    return {
      uuid,
      pos,
      mapUuid,
      heroArtifactUuid: toy,
      magicalUuid: magical,
      runeUuids: Object.fromEntries(Object.entries(member.runes).map(([slot, code]) => [slot, uuidOf(code)])),
      hero: { ...heroInfo(player, hero), uuid, originalUuid: uuid },
    };
  });
  return { teamId, heroList, fightCap: powerOf(heroList.map(({ hero }) => hero)) };
}

export const allTeams = (player: Player) => ({
  moduleTeams: choices(player),
  teams: ids.filter((id) => isOpen(player, id)).map((id) => teamInfo(player, id)),
});

export function chooseTeam(player: Player, feature: number, teamId: number) {
  const { chosen } = own(player);
  demand(Feature[feature] && (!teamId || isOpen(player, teamId)));
  if (teamId) chosen[feature] = teamId;
  else delete chosen[feature];
  return { moduleTeams: choices(player) };
}

/** Replaces the members and the gear of a numbered team. */
export function changeTeam(player: Player, teamId: number, list: Iterable<TeamHero_BattleFormation_S2C>) {
  const held = allRunes(player);
  const before = own(player).teams[teamId] ?? [];
  // A slot that already holds a rune can be used even if it would be locked by now.
  const isUsable = (slot: number) =>
    isRuneSlotOpen(slot, adventureOf(player).section) || before.some(({ runes }) => runes[slot]);
  const team = [...list].map(({ uuid, pos, mapUuid, heroArtifactUuid, magicalUuid, runeUuids }): TeamHero => {
    const runes = [...runeUuids].map(([slot, rune]) => {
      const code = Number(held.find((piece) => piece.uuid === rune)?.code);
      demand(fitsRuneSlot(code, slot) && isUsable(slot));
      return [slot, code];
    });
    return {
      uuid,
      pos,
      mapUuid,
      toy: heroArtifactUuid,
      magical: magicalUuid,
      runes: Object.fromEntries(runes),
    };
  });
  const lenders = team.map((member) => heroOf(player, lenderOf(member)));
  demand(isOpen(player, teamId) && arePlaces(team.map(({ pos }) => pos)));
  demand(isMixed(team.map(({ uuid }) => heroOf(player, uuid).code)));
  demand(new Set(lenders).size === team.length);
  // Refused if any gear is missing or used twice.
  demand(JSON.stringify([...complete(player, team)]) === JSON.stringify(team));
  own(player).teams[teamId] = team;
  return { team: teamInfo(player, teamId) };
}

/**
 * To be called when two heroes have exchanged their levels and equipment. Members who use them keep what they had, unless
 * the successor is a member with a level of its own: it gains the new one here, too.
 */
export function followLevel(player: Player, hero: string, heir: string): void {
  const { teams } = own(player);
  const names: Record<string, string> = { [hero]: heir, [heir]: hero };
  for (const [id, team] of Object.entries(teams)) {
    if (team.some(({ uuid, mapUuid }) => uuid === heir && !mapUuid)) continue;
    teams[Number(id)] = team.map((member) => {
      const lender = names[lenderOf(member)];
      return lender ? { ...member, mapUuid: lender === member.uuid ? '' : lender } : member;
    });
  }
}

/** For trying the game out: fills the first team with heroes outside the main team, who use the main team's gear. */
export function fillFirstTeam(player: Player): void {
  const { teams } = own(player);
  const lenders = mainTeamOf(player);
  const others = heroesOf(player).heroes.filter(({ pos }) => !pos);
  if (teams[1] || !isOpen(player, 1) || others.length < lenders.length) return;
  teams[1] = lenders.slice(1).map(({ uuid: mapUuid, pos }, i) => {
    return { uuid: others[i].uuid, pos, mapUuid, toy: '', magical: '', runes: {} };
  });
}
