import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroArtifactModule } from './HeroArtifactModule';
import * as views from './views';

const wearer = () => HeroModule.Ins.teamHeroes[0].uuid;

export default samples(views, {
  ToyDetailView: () => ({
    toyInfo: HeroArtifactModule.Ins.getHeroArtifact(wearer()),
    heroUUid: wearer(),
    isShowUpStar: true,
  }),
  ToySelectView: () => ({ heroUuid: wearer() }),
});
