import { viewRef } from '#framework/view/viewRef';

export const ActView28 = viewRef('ActView28', () => import('./view/ActView28'));
export const ActView29 = viewRef('ActView29', () => import('./view/ActView29'));
export const ActView38 = viewRef('ActView38', () => import('./view/ActView38'));
export const ActView43 = viewRef('ActView43', () => import('./view/ActView43'));
export const ActView88 = viewRef('ActView88', () => import('./view/ActView88'));
export const Actview88UseView = viewRef('Actview88UseView', () => import('./view/Actview88UseView'));
export const ActView89 = viewRef('ActView89', () => import('./view/ActView89'));
export const ActView122 = viewRef('ActView122', () => import('./view/ActView122'));
export const ActView122_item_BuyVIew = viewRef(
  'ActView122_item_BuyVIew',
  () => import('./view/ActView122_item_BuyVIew'),
);
export const ActView2122 = viewRef('ActView2122', () => import('./view/ActView2122'));
export const ActView3028 = viewRef('ActView3028', () => import('./view/ActView3028'));
export const ActView338 = viewRef('ActView338', () => import('./view/ActView338'));
export const ActView338RuneSelect = viewRef(
  'ActView338RuneSelect',
  () => import('./view/ActView338RuneSelect'),
);
export const ActView342 = viewRef('ActView342', () => import('./view/ActView342'));
export const ActViewLiveStream = viewRef('ActViewLiveStream', () => import('./view/ActViewLiveStream'));
export const ActViewLiveStreamPreview = viewRef(
  'ActViewLiveStreamPreview',
  () => import('./view/ActViewLiveStreamPreview'),
);
export const ActViewLiveStreamRefresh = viewRef(
  'ActViewLiveStreamRefresh',
  () => import('./view/ActViewLiveStreamRefresh'),
);
