import { callWithin } from '#engine/input/TouchDispatcher';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { RankModule } from '#module/rank/RankModule';
import type { Feature } from '#proxy/proto/CommonProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import { captioned, i18n } from '#runtime/i18n';
import { type EntranceOpenInfo, TipColor } from './EntranceConfigInterface';

/** Whether the feature of an entrance is unlocked, or the condition that is missing. */
export function unlockInfo(feature: Feature): EntranceOpenInfo {
  const { allow, ext } = UnlockMgr.Ins.checkPass(feature);
  if (allow) return { isOpen: true, tip1Color: TipColor.YellowTip1 };
  return { isOpen: false, tip1: ext.tips, tip1Color: TipColor.Gray };
}

/** Second line of ranked modes: the player's rank, or that there is none. */
export function ownPlace(list: RankingType): Partial<EntranceOpenInfo> {
  // Sends a request only if the cached list is outdated. The player doesn't wait for it, even if a tap has shown the place.
  callWithin(undefined, () => RankModule.Ins.getRankList(list));
  const rank = RankModule.Ins.ownRankIn(list);
  return rank
    ? { tip2: captioned(i18n('排名：'), rank), tip2Color: TipColor.Blue }
    : { tip2: i18n('未上榜'), tip2Color: TipColor.Gray };
}
