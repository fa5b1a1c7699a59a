import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import * as views from './views';

export default samples(views, {
  HeroTransformSkillPanel: () => {
    const hero = HeroModule.Ins.heroList.find(({ transformLevel }) => transformLevel);
    return { heroUuid: (hero ?? HeroModule.Ins.heroList[0]).uuid };
  },
});
