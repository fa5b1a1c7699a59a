import { viewRef } from '#framework/view/viewRef';

export const ActEntranceView = viewRef('ActEntranceView', () => import('./view/ActEntranceView'));
