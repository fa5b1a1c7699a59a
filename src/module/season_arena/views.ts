import { viewRef } from '#framework/view/viewRef';

export const SeasonArenaMainView = viewRef(
  'SeasonArenaMainView',
  () => import('./view/SeasonArenaMainView'),
  () => LocalSeasonArenaSubView,
);
/** A page of `SeasonArenaMainView`. */
export const LocalSeasonArenaSubView = viewRef(
  'LocalSeasonArenaSubView',
  () => import('./view/LocalSeasonArenaSubView'),
);
export const SeasonArenaBattleRecordView = viewRef(
  'SeasonArenaBattleRecordView',
  () => import('./view/SeasonArenaBattleRecordView'),
);
