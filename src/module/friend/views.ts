import { viewRef } from '#framework/view/viewRef';

export const FriendView = viewRef(
  'FriendView',
  () => import('./view/FriendView'),
  () => FriendMainSubView,
);
export const FriendMainSubView = viewRef('FriendMainSubView', () => import('./view/FriendMainSubView'));
export const FriendCanInfoPanel = viewRef('FriendCanInfoPanel', () => import('./view/FriendCanInfoPanel'));
export const FriendCanFormationView = viewRef(
  'FriendCanFormationView',
  () => import('./view/FriendCanFormationView'),
);
export const FriendCanRecordPanel = viewRef(
  'FriendCanRecordPanel',
  () => import('./view/FriendCanRecordPanel'),
);
