import { HeroQuickTrainSubViewType, heroPages } from '#component/hero/heroPages';
import { viewRef } from '#framework/view/viewRef';

export const HeroRuneSubView = viewRef('HeroRuneSubView', () => import('./view/HeroRuneSubView'));
export const HeroRuneAttrDetailView = viewRef(
  'HeroRuneAttrDetailView',
  () => import('./view/HeroRuneAttrDetailView'),
);
export const RuneSelectView = viewRef('RuneSelectView', () => import('./view/RuneSelectView'));
export const RuneHandBookView = viewRef('RuneHandBookView', () => import('./view/RuneHandBookView'));
export const RuneAllReSolveView = viewRef('RuneAllReSolveView', () => import('./view/RuneAllReSolveView'));
export const RuneReSolveView = viewRef('RuneReSolveView', () => import('./view/RuneReSolveView'));

heroPages[HeroQuickTrainSubViewType.Rune] = HeroRuneSubView;
