import { PutDownType } from '#proxy/proto/HeroProto';
import { spentOnHero } from '#rules/growth/heroLevels';
import { arePlaces, firstFreePlace, isMixed, TEAM_SIZE } from '#rules/growth/teams';
import { demand } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { type Amount, asRecords, give } from '../entities';
import { keepPieces, piecesOf, tellPieces } from '../gear/pieces';
import type { Player } from '../Player';
import { exchangePlaces } from './featureTeams';
import { heroInfo, type OwnHero } from './hero';
import { followLevel } from './numberedTeams';
import { heroesOf, heroOf, mainTeamOf } from './state';
import { heroesChanged, teamStrength, updateStrength } from './strength';

/** Number of stages in which new heroes replace weaker members automatically. */
const AUTO_TEAM_STAGES = 25;

/**
 * Puts a new hero into a free place of the main team. In the first stages, when players haven't learned to arrange
 * their team, the hero also replaces a member and takes over its level and equipment, if that makes the team stronger.
 */
export function join(player: Player, newcomer: OwnHero): void {
  const members = mainTeamOf(player);
  const isWelcome = (others: readonly OwnHero[]) => isMixed([newcomer, ...others].map(({ code }) => code));
  if (members.length < TEAM_SIZE) {
    if (!isWelcome(members)) return;
    newcomer.pos = firstFreePlace(members.map(({ pos }) => pos)) ?? 0;
    updateStrength(player);
    return;
  }
  if (adventureOf(player).record >= AUTO_TEAM_STAGES) return;
  const strengthWithout = (member: OwnHero) => {
    if (!isWelcome(members.filter((other) => other !== member))) return 0;
    exchange(player, member, newcomer);
    const strength = teamStrength(player);
    exchange(player, member, newcomer);
    return strength;
  };
  const choices = members.map((member) => ({ member, strength: strengthWithout(member) }));
  const best = choices.reduce((a, b) => (b.strength > a.strength ? b : a));
  if (best.strength <= teamStrength(player)) return;
  replace(player, best.member, newcomer);
  heroesChanged(player, [best.member.uuid]);
}

/** Updates the team's strength, and returns the changed heroes for the reply. */
function reply(player: Player, heroes: readonly OwnHero[]) {
  updateStrength(player);
  return { heroList: heroes.map((hero) => heroInfo(player, hero)) };
}

/** Puts a hero into a place of the team. The one who had it gets the hero's former place. */
export function putOn(player: Player, uuid: string, pos: number) {
  const hero = heroOf(player, uuid);
  const before = mainTeamOf(player).find((other) => other.pos === pos && other !== hero);
  const others = mainTeamOf(player).filter((other) => other !== hero && other !== before);
  const stays = before && hero.pos ? [before] : [];
  demand(arePlaces([pos]) && isMixed([hero, ...others, ...stays].map(({ code }) => code)));
  if (before) before.pos = hero.pos;
  hero.pos = pos;
  return reply(player, before ? [hero, before] : [hero]);
}

/** Rearranges the whole team. */
export function arrange(player: Player, formation: Iterable<readonly [pos: number, uuid: string]>) {
  const { heroes } = heroesOf(player);
  const places = [...formation].map(([pos, uuid]) => ({ pos, hero: heroOf(player, uuid) }));
  demand(
    places.length && arePlaces(places.map(({ pos }) => pos)) && isMixed(places.map(({ hero }) => hero.code)),
  );
  const touched = new Set([...mainTeamOf(player), ...places.map(({ hero }) => hero)]);
  for (const hero of heroes) hero.pos = places.find((place) => place.hero === hero)?.pos ?? 0;
  return reply(player, [...touched]);
}

/** Takes a hero out of the team: unchanged, with a rebirth, or replaced by another one that takes over the level. */
export function putDown(player: Player, uuid: string, type: PutDownType, heirUuid: string) {
  const hero = heroOf(player, uuid);
  demand(hero.pos > 0);
  if (type === PutDownType.Change) return replace(player, hero, heroOf(player, heirUuid));
  demand(mainTeamOf(player).length > 1);
  hero.pos = 0;
  const clientReward = type === PutDownType.Rollback ? give(player, renew(hero)) : undefined;
  return { ...reply(player, [hero]), clientReward };
}

/** Exchanges places, levels and equipment between two heroes. */
function exchange(player: Player, hero: OwnHero, heir: OwnHero): void {
  const { pos, level, section } = hero;
  Object.assign(hero, { pos: heir.pos, level: heir.level, section: heir.section });
  Object.assign(heir, { pos, level, section });
  const [his, heirs] = [piecesOf(player, hero.uuid), piecesOf(player, heir.uuid)];
  keepPieces(player, hero.uuid, heirs);
  keepPieces(player, heir.uuid, his);
}

function replace(player: Player, hero: OwnHero, heir: OwnHero) {
  const others = mainTeamOf(player).filter((other) => other !== hero && other !== heir);
  demand(heir !== hero && isMixed([heir, ...others].map(({ code }) => code)));
  exchange(player, hero, heir);
  followLevel(player, hero.uuid, heir.uuid);
  exchangePlaces(player, hero.uuid, heir.uuid);
  tellPieces(player, hero.uuid, heir.uuid);
  return reply(player, [hero, heir]);
}

/** Resets a hero to the first level. Returns everything spent on its levels and sections. */
function renew(hero: OwnHero): readonly Amount[] {
  const spent = spentOnHero(hero);
  Object.assign(hero, { level: 1, section: 0 });
  return spent;
}

export function rebirth(player: Player, uuid: string) {
  const hero = heroOf(player, uuid);
  demand(hero.level > 1);
  const clientReward = give(player, renew(hero));
  updateStrength(player);
  return { hero: heroInfo(player, hero), clientReward };
}

/** The refund of a rebirth, for a preview. */
export const rebirthPreview = (player: Player, uuid: string) => ({
  rewardPreview: { rewards: asRecords(spentOnHero(heroOf(player, uuid))) },
});
