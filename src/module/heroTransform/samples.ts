import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import * as views from './views';

export default samples(views, {
  HeroTransformSkillPanel: () => ({ heroUuid: HeroModule.Ins.teamHeroes[0].uuid }),
});
