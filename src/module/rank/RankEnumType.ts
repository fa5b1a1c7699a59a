import { RankItemShowType } from '#component/player/RnakSubViewItem';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { TabEntry } from '#framework/view/list/TabBarComponent';
import type { ViewRef } from '#framework/view/viewRef';
import { RankingType } from '#proxy/proto/RankingProto';
import type { RankTab } from './RankTab';
import {
  CommonRankRewardAndTopRewardView,
  CommonRankRewardSubView,
  CommonRankShowRewardView,
  CommonRankSubView,
} from './views';

export { RankItemShowType };

/** Kinds of pages in the ranking window. */
export enum CommonRankAndRewardPanelViewType {
  RANK = 1,
  /** Rewards by place. */
  REWARD = 2,
  /** Rewards by target. */
  SHOW_REWARD = 3,
  /** Rewards by place, below the rewards that every player gets. */
  TOP_REWARD = 4,
}

export type RankTabItem = Omit<TabEntry, 'index'> & { background?: string; backgroundSelected?: string };

export const tabItem = (text: string): RankTabItem => ({
  text,
  background: ResPathUtils.getCommonTexturePath('common/common_img_weixuan'),
  backgroundSelected: ResPathUtils.getCommonTexturePath('common/common_img_xuanzhong'),
});

const { RANK, REWARD, SHOW_REWARD, TOP_REWARD } = CommonRankAndRewardPanelViewType;

export const ViewTypeToTabbar: Readonly<Record<CommonRankAndRewardPanelViewType, RankTabItem>> = {
  [RANK]: tabItem('排行'),
  [REWARD]: tabItem('奖励'),
  [SHOW_REWARD]: tabItem('成就'),
  [TOP_REWARD]: tabItem('奖励'),
};

export const viewTypeToView: Readonly<Record<CommonRankAndRewardPanelViewType, ViewRef<RankTab>>> = {
  [RANK]: CommonRankSubView,
  [REWARD]: CommonRankRewardSubView,
  [SHOW_REWARD]: CommonRankShowRewardView,
  [TOP_REWARD]: CommonRankRewardAndTopRewardView,
};

/** Captions of the rankings' values, for screens without a `RankTab`. */
export const RankTypeToKeyName: Readonly<Partial<Record<RankingType, string>>> = {
  [RankingType.RankingTypeLevel]: '等级',
  [RankingType.RankingTypeFightCap]: '战力',
  [RankingType.RankingTypeGuild]: '等级',
  [RankingType.RankingTypeChampion]: '关卡数',
  [RankingType.RankingTypeArena]: '战力',
  [RankingType.RankingTypeEliteArena]: '积分',
  [RankingType.RankingTypeHeroChallenge]: '关卡数',
  [RankingType.RankingTypeTrialBossHurt]: '伤害',
  [RankingType.RankingTypeHangUpSection]: '关卡数',
};
