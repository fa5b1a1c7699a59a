import { viewRef } from '#framework/view/viewRef';

export const CommonEntranceView = viewRef('CommonEntranceView', () => import('./view/CommonEntranceView'));
