import type { RankLook } from '#component/player/RnakSubViewItem';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import type { ViewRef } from '#framework/view/viewRef';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { RankingType } from '#proxy/proto/RankingProto';
import type { CommonRankAndRewardPanelViewType, RankTabItem } from './RankEnumType';

/** Rewards for the places from `rankUpper` to `rankLower`. */
export interface RankReward {
  /** The first of these places. */
  rank: number;
  rankUpper: number;
  rankLower: number;
  rewards: readonly EntityLike[];
  /** Text to show in place of the range of places. */
  fixText?: string;
}

/** The data of a `RankRewardDataComponent`. */
export interface RankRewardRow {
  rewardInfo: RankReward;
  index: number;
}

/** Rewards for reaching a target. */
export interface TargetReward {
  targetDesc: string;
  rewards: readonly EntityLike[];
  additionData?: object;
  isReceive?: boolean;
}

/** The data of a ranking that the pages need. */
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
  /** Page of the feature's own, in place of the usual one for `viewType`. */
  viewClass?: ViewRef<RankTab> | (() => ViewRef<RankTab> | undefined);
  rankType?: RankingType;
  /** Code of the activity, for rankings of activities. */
  rankSubType?: number;
  tabTxt?: string;
  tabbarData?: RankTabItem;
  /** Caption of the values. */
  rankTypeTxt?: string;
  titleStr?: string;
  titleBar?: { title_01: string; title_02: string };
  showServerNum?: boolean;
  /** Seconds for which a cached ranking is used. */
  cacheTime?: number;
  getDynamicCacheTime?: () => number | undefined;
  /** Action of an extra button on the player's own row. Without it, the button is hidden. */
  showCheckFunc?: () => void;
  getRewardList?: () => readonly TargetReward[];
  /** Replaces the request: passes the opener's own list to `tell`, or returns its own rewards. */
  getCustomInfo?: (tell: (reply: RankReply) => void) => OwnRewards | undefined;
  getTopRerward?: () => readonly EntityLike[] | undefined;
  topTipTxt?: string;
  decorateRankTitleStr?: () => string;
  decorateRankTitleImg?: () => string;
}
