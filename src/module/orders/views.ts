import { viewRef } from '#framework/view/viewRef';

export const ActView5 = viewRef('ActView5', () => import('./view/ActView5'));
export const ActView5Reward = viewRef('ActView5Reward', () => import('./view/ActView5Reward'));
export const ActView5Jump = viewRef('ActView5Jump', () => import('./view/ActView5Jump'));
export const ActView26 = viewRef('ActView26', () => import('./view/ActView26'));
export const ActView26RewardView = viewRef('ActView26RewardView', () => import('./view/ActView26RewardView'));
export const ActView33 = viewRef('ActView33', () => import('./view/ActView33'));
export const ActView33RewardView = viewRef('ActView33RewardView', () => import('./view/ActView33RewardView'));
export const ActView33BuyLevelView = viewRef(
  'ActView33BuyLevelView',
  () => import('./view/ActView33BuyLevelView'),
);
export const ActView123 = viewRef('ActView123', () => import('./view/ActView123'));
export const ActView123RewardView = viewRef(
  'ActView123RewardView',
  () => import('./view/ActView123RewardView'),
);
export const ActView123BuyLevelView = viewRef(
  'ActView123BuyLevelView',
  () => import('./view/ActView123BuyLevelView'),
);
export const ActView123UpLevelView = viewRef(
  'ActView123UpLevelView',
  () => import('./view/ActView123UpLevelView'),
);
export const ActView303 = viewRef('ActView303', () => import('./view/ActView303'));
export const ActView303Reward = viewRef('ActView303Reward', () => import('./view/ActView303Reward'));
