import { HeroQuickTrainSubViewType } from '#component/hero/heroPages';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroModule } from './HeroModule';
import { HeroUtils } from './HeroUtils';
import * as views from './views';

const heroes = () => HeroModule.Ins.heroList;
/** One who can still gain stars, if there is any. */
const growing = () => heroes().find(({ code }) => !HeroUtils.isHeroMaxStar(code)) ?? heroes()[0];

/** The same one, as he was a step ago. */
function before(hero: Hero_GameDef_S2C): Hero_GameDef_S2C {
  const { starLevel, sectionLevel } = hero;
  return Object.assign(Object.create(hero), { starLevel: starLevel - 1, sectionLevel: sectionLevel - 1 });
}
const grown = () => {
  const newHero = growing();
  return { oldHero: before(newHero), newHero };
};

export default samples(
  views,
  {
    HeroQuickTrainView: () => ({ hero: heroes()[1], subViewType: HeroQuickTrainSubViewType.UpLevel }),
    HeroUpSectionView: () => [{ heroPB: heroes().find(HeroUtils.isUpSectionLevel) ?? heroes()[3] }],
    HeroUpSectionSuccessView: grown,
    HeroUpStarSuccessView: grown,
    HeroUpStarAutoExchangePanel: () => ({ heroCode: growing().code }),
    HeroAttrDetailView: () => ({ heroPB: heroes()[0] }),
    HeroUpLevelSubView: () => ({ myHeroUuid: heroes()[1].uuid }),
    HeroUpStarSubView: () => ({ myHeroUuid: growing().uuid }),
  },
  { HeroMainView: UILayerType.FullScreen, HeroAttrDetailView: UILayerType.Tooltip },
);
