import type { Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroLO } from '#config/table/heroes';
import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isSameKind } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';

type Hero = Hero_GameDef_S2C;

/** Heroes of a profession; 0: of any. */
export function ofProfession<H extends Pick<Hero, 'code'>>(heroes: readonly H[], wanted: number): H[] {
  return heroes.filter(({ code }) => {
    const profession = HeroLO.get(code)?.profession ?? 0;
    return profession > 0 && (wanted <= 0 || profession === wanted);
  });
}

/** Whether a hero can join a team, which takes only one hero of each kind. Shows a message if not. */
export function mayJoin({ uuid, pos }: Wish, places: Readonly<Record<string, number>>): boolean {
  const heroes = HeroModule.Ins;
  const code = heroes.getHero(uuid)?.code ?? 0;
  const remaining = Object.keys(places).filter((other) => other !== uuid && places[other] !== pos);
  const isAllowed = !remaining.some((other) => isSameKind(heroes.getHero(other)?.code ?? 0, code));
  if (!isAllowed) PopMgr.Ins.show(i18n('同一种英雄只能上阵一位'));
  return isAllowed;
}
