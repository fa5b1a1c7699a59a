import { viewRef } from '#framework/view/viewRef';

export const TrialBossMainView = viewRef('TrialBossMainView', () => import('./view/TrialBossMainView'));
