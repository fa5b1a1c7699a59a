import { viewRef } from '#framework/view/viewRef';
import { LOADING_PREFAB } from '#module/battle/views';

export const CanyonMainView = viewRef('CanyonMainView', () => import('./view/CanyonMainView'));
export const CanyonBattleView = viewRef(
  'CanyonBattleView',
  () => import('./view/CanyonBattleView'),
  () => LOADING_PREFAB,
);
export const CanyonFormationView = viewRef('CanyonFormationView', () => import('./view/CanyonFormationView'));
export const CanyonTalentView = viewRef('CanyonTalentView', () => import('./view/CanyonTalentView'));
