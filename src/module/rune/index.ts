import './DecomposeModule';
import './RuneDataLoader';
import './views';
import { parseGear } from '#module/gear/parseGear';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RuneModule } from './RuneModule';

parseGear<Rune_GameDef_S2C>(EntityType.EEntityTypeRune, (change) =>
  RuneModule.Ins.updateRewrdAndCostItem(change),
);
