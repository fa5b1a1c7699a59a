import { HeroLO } from '#config/table/heroes';
import { PROFESSION_CONFIG } from '#core/constant/display';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroUtils } from '#module/hero/HeroUtils';
import { heroRequests } from '#module/hero/heroRequests';
import { type HandBookKind, HandBookItemState as State } from './HandBookKind';
import { HandBookHeroDetailView } from './views';

/** Heroes in the handbook. Points can be claimed for each form that the player has had. */
export const heroKind: HandBookKind = {
  getAllInfo: () => HeroModule.Ins.getHandBookAllConfig(),

  standingOf({ code, subType = 0 }) {
    const heroes = HeroModule.Ins;
    const hero = heroes.getHeroBySubType(subType);
    if (!hero) return { code, state: State.unActive };
    const next = heroes.checkOneHeroCanReceivePointCode(code);
    if (next === null) return { code: hero.code, state: State.actived };
    const isFirst = heroes.checkOneHeroIsFirstGetPoint(code);
    return { code: next, state: isFirst ? State.canActive : State.hasRedPointAndActiced };
  },

  faceOf(code) {
    const row = HeroLO.get(code);
    const avatar = HeroUtils.getHeroAvatar(code);
    return {
      name: avatar?.name ?? '',
      picture: ResPathUtils.getShuzhiPath(avatar?.avatarFull ?? ''),
      points: row?.starPoint ?? 0,
      stars: row?.initStar,
      badge: PROFESSION_CONFIG[row?.profession ?? 0]?.icon,
    };
  },

  claim(code, end) {
    if (HeroModule.Ins.checkHeroHasPoint(code)) heroRequests.claimPoint(code, end);
  },

  showDetail: (_, code) => UIMgr.Ins.open(HandBookHeroDetailView, UILayerType.View, { code }),
};
