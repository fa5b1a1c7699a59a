import { viewRef } from '#framework/view/viewRef';

// The war itself, and what a guild sees that doesn't fight
export const GuildWarMain2View = viewRef('GuildWarMain2View', () => import('./view/GuildWarMain2View'));
export const GuildWarAdvNoticeView = viewRef(
  'GuildWarAdvNoticeView',
  () => import('./view/GuildWarAdvNoticeView'),
);
export const GuildWarScheduleView = viewRef(
  'GuildWarScheduleView',
  () => import('./view/GuildWarScheduleView'),
);
export const GuildWarPeakednessView = viewRef(
  'GuildWarPeakednessView',
  () => import('./view/GuildWarPeakednessView'),
);

// The battle
export const GuildWarBattleStartView = viewRef(
  'GuildWarBattleStartView',
  () => import('./view/GuildWarBattleStartView'),
);
export const GuildWarResultView = viewRef('GuildWarResultView', () => import('./view/GuildWarResultView'));

// Matches and their duels
export const GuildWarFightInfoView = viewRef(
  'GuildWarFightInfoView',
  () => import('./view/GuildWarFightInfoView'),
);
export const GuildWarFightDetailView = viewRef(
  'GuildWarFightDetailView',
  () => import('./view/GuildWarFightDetailView'),
);

// Who stands where
export const GuildWarRouteInfoView = viewRef(
  'GuildWarRouteInfoView',
  () => import('./view/GuildWarRouteInfoView'),
);
export const GuildWarMemberView = viewRef('GuildWarMemberView', () => import('./view/GuildWarMemberView'));
export const GuildWarSelectRocketView = viewRef(
  'GuildWarSelectRocketView',
  () => import('./view/GuildWarSelectRocketView'),
);
export const GuildWarFormationShowView = viewRef(
  'GuildWarFormationShowView',
  () => import('./view/GuildWarFormationShowView'),
);

// The same war with another show on its field: opened by its name only
export const GuildWarMainView = viewRef('GuildWarMainView', () => import('./view/GuildWarMainView'));
