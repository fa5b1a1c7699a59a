import type { Wish } from '#component/hero/HeroFormationChangePosItemComp';
import { HeroLO } from '#config/table/heroes';
import { PopMgr } from '#framework/view/PopMgr';
import { HeroModule } from '#module/hero/HeroModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { isSameKind } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';

type Hero = Hero_GameDef_S2C;

/** Those of a profession; 0: of any. */
export function ofProfession<H extends Pick<Hero, 'code'>>(heroes: readonly H[], wanted: number): H[] {
  return heroes.filter(({ code }) => {
    const profession = HeroLO.get(code)?.profession ?? 0;
    return profession > 0 && (wanted <= 0 || profession === wanted);
  });
}

/** Nobody fights beside one of his own kind. Tells the player when that keeps somebody out. */
export function mayJoin({ uuid, pos }: Wish, places: Readonly<Record<string, number>>): boolean {
  const heroes = HeroModule.Ins;
  const code = heroes.getHero(uuid)?.code ?? 0;
  const stays = Object.keys(places).filter((other) => other !== uuid && places[other] !== pos);
  const isFree = !stays.some((other) => isSameKind(heroes.getHero(other)?.code ?? 0, code));
  if (!isFree) PopMgr.Ins.show(i18n('同一种英雄只能上阵一位'));
  return isFree;
}
