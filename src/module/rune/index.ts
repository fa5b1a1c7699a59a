import './DecomposeModule';
import './RuneDataLoader';
import './RuneEntityParser';
import './views';
import { heroGear } from '#module/hero/heroGear';
import { RuneModule } from './RuneModule';

heroGear.canRaiseRune = (heroUuid) => RuneModule.Ins.checkOneHeroHaveRuneCanUp(heroUuid);
