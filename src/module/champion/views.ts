import { viewRef } from '#framework/view/viewRef';

export const ChampionView = viewRef('ChampionView', () => import('./view/ChampionView'));
export const ChampionPassInfoView = viewRef(
  'ChampionPassInfoView',
  () => import('./view/ChampionPassInfoView'),
);
