import { viewRef } from '#framework/view/viewRef';

export const HeroFormationView = viewRef('HeroFormationView', () => import('./view/HeroFormationView'));
export const HeroSelectView = viewRef('HeroSelectView', () => import('./view/HeroSelectView'));
export const HeroRebornPutDownPanel = viewRef(
  'HeroRebornPutDownPanel',
  () => import('./view/HeroRebornPutDownPanel'),
);
export const BattleFormationMapChangePanel = viewRef(
  'BattleFormationMapChangePanel',
  () => import('./view/BattleFormationMapChangePanel'),
);
export const BattleFormationHeroPanel = viewRef(
  'BattleFormationHeroPanel',
  () => import('./view/BattleFormationHeroPanel'),
);
export const BattleFormationArtifactSelectView = viewRef(
  'BattleFormationArtifactSelectView',
  () => import('./view/BattleFormationArtifactSelectView'),
);
export const BattleFormationRuneSelectView = viewRef(
  'BattleFormationRuneSelectView',
  () => import('./view/BattleFormationRuneSelectView'),
);
