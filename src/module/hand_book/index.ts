import './views';
import { EntityType } from '#proxy/proto/CommonProto';
import { addHandBookKind, HandBook_Type } from './handBooks';
import { heroKind } from './heroKind';
import { skinKind } from './skinKind';

addHandBookKind(HandBook_Type.Hero, EntityType.EEntityTypeHero, heroKind);
addHandBookKind(HandBook_Type.Skin, EntityType.EEntityTypeDerma, skinKind);
