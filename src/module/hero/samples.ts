import { HeroQuickTrainSubViewType } from '#component/hero/heroPages';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { sparesChips } from '#rules/growth/chips';
import { Dictionary } from '#runtime/Dictionary';
import { HeroModule } from './HeroModule';
import { HeroUtils } from './HeroUtils';
import * as views from './views';

const heroes = () => HeroModule.Ins.heroList;
/** The hero with the highest level who can still gain stars. */
const growing = () =>
  heroes()
    .filter(({ code }) => !HeroUtils.isHeroMaxStar(code))
    .sort((a, b) => b.level - a.level)[0] ?? heroes()[0];

/** A hero with all stars, whose chips can be exchanged. */
const fullStarHero = () => heroes().find(({ code }) => sparesChips(code)) ?? growing();

/** A copy of a hero with one star and section less. */
function before(hero: Hero_GameDef_S2C): Hero_GameDef_S2C {
  const old = Object.assign(new Hero_GameDef_S2C(), hero);
  old.attr = new Dictionary();
  for (const [type, value] of hero.attr) old.attr.add(type, Math.floor(value / 1.05));
  old.starLevel--;
  old.sectionLevel--;
  return old;
}
const grown = () => {
  const newHero = growing();
  return { oldHero: before(newHero), newHero };
};

export default samples(
  views,
  {
    HeroQuickTrainView: () => ({ hero: growing(), subViewType: HeroQuickTrainSubViewType.UpLevel }),
    HeroUpSectionView: () => [{ heroPB: heroes().find(HeroUtils.isUpSectionLevel) ?? heroes()[3] }],
    HeroUpSectionSuccessView: grown,
    HeroUpStarSuccessView: grown,
    HeroUpStarAutoExchangePanel: () => ({ heroCode: growing().code }),
    HeroChipExchangePanel: () => ({ heroCode: fullStarHero().code }),
    HeroAttrDetailView: () => ({ heroPB: growing() }),
    HeroUpLevelSubView: () => ({ myHeroUuid: growing().uuid }),
    HeroUpStarSubView: () => ({ myHeroUuid: growing().uuid }),
  },
  { HeroMainView: UILayerType.FullScreen, HeroAttrDetailView: UILayerType.Tooltip },
);
