import { HeroQuickTrainSubViewType, heroPages } from '#component/hero/heroPages';
import { viewRef } from '#framework/view/viewRef';

export const HeroEquipMainView = viewRef('HeroEquipMainView', () => import('./view/HeroEquipMainView'));
export const HeroEquipDetailView = viewRef('HeroEquipDetailView', () => import('./view/HeroEquipDetailView'));
export const HeroEquipUpSectionPanel = viewRef(
  'HeroEquipUpSectionPanel',
  () => import('./view/HeroEquipUpSectionPanel'),
);

// A page of the training screen, also for heroes of other players
export const HeroEquipSubView = viewRef('HeroEquipSubView', () => import('./view/HeroEquipSubView'));
heroPages[HeroQuickTrainSubViewType.Equip] = HeroEquipSubView;
