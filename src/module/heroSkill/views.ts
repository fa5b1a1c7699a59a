import { viewRef } from '#framework/view/viewRef';

export const SkillDetailPanel = viewRef('SkillDetailPanel', () => import('./view/SkillDetailPanel'));
export const HeroSkillAwakeDetailView = viewRef(
  'HeroSkillAwakeDetailView',
  () => import('./view/HeroSkillAwakeDetailView'),
);
export const HeroAwakeView = viewRef('HeroAwakeView', () => import('./view/HeroAwakeView'));
export const HeroAwakeSuccessView = viewRef(
  'HeroAwakeSuccessView',
  () => import('./view/HeroAwakeSuccessView'),
);
