import { AvatarLO } from '#config/table/heroes';
import { SummonerDermaLO } from '#config/table/player';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { type HandBookKind, HandBookItemState as State } from '#module/hand_book/HandBookKind';
import { SummonerSkinModule } from './SummonerSkinModule';
import { summonerRequests } from './summonerRequests';
import { HandBookSummonerSkinDetailView } from './views';

/** Skins of the summoner in the handbook. Points are claimed once for each. */
export const skinKind: HandBookKind = {
  getAllInfo: () => SummonerSkinModule.Ins.getHandBookConfig(),

  standingOf({ code }) {
    const skins = SummonerSkinModule.Ins;
    if (!skins.checkSkinHasGet(code)) return { code, state: State.unActive };
    return { code, state: skins.checkSkinHasReceive(code) ? State.actived : State.canActive };
  },

  faceOf(code) {
    const avatar = AvatarLO.get(code);
    return {
      name: avatar?.name ?? '',
      picture: ResPathUtils.getShuzhiPath(avatar?.avatarFull ?? ''),
      points: SummonerDermaLO.get(code)?.starPoint ?? 0,
    };
  },

  claim(code, end) {
    const skins = SummonerSkinModule.Ins;
    if (skins.checkSkinHasGet(code) && !skins.checkSkinHasReceive(code)) {
      summonerRequests.claimSkinPoint(code, end);
    }
  },

  showDetail: (_, skinCode) => UIMgr.Ins.open(HandBookSummonerSkinDetailView, UILayerType.View, { skinCode }),
};
