import { viewRef } from '#framework/view/viewRef';

export const SummonerMainPanel = viewRef(
  'SummonerMainPanel',
  () => import('./view/SummonerMainPanel'),
  () => SummonerUpLevelSubView,
);
export const SummonerUpSectionPanel = viewRef(
  'SummonerUpSectionPanel',
  () => import('./view/SummonerUpSectionPanel'),
);
export const SummonerUpSectionSuccessView = viewRef(
  'SummonerUpSectionSuccessView',
  () => import('./view/SummonerUpSectionSuccessView'),
);
export const SummonerBattleSkillSetPanel = viewRef(
  'SummonerBattleSkillSetPanel',
  () => import('./view/SummonerBattleSkillSetPanel'),
);
export const SummonerSkillDetailPanel = viewRef(
  'SummonerSkillDetailPanel',
  () => import('./view/SummonerSkillDetailPanel'),
);

export const SummonerDestinyAttrPanel = viewRef(
  'SummonerDestinyAttrPanel',
  () => import('./view/SummonerDestinyAttrPanel'),
);
export const SummonerSkinSubView = viewRef('SummonerSkinSubView', () => import('./view/SummonerSkinSubView'));
export const NewSummonerSkinGetView = viewRef(
  'NewSummonerSkinGetView',
  () => import('./view/NewSummonerSkinGetView'),
);
export const HandBookSummonerSkinDetailView = viewRef(
  'HandBookSummonerSkinDetailView',
  () => import('./view/HandBookSummonerSkinDetailView'),
);
export const SummonerTitleView = viewRef('SummonerTitleView', () => import('./view/SummonerTitleView'));

// Pages of `SummonerMainPanel`
export const SummonerUpLevelSubView = viewRef(
  'SummonerUpLevelSubView',
  () => import('./view/SummonerUpLevelSubView'),
);
export const SummonerDestinySubView = viewRef(
  'SummonerDestinySubView',
  () => import('./view/SummonerDestinySubView'),
);
