import { HeroArtifactLO } from '#config/table/gear';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { type HandBookKind, HandBookItemState as State } from '#module/hand_book/HandBookKind';
import { HeroArtifactModule } from './HeroArtifactModule';
import { toyRequests } from './toyRequests';
import { ToyDetailView } from './views';

/** The handbook's page of toys. Players can claim points for each form that they have had. */
export const toyKind: HandBookKind = {
  getAllInfo: () => HeroArtifactModule.Ins.heroArtifactBookConfig,

  standingOf({ code, subType = 0 }) {
    const toys = HeroArtifactModule.Ins;
    if (!toys.checkOneToyHasGetBySubType(subType)) return { code, state: State.unActive };
    const next = toys.checkOneArtifactCanReceivePointCode(code);
    if (next === null) {
      return { code: toys.findOneToyHasRewardMaxStarBysubType(subType) ?? code, state: State.actived };
    }
    const isFirst = toys.checkOneArtifactIsFirstGetPoint(subType);
    return { code: next, state: isFirst ? State.canActive : State.hasRedPointAndActiced };
  },

  faceOf(code) {
    const row = HeroArtifactLO.get(code);
    return {
      name: row?.name ?? '',
      picture: ResPathUtils.getShuzhiPath(row?.icon ?? ''),
      points: row?.starPoint ?? 0,
      stars: row?.sectionLevel,
    };
  },

  claim(code, end) {
    if (HeroArtifactModule.Ins.checkArtifactHasPoint(code)) toyRequests.claimPoint(code, end);
  },

  /** Shows the toy's highest form. */
  showDetail({ subType }, code) {
    const forms = HeroArtifactLO.store.getValues().filter((row) => row.subType === subType);
    const [best] = forms.sort((a, b) => b.sectionLevel - a.sectionLevel);
    const toyCode = best?.code ?? code;
    UIMgr.Ins.open(ToyDetailView, UILayerType.View, { toyCode, isHandBook: true, isUnShowBtn: true });
  },
};
