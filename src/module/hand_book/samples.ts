import { HeroDermaLO } from '#config/table/heroes';
import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import * as views from './views';

export default samples(views, {
  HandBookHeroDetailView: () => ({ code: HeroModule.Ins.heroList[0].code }),
  HandBookSkinDetailView: () => ({ skinCode: HeroDermaLO.store.getKeys()[0] }),
});
