import { viewRef } from '#framework/view/viewRef';

export const CanyonMainView = viewRef('CanyonMainView', () => import('./view/CanyonMainView'));
export const CanyonBattleView = viewRef('CanyonBattleView', () => import('./view/CanyonBattleView'));
export const CanyonFormationView = viewRef('CanyonFormationView', () => import('./view/CanyonFormationView'));
export const CanyonTalentView = viewRef('CanyonTalentView', () => import('./view/CanyonTalentView'));
