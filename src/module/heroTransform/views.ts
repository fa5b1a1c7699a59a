import { viewRef } from '#framework/view/viewRef';

export const HeroTransformSkillPanel = viewRef(
  'HeroTransformSkillPanel',
  () => import('./view/HeroTransformSkillPanel'),
);
