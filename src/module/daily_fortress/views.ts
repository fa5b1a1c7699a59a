import { viewRef } from '#framework/view/viewRef';

export const DailyFortressMainView = viewRef(
  'DailyFortressMainView',
  () => import('./view/DailyFortressMainView'),
);
