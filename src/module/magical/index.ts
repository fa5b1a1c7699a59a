import './MagicalDataLoader';
import { parseGear } from '#module/gear/parseGear';
import { addHandBookKind, HandBook_Type } from '#module/hand_book/handBooks';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalModule } from './MagicalModule';
import { magicKind } from './magicKind';
import './views';

parseGear<Magical_GameDef_S2C>(EntityType.EEntityTypeMagical, (change) =>
  MagicalModule.Ins.handleClientRewardAndCost(change),
);

addHandBookKind(HandBook_Type.Magic, EntityType.EEntityTypeMagical, magicKind);
