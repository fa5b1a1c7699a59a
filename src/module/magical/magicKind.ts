import { MagicalLO } from '#config/table/magicals';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { type HandBookKind, HandBookItemState as State } from '#module/hand_book/HandBookKind';
import { MIN_STAR_COLOR } from '#rules/growth/magicals';
import { ALL_CLAIMED } from './MagicalHandBook';
import { MagicalModule } from './MagicalModule';
import { magicalRequests } from './magicalRequests';
import { HandBookMagicalDetailView } from './views';

/** Stars in an artifact's cell: those of the next unclaimed point, or else the most that were reached. */
function starsOf(code: number): number {
  const [next, reached] = MagicalModule.Ins.checkMagicHasCanReceive(code);
  return Math.max(0, next === ALL_CLAIMED ? reached : next);
}

/** Magic artifacts in the handbook: a point can be claimed for the first of each kind, and for each of its stars. */
export const magicKind: HandBookKind = {
  getAllInfo: () => MagicalModule.Ins.getMagicHandBookData(),

  standingOf({ code }) {
    const magicals = MagicalModule.Ins;
    if (!magicals.checkHasMagicByCode(code)) return { code, state: State.unActive };
    if (!magicals.checkOneMagicHasRedPoint(code)) return { code, state: State.actived };
    const isFirst = !magicals.checkMagicIsFirstReceive(code);
    return { code, state: isFirst ? State.canActive : State.hasRedPointAndActiced };
  },

  faceOf(code) {
    const row = MagicalLO.get(code);
    return {
      name: row?.name ?? '',
      picture: ResPathUtils.getShuzhiPath(row?.icon ?? ''),
      points: row?.starPoint ?? 0,
      stars: (row?.color ?? 0) >= MIN_STAR_COLOR ? starsOf(code) : undefined,
    };
  },

  claim(code, end) {
    const [next] = MagicalModule.Ins.checkMagicHasCanReceive(code);
    if (next !== ALL_CLAIMED) magicalRequests.claimPoint(code, next, end);
  },

  showDetail: (_, magicalCode) =>
    UIMgr.Ins.open(HandBookMagicalDetailView, UILayerType.View, { magicalCode }),
};
