import { viewRef } from '#framework/view/viewRef';

export const HangUpView = viewRef('HangUpView', () => import('./view/HangUpView'));
export const HangupTorchView = viewRef('HangupTorchView', () => import('./view/torch/HangupTorchView'));

// Earnings
export const HangupOfflineRewardView = viewRef(
  'HangupOfflineRewardView',
  () => import('./view/earnings/HangupOfflineRewardView'),
);
export const HangupBuyOfflineTimeView = viewRef(
  'HangupBuyOfflineTimeView',
  () => import('./view/earnings/HangupBuyOfflineTimeView'),
);
export const HangupOfflineAddFriendView = viewRef(
  'HangupOfflineAddFriendView',
  () => import('./view/earnings/HangupOfflineAddFriendView'),
);
export const HangupBattleOfflineRewardView = viewRef(
  'HangupBattleOfflineRewardView',
  () => import('./view/earnings/HangupBattleOfflineRewardView'),
);

// Stages
export const HangupBattleResultView = viewRef(
  'HangupBattleResultView',
  () => import('./view/stage/HangupBattleResultView'),
);
export const HangupSectionPassView = viewRef(
  'HangupSectionPassView',
  () => import('./view/stage/HangupSectionPassView'),
);
export const HangupRewardPreviewView = viewRef(
  'HangupRewardPreviewView',
  () => import('./view/stage/HangupRewardPreviewView'),
);
