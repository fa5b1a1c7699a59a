import { heroGear } from '#module/hero/heroGear';
import { HeroTransformModule } from './HeroTransformModule';
import './views';

heroGear.canTransform = (heroUuid) => HeroTransformModule.Ins.checkCanTransform(heroUuid);
