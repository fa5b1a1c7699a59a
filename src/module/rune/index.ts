import './DecomposeModule';
import './RuneDataLoader';
import './RuneEntityParser';
import './views';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { heroGear } from '#module/hero/heroGear';
import { Feature } from '#proxy/proto/CommonProto';
import { RuneModule } from './RuneModule';

heroGear.canRaiseRune = (heroUuid) =>
  UnlockMgr.Ins.checkPass(Feature.Rune).allow && RuneModule.Ins.checkOneHeroHaveRuneCanUp(heroUuid);
