import { Feature } from '#proxy/proto/CommonProto';
import { arePlaces } from '#rules/growth/teams';
import { demand } from '../../ErrorCode';
import { heroInfo, type Owner, type OwnHero } from '../heroRules';
import type { Player } from '../Player';
import { part } from '../part';
import { heroesOf, heroOf } from './state';

interface Member {
  readonly uuid: string;
  readonly pos: number;
}

/** The teams that features keep for themselves, by feature. */
const own = part('ModuleTeam', () => ({ teams: {} as Record<number, Member[]> }));

/** What a feature asks of its team besides, by feature: whether these heroes may be it. */
export const teamRules: Record<number, (player: Player, team: readonly Member[]) => boolean> = {};

/** Those of them who are still there, at their places in that team. */
export function featureTeam(owner: Owner, feature: number): OwnHero[] {
  const { heroes } = heroesOf(owner);
  return (own(owner).teams[feature] ?? []).flatMap(({ uuid, pos }) => {
    const hero = heroes.find((each) => each.uuid === uuid);
    return hero ? { ...hero, pos } : [];
  });
}

export function featureTeamInfo(owner: Owner, moduleId: number) {
  const heroes = featureTeam(owner, moduleId);
  const fightCap = heroes.reduce((sum, hero) => sum + Number(heroInfo(owner, hero).fightCap), 0);
  return { teamInfo: { moduleId, heroList: heroes.map(({ uuid, pos }) => ({ uuid, pos })), fightCap } };
}

export function changeFeatureTeam(player: Player, feature: number, list: Iterable<Member>) {
  const team = [...list].map(({ uuid, pos }) => ({ uuid, pos }));
  demand(Feature[feature] && arePlaces(team.map(({ pos }) => pos)));
  demand(new Set(team.map(({ uuid }) => heroOf(player, uuid))).size === team.length);
  demand(teamRules[feature]?.(player, team) ?? true);
  own(player).teams[feature] = team;
  return featureTeamInfo(player, feature);
}
