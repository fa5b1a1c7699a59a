import './views';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { addHandBookKind, HandBook_Type } from './handBooks';
import { heroKind } from './heroKind';
import { skinKind } from './skinKind';

addHandBookKind(HandBook_Type.Hero, EEntityType_Common_Enum.EEntityTypeHero, heroKind);
addHandBookKind(HandBook_Type.Skin, EEntityType_Common_Enum.EEntityTypeDerma, skinKind);
