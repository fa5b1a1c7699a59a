import { viewRef } from '#framework/view/viewRef';
import { withCover } from '#module/battle/views';

export const CanyonMainView = viewRef('CanyonMainView', () => import('./view/CanyonMainView'));
export const CanyonBattleView = viewRef('CanyonBattleView', () =>
  withCover(import('./view/CanyonBattleView')),
);
export const CanyonFormationView = viewRef('CanyonFormationView', () => import('./view/CanyonFormationView'));
export const CanyonTalentView = viewRef('CanyonTalentView', () => import('./view/CanyonTalentView'));
