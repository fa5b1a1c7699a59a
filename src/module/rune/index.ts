import './DecomposeModule';
import './RuneDataLoader';
import './views';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { parseGear } from '#module/gear/parseGear';
import { heroGear } from '#module/hero/heroGear';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RuneModule } from './RuneModule';

parseGear<Rune_GameDef_S2C>(EntityType.EEntityTypeRune, (change) =>
  RuneModule.Ins.updateRewrdAndCostItem(change),
);

heroGear.canRaiseRune = (heroUuid) =>
  UnlockMgr.Ins.checkPass(Feature.Rune).allow && RuneModule.Ins.checkOneHeroHaveRuneCanUp(heroUuid);
