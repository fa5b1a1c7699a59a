import { AvatarLO, HeroDermaLO } from '#config/table/heroes';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import { skinRequests } from '#module/hero_derma/skinRequests';
import { type HandBookKind, HandBookItemState as State } from './HandBookKind';
import { HandBookSkinDetailView } from './views';

/** Skins of heroes in the handbook. Points can be claimed once for each. */
export const skinKind: HandBookKind = {
  getAllInfo: () => HeroDermaModule.Ins.getHandBookAllConfig(),

  standingOf({ code }) {
    const skins = HeroDermaModule.Ins;
    if (!skins.checkHasGetSkin(code)) return { code, state: State.unActive };
    return { code, state: skins.checkSkinHasReceive(code) ? State.actived : State.canActive };
  },

  faceOf(code) {
    const { name = '', avatarFull = '' } = AvatarLO.get(code) ?? {};
    const points = HeroDermaLO.get(code)?.starPoint ?? 0;
    return { name, picture: ResPathUtils.getShuzhiPath(avatarFull), points };
  },

  claim(code, end) {
    if (!HeroDermaModule.Ins.checkSkinHasReceive(code)) skinRequests.claimPoint(code, end);
  },

  showDetail: (_, skinCode) => UIMgr.Ins.open(HandBookSkinDetailView, UILayerType.View, { skinCode }),
};
