import { Feature } from '#proxy/proto/CommonProto';
import { arePlaces } from '#rules/growth/teams';
import { demand } from '../../ErrorCode';
import type { Player } from '../Player';
import { type Owner, part } from '../part';
import { heroInfo, type OwnHero, powerOf } from './hero';
import { heroesOf, heroOf } from './state';

interface Member {
  readonly uuid: string;
  readonly pos: number;
}

/** Teams by feature, for features with a team of their own. */
const own = part('ModuleTeam', () => ({ teams: {} as Record<number, Member[]> }));

/** Additional checks of teams, by feature. */
export const teamRules: Record<number, (player: Player, team: readonly Member[]) => boolean> = {};

/** A feature's team with its positions, without heroes that the player no longer has. */
export function featureTeam(owner: Owner, feature: number): OwnHero[] {
  const { heroes } = heroesOf(owner);
  return (own(owner).teams[feature] ?? []).flatMap(({ uuid, pos }) => {
    const hero = heroes.find((each) => each.uuid === uuid);
    return hero ? { ...hero, pos } : [];
  });
}

export function featureTeamInfo(owner: Owner, moduleId: number) {
  const heroes = featureTeam(owner, moduleId);
  const heroList = heroes.map(({ uuid, pos }) => ({ uuid, pos }));
  return { teamInfo: { moduleId, heroList, fightCap: powerOf(heroes.map((hero) => heroInfo(owner, hero))) } };
}

export function changeFeatureTeam(player: Player, feature: number, list: Iterable<Member>) {
  const team = [...list].map(({ uuid, pos }) => ({ uuid, pos }));
  demand(Feature[feature] && arePlaces(team.map(({ pos }) => pos)));
  demand(new Set(team.map(({ uuid }) => heroOf(player, uuid))).size === team.length);
  demand(teamRules[feature]?.(player, team) ?? true);
  own(player).teams[feature] = team;
  return featureTeamInfo(player, feature);
}

/**
 * To be called when two heroes have exchanged their levels and equipment. They also exchange their places in these
 * teams, as the guards of a can can't be changed while the player holds it.
 */
export function exchangePlaces(player: Player, one: string, other: string): void {
  const { teams } = own(player);
  const names: Record<string, string> = { [one]: other, [other]: one };
  for (const [feature, team] of Object.entries(teams)) {
    teams[Number(feature)] = team.map(({ uuid, pos }) => ({ uuid: names[uuid] ?? uuid, pos }));
  }
}
