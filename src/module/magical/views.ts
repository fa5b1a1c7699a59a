import { viewRef } from '#framework/view/viewRef';

export const MagicalDetailPanel = viewRef('MagicalDetailPanel', () => import('./view/MagicalDetailPanel'));
export const MagicalSelectPanel = viewRef('MagicalSelectPanel', () => import('./view/MagicalSelectPanel'));
export const MagicalRebornPanel = viewRef('MagicalRebornPanel', () => import('./view/MagicalRebornPanel'));
export const MagicalTrainPanel = viewRef(
  'MagicalTrainPanel',
  () => import('./view/MagicalTrainPanel'),
  () => MagicalUpLevelSubView,
);
export const MagicalUpLevelSubView = viewRef(
  'MagicalUpLevelSubView',
  () => import('./view/MagicalUpLevelSubView'),
);
export const MagicalUpStarSubView = viewRef(
  'MagicalUpStarSubView',
  () => import('./view/MagicalUpStarSubView'),
);
export const MagicalUpStarItemSelectPanel = viewRef(
  'MagicalUpStarItemSelectPanel',
  () => import('./view/MagicalUpStarItemSelectPanel'),
);
export const MagicalUpStarEffectView = viewRef(
  'MagicalUpStarEffectView',
  () => import('./view/MagicalUpStarEffectView'),
);
export const MagicalEngraveSubView = viewRef(
  'MagicalEngraveSubView',
  () => import('./view/MagicalEngraveSubView'),
);
export const HandBookMagicalDetailView = viewRef(
  'HandBookMagicalDetailView',
  () => import('./view/HandBookMagicalDetailView'),
);
export const HandBookMagicAttrDetailView = viewRef(
  'HandBookMagicAttrDetailView',
  () => import('./view/HandBookMagicAttrDetailView'),
);
