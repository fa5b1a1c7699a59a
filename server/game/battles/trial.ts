import { HangUpCreepLO } from '#config/table/hangUp';
import { HeroLO } from '#config/table/heroes';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import type { BattleSide } from '#proxy/proto/BattleProto';
import { entityId, entityOf, heroFighter, placeOf } from '#rules/fight/index';
import { heroSectionByLevel } from '#rules/growth/heroLevels';
import { TEAM_SIZE } from '#rules/growth/teams';
import { demand } from '../../ErrorCode';
import type { Extra } from '../dev/commands';
import type { Player } from '../Player';
import { person, personTeam } from '../people/index';
import { enemyTeam } from './teams';

/** For testing: heroes by code, with the level of the leader's best hero; without `heroes` the leader's own team. */
export function trialTeam(
  player: Player,
  side: BattleSide,
  leader: number,
  heroes: readonly Extra[],
): SBattleTeam_BattleDef_S2C {
  const who = leader ? person(player.world, leader) : player;
  demand(who && heroes.length <= TEAM_SIZE);
  const team = personTeam(side, who);
  if (!heroes.length) return team;
  const level = Math.max(1, ...team.entities.map((hero) => hero.level));
  const members = heroes.map((hero, i) => {
    const code = hero.num('code');
    demand(HeroLO.get(code));
    const section = hero.num('sectionLevel', heroSectionByLevel(level));
    const fighter = heroFighter(entityId(side, i + 1), { code, level, section });
    const skills = [
      hero.num('nSkill'),
      hero.num('aSkill'),
      ...hero.list('pSkills').map((skill) => skill.num()),
    ];
    const chosen = skills.filter((skill) => skill > 0);
    return entityOf({ ...fighter, skills: chosen.length ? chosen : fighter.skills });
  });
  team.entities.clear();
  team.entities.addAll(members);
  return team;
}

/** For testing: the enemies of an adventure round on either side, or the player's own team for code 0. */
export function creepTeam(player: Player, side: BattleSide, code: number): SBattleTeam_BattleDef_S2C {
  if (!code) return personTeam(side, player);
  const row = HangUpCreepLO.get(code);
  demand(row);
  const team = Object.assign(enemyTeam(row), { camp: side });
  for (const enemy of team.entities) enemy.entityId = entityId(side, placeOf(enemy.entityId));
  return team;
}
