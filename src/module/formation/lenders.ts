import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { lenderOf } from '#rules/growth/teams';
import { BattleFormationModule } from './BattleFormationModule';

/**
 * Those of the main team whose level and equipment nobody in a numbered team has yet: a newcomer may take them over.
 * Whoever stands at the place that he wants leaves. `isLent`: somebody there already has the newcomer's own.
 */
export function freeLenders(teamId: number, uuid: string, pos?: number) {
  const others = BattleFormationModule.Ins.getMembers(teamId).filter((member) => member.pos !== pos);
  const lent = new Set(others.map(lenderOf));
  const heroes = HeroModule.Ins.teamHeroes.filter((hero: Hero_GameDef_S2C) => {
    return hero.uuid !== uuid && !lent.has(hero.uuid);
  });
  return { heroes, isLent: lent.has(uuid) };
}
