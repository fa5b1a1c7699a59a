import { HeroDermaLO } from '#config/table/heroes';
import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import * as views from './views';

/** The first skin of all, and whoever can wear it. */
const skin = () => HeroDermaLO.store.getValues()[0];
const wearer = () => HeroModule.Ins.getHeroBySubType(skin().subType) ?? HeroModule.Ins.heroList[0];

export default samples(views, {
  HeroSkinPanel: () => ({ heroUuid: wearer().uuid }),
  NewHeroSkinGetPanel: () => ({ heroCode: wearer().code, avatarCode: skin().code }),
});
