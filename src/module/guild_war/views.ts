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
