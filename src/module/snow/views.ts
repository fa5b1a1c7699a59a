import { viewRef } from '#framework/view/viewRef';

export const ActView249 = viewRef('ActView249', () => import('./view/ActView249'));
export const ActView249Level = viewRef('ActView249Level', () => import('./view/ActView249Level'));
export const ActView249Reward = viewRef('ActView249Reward', () => import('./view/ActView249Reward'));
export const ActView249Standard = viewRef('ActView249Standard', () => import('./view/ActView249Standard'));
export const Actview23 = viewRef('Actview23', () => import('./view/ActView23'));
export const Actview1023 = viewRef('Actview1023', () => import('./view/ActView1023'));
export const ActView23GuildRankView = viewRef(
  'ActView23GuildRankView',
  () => import('./view/ActView23GuildRankView'),
);
export const ActView23RankRewardSubView = viewRef(
  'ActView23RankRewardSubView',
  () => import('./view/ActView23RankRewardSubView'),
);
export const ActView18 = viewRef('ActView18', () => import('./view/ActView18'));
export const ActView1018 = viewRef('ActView1018', () => import('./view/ActView1018'));
export const ActView19 = viewRef('ActView19', () => import('./view/ActView19'));
