import { viewRef } from '#framework/view/viewRef';

// The main screen, and the one for guilds that aren't fighting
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

// Members and their roads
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

// The main screen with another kind of field: only opened by its name
export const GuildWarMainView = viewRef('GuildWarMainView', () => import('./view/GuildWarMainView'));
