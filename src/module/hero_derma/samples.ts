import { HeroDermaLO } from '#config/table/heroes';
import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import * as views from './views';

const firstSkin = () => HeroDermaLO.store.getValues()[0];
const wearer = () => HeroModule.Ins.getHeroBySubType(firstSkin().subType) ?? HeroModule.Ins.heroList[0];

export default samples(views, {
  HeroSkinPanel: () => ({ heroUuid: wearer().uuid }),
  NewHeroSkinGetPanel: () => ({ heroCode: wearer().code, avatarCode: firstSkin().code }),
});
