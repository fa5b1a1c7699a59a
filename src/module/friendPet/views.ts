import { viewRef } from '#framework/view/viewRef';

export const FriendPetMainPanel = viewRef('FriendPetMainPanel', () => import('./view/FriendPetMainPanel'));

// Catching, and being caught
export const FriendPetArrestPanel = viewRef(
  'FriendPetArrestPanel',
  () => import('./view/FriendPetArrestPanel'),
);
export const FriendPetChallengePanel = viewRef(
  'FriendPetChallengePanel',
  () => import('./view/FriendPetChallengePanel'),
);
export const FriendPetArrestSuccPanel = viewRef(
  'FriendPetArrestSuccPanel',
  () => import('./view/FriendPetArrestSuccPanel'),
);
export const FriendPetRebalPanel = viewRef('FriendPetRebalPanel', () => import('./view/FriendPetRebalPanel'));
export const FriendPetAskHelpPanel = viewRef(
  'FriendPetAskHelpPanel',
  () => import('./view/FriendPetAskHelpPanel'),
);
export const FriendPetFetchPanel = viewRef('FriendPetFetchPanel', () => import('./view/FriendPetFetchPanel'));

// Work and play
export const FriendPetGetWorkRewardPanel = viewRef(
  'FriendPetGetWorkRewardPanel',
  () => import('./view/FriendPetGetWorkRewardPanel'),
);
export const FriendPetInteractPanel = viewRef(
  'FriendPetInteractPanel',
  () => import('./view/FriendPetInteractPanel'),
);
export const FriendPetInteractDetailPanel = viewRef(
  'FriendPetInteractDetailPanel',
  () => import('./view/FriendPetInteractDetailPanel'),
);

// What has happened
export const FriendPetRecordPanel = viewRef(
  'FriendPetRecordPanel',
  () => import('./view/FriendPetRecordPanel'),
);
export const FriendPetRevengePanel = viewRef(
  'FriendPetRevengePanel',
  () => import('./view/FriendPetRevengePanel'),
);
export const FriendPetBroadcastRecordPanel = viewRef(
  'FriendPetBroadcastRecordPanel',
  () => import('./view/FriendPetBroadcastRecordPanel'),
);
export const FriendPetMailMainPanel = viewRef(
  'FriendPetMailMainPanel',
  () => import('./view/FriendPetMailMainPanel'),
);
export const FriendPetMailDetailPanel = viewRef(
  'FriendPetMailDetailPanel',
  () => import('./view/FriendPetMailDetailPanel'),
);
