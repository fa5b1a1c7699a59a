import type { RankLook } from '#component/player/RnakSubViewItem';
import type { ViewRef } from '#framework/view/viewRef';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import type { CommonRankAndRewardPanelViewType, RankTabItem } from './RankEnumType';

export interface Thing {
  type: number;
  code: number;
  num: number;
}

/** Rewards for the places from `rankUpper` to `rankLower`. */
export interface RankReward {
  /** The first of these places. */
  rank: number;
  rankUpper: number;
  rankLower: number;
  rewards: readonly Thing[];
  /** Stands in place of the places. */
  fixText?: string;
}

/** The data of a `RankRewardDataComponent`. */
export interface RankRewardRow {
  rewardInfo: RankReward;
  index: number;
}

/** What reaching a target brings. */
export interface TargetReward {
  targetDesc: string;
  rewards: readonly Thing[];
  additionData?: object;
  isReceive?: boolean;
}

/** A list as the pages read it. */
export interface RankReply {
  selfRank?: CommonRankItem_GameDef_S2C;
  ranks: Iterable<CommonRankItem_GameDef_S2C>;
}

interface OwnRewards {
  curSelfRank?: number;
  rewardData: readonly RankRewardRow[];
}

/** A tab of the ranking window. */
export interface RankTab extends RankLook {
  viewType: CommonRankAndRewardPanelViewType;
  /** A page of the feature's own. */
  viewClass?: ViewRef<RankTab> | (() => ViewRef<RankTab> | undefined);
  rankType?: RankingType;
  /** An activity's code, for its lists. */
  rankSubType?: number;
  tabTxt?: string;
  tabbarData?: RankTabItem;
  /** What the values count. */
  rankTypeTxt?: string;
  titleStr?: string;
  titleBar?: { title_01: string; title_02: string };
  showServerNum?: boolean;
  /** Seconds for which an earlier answer is good enough. */
  cacheTime?: number;
  getDynamicCacheTime?: () => number | undefined;
  /** Puts a button for it on the own row. */
  showCheckFunc?: () => void;
  getRewardList?: () => readonly TargetReward[];
  /** In place of a request: tells the opener's own list, or gives its own rewards. */
  getCustomInfo?: (tell: (reply: RankReply) => void) => OwnRewards | undefined;
  getTopRerward?: () => readonly Thing[] | undefined;
  topTipTxt?: string;
  decorateRankTitleStr?: () => string;
  decorateRankTitleImg?: () => string;
}
