import { viewRef } from '#framework/view/viewRef';

export const QualifyingMainView = viewRef('QualifyingMainView', () => import('./view/QualifyingMainView'));
export const QualifyingMatchView = viewRef('QualifyingMatchView', () => import('./view/QualifyingMatchView'));
export const QualifyingLevelUpdateView = viewRef(
  'QualifyingLevelUpdateView',
  () => import('./view/QualifyingLevelUpdateView'),
);
export const QualifyingRcordView = viewRef('QualifyingRcordView', () => import('./view/QualifyingRcordView'));
export const QualifyingStageRewardView = viewRef(
  'QualifyingStageRewardView',
  () => import('./view/QualifyingStageRewardView'),
);
export const QualifyingHangUpDetailView = viewRef(
  'QualifyingHangUpDetailView',
  () => import('./view/QualifyingHangUpDetailView'),
);
export const QualifyHonourRankView = viewRef(
  'QualifyHonourRankView',
  () => import('./view/QualifyHonourRankView'),
);
/** A page of the ranking window. */
export const QaulifyingRankView = viewRef('QaulifyingRankView', () => import('./view/QaulifyingRankView'));
