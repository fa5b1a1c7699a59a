import { viewRef } from '#framework/view/viewRef';

// The hall and the management centre
export const GuildMainView = viewRef('GuildMainView', () => import('./view/GuildMainView'));
export const GuildManagerCenterView = viewRef(
  'GuildManagerCenterView',
  () => import('./view/GuildManagerCenterView'),
);
export const GuildLogView = viewRef('GuildLogView', () => import('./view/GuildLogView'));
export const GuildLeaveView = viewRef('GuildLeaveView', () => import('./view/GuildLeaveView'));
export const GuildTransferringView = viewRef(
  'GuildTransferringView',
  () => import('./view/GuildTransferringView'),
);
export const GuildApplicantListView = viewRef(
  'GuildApplicantListView',
  () => import('./view/GuildApplicantListView'),
);
