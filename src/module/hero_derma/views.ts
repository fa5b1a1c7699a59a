import { viewRef } from '#framework/view/viewRef';

export const HeroSkinPanel = viewRef('HeroSkinPanel', () => import('./view/HeroSkinPanel'));
export const NewHeroSkinGetPanel = viewRef('NewHeroSkinGetPanel', () => import('./view/NewHeroSkinGetPanel'));
