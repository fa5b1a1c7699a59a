import { viewRef } from '#framework/view/viewRef';

export const SummonerMainPanel = viewRef('SummonerMainPanel', () => import('./view/SummonerMainPanel'));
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

// The first page of the panel
export const SummonerUpLevelSubView = viewRef(
  'SummonerUpLevelSubView',
  () => import('./view/SummonerUpLevelSubView'),
);
