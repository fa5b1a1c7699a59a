import './HeroArtifactDataLoader';
import { parseGear } from '#module/gear/parseGear';
import { addHandBookKind, HandBook_Type } from '#module/hand_book/handBooks';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactModule } from './HeroArtifactModule';
import { toyKind } from './toyKind';
import './views';

parseGear<HeroArtifact_GameDef_S2C>(EntityType.EEntityTypeHeroArtifact, (change) =>
  HeroArtifactModule.Ins.changeToy(change),
);

addHandBookKind(HandBook_Type.Toy, EntityType.EEntityTypeHeroArtifact, toyKind);
