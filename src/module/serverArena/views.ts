import { viewRef } from '#framework/view/viewRef';

/** A page of `SeasonArenaMainView`. */
export const ServerArenaSubView = viewRef('ServerArenaSubView', () => import('./view/ServerArenaSubView'));
export const ServerArenaRecordPanel = viewRef(
  'ServerArenaRecordPanel',
  () => import('./view/ServerArenaRecordPanel'),
);
export const ServerArenaKingAreaView = viewRef(
  'ServerArenaKingAreaView',
  () => import('./view/ServerArenaKingAreaView'),
);
