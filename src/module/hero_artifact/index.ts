import './HeroArtifactDataLoader';
import './HeroArtifactEntityParser';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { addHandBookKind, HandBook_Type } from '#module/hand_book/handBooks';
import { wornGear } from '#module/heroEquip/wornGear';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { HeroArtifactModule } from './HeroArtifactModule';
import { toyKind } from './toyKind';
import { toyRequests } from './toyRequests';
import './views';

ownedPieces.toy = {
  find: (uuid, playerId) => HeroArtifactModule.Ins.getArtifact(uuid, playerId),
  count: (code) => HeroArtifactModule.Ins.getArtifactNumByCode(code),
  isLocked: (uuid) => Boolean(HeroArtifactModule.Ins.getArtifact(uuid)?.heroUuid),
  all: () => HeroArtifactModule.Ins.piles,
  canRise: (uuid) => HeroArtifactModule.Ins.isArtifactCanUpStar(HeroArtifactModule.Ins.getArtifact(uuid)),
};

const isOpen = () => UnlockMgr.Ins.checkPass(Feature.HeroArtifact).allow;

wornGear.toy = {
  worn(heroUuid, teamId) {
    if (!teamId) return HeroArtifactModule.Ins.getHeroArtifact(heroUuid);
    const uuid = BattleFormationModule.Ins.getTeamHeroMainArtifactUuid(teamId, heroUuid);
    return HeroArtifactModule.Ins.getArtifact(uuid ?? '');
  },
  canWear: (heroUuid) =>
    isOpen() && !HeroArtifactModule.Ins.getHeroArtifact(heroUuid) && HeroArtifactModule.Ins.hasFreeToy,
  canRaise: (heroUuid) =>
    isOpen() && HeroArtifactModule.Ins.isArtifactCanUpStar(HeroArtifactModule.Ins.getHeroArtifact(heroUuid)),
  takeOff: (heroUuid, toy) => toyRequests.putDown(toy, heroUuid),
};

addHandBookKind(HandBook_Type.Toy, EntityType.EEntityTypeHeroArtifact, toyKind);
