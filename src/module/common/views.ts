import { viewRef } from '#framework/view/viewRef';

export const CommonTipsDialog = viewRef('CommonTipsDialog', () => import('./view/CommonTipsDialog'));
export const CommonEffectView = viewRef('CommonEffectView', () => import('./view/CommonEffectView'));
export const CommonRewardView = viewRef('CommonRewardView', () => import('./view/CommonRewardView'));
export const NewHeroGetView = viewRef('NewHeroGetView', () => import('./view/NewHeroGetView'));
export const toyGetView = viewRef('toyGetView', () => import('./view/toyGetView'));
export const CommonRewardPreviewView = viewRef(
  'CommonRewardPreviewView',
  () => import('./view/CommonRewardPreviewView'),
);
export const ItemDetailView = viewRef('ItemDetailView', () => import('./view/ItemDetailView'));
export const ItemSimpleDetailView = viewRef(
  'ItemSimpleDetailView',
  () => import('./view/ItemSimpleDetailView'),
);
export const ItemSimpleDetailView_Box = viewRef(
  'ItemSimpleDetailView_Box',
  () => import('./view/ItemSimpleDetailView_Box'),
);
export const ItemBuyView = viewRef('ItemBuyView', () => import('./view/ItemBuyView'));
export const CommonBuyTimesPanel = viewRef('CommonBuyTimesPanel', () => import('./view/CommonBuyTimesPanel'));
export const CommonStageInfoView = viewRef('CommonStageInfoView', () => import('./view/CommonStageInfoView'));
export const CommonHeroInfoDetailView = viewRef(
  'CommonHeroInfoDetailView',
  () => import('./view/CommonHeroInfoDetailView'),
);
export const CommonRulerHelperView = viewRef(
  'CommonRulerHelperView',
  () => import('./view/CommonRulerHelperView'),
);
export const AnnouncementPanel = viewRef('AnnouncementPanel', () => import('./view/AnnouncementPanel'));
export const ModuleOpenView = viewRef('ModuleOpenView', () => import('./view/ModuleOpenView'));
export const CommonResetView = viewRef('CommonResetView', () => import('./view/CommonResetView'));
export const PlayerLevelUpPanel = viewRef('PlayerLevelUpPanel', () => import('./view/PlayerLevelUpPanel'));
