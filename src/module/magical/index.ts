import './MagicalDataLoader';
import './MagicalEntityParser';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { addHandBookKind, HandBook_Type } from '#module/hand_book/handBooks';
import { wornGear } from '#module/heroEquip/wornGear';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { MagicalModule } from './MagicalModule';
import { magicalRequests } from './magicalRequests';
import { magicKind } from './magicKind';
import './views';

ownedPieces.magical = {
  find: (uuid) => MagicalModule.Ins.getMagical(uuid),
  count: (code) => MagicalModule.Ins.getMagicalNum(code),
  isLocked: (uuid) => Boolean(MagicalModule.Ins.getMagical(uuid)?.heroUuid),
  all: () => MagicalModule.Ins.uuid2MagicalMap.values(),
};

const isOpen = () => UnlockMgr.Ins.checkPass(Feature.Magical).allow;

wornGear.magical = {
  worn(heroUuid, teamId) {
    if (!teamId) return MagicalModule.Ins.getHeroMagical(heroUuid);
    const uuid = BattleFormationModule.Ins.getTeamHeroMainMagicalUuid(teamId, heroUuid);
    return MagicalModule.Ins.getMagical(uuid ?? '');
  },
  canWear: (heroUuid) =>
    isOpen() && !MagicalModule.Ins.getHeroMagical(heroUuid) && MagicalModule.Ins.isHaveNoHeroMagical(),
  canRaise: (heroUuid) =>
    isOpen() &&
    MagicalModule.Ins.getHeroMagical(heroUuid) !== undefined &&
    MagicalModule.Ins.isHeroMagicalHaveRed(heroUuid),
  takeOff: (_, { uuid, heroUuid }) => magicalRequests.putDown(uuid, heroUuid),
};

addHandBookKind(HandBook_Type.Magic, EntityType.EEntityTypeMagical, magicKind);
