import { TimerManager } from '#core/utils/time/TimerManager';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { RankModule } from '#module/rank/RankModule';
import type { Feature } from '#proxy/proto/CommonProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import { captioned, i18n } from '#runtime/i18n';
import { type EntranceOpenInfo, TipColor } from './EntranceConfigInterface';

/** Where every entrance begins: open, or closed with what is missing. */
export function unlockInfo(feature: Feature): EntranceOpenInfo {
  const { allow, ext } = UnlockMgr.Ins.checkPass(feature);
  if (allow) return { isOpen: true, tip1Color: TipColor.YellowTip1 };
  return { isOpen: false, tip1: ext.tips, tip1Color: TipColor.Gray };
}

/** The second line of ranked modes: the own place, as soon as the server has told it. */
export function ownPlace(list: RankingType): Partial<EntranceOpenInfo> {
  // It is only asked for when what is held has grown old.
  RankModule.Ins.getRankList(list);
  const rank = RankModule.Ins.getLocalRankList(list)?.selfRank?.rank;
  return rank
    ? { tip2: captioned(i18n('排名：'), rank), tip2Color: TipColor.Blue }
    : { tip2: i18n('未上榜'), tip2Color: TipColor.Gray };
}

/** Seconds until the server's next day. */
export const untilMidnight = (): number => TimerManager.getLeftTime([24, 0, 0]);
