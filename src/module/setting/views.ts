import { viewRef } from '#framework/view/viewRef';

export const SettingPanel = viewRef('SettingPanel', () => import('./view/SettingPanel'));
