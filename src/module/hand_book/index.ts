import './views';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { addHandBookKind, HandBook_Type } from './handBooks';
import { heroKind } from './heroKind';

addHandBookKind(HandBook_Type.Hero, EEntityType_Common_Enum.EEntityTypeHero, heroKind);
