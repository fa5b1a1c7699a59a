import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { lenderOf } from '#rules/growth/teams';
import { BattleFormationModule } from './BattleFormationModule';

/**
 * Finds the heroes of the main team whose level and equipment the new member `uuid` of a numbered team can use: those
 * that no other member uses yet. The member at `pos` doesn't count, as the new one replaces it. `isLent` tells whether
 * another member uses the new member's own level and equipment.
 */
export function freeLenders(teamId: number, uuid: string, pos?: number) {
  const others = BattleFormationModule.Ins.getMembers(teamId).filter((member) => member.pos !== pos);
  const lent = new Set(others.map(lenderOf));
  const heroes = HeroModule.Ins.teamHeroes.filter((hero: Hero_GameDef_S2C) => {
    return hero.uuid !== uuid && !lent.has(hero.uuid);
  });
  return { heroes, isLent: lent.has(uuid) };
}
