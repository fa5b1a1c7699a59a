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

// Finding or founding a guild, and the officers' settings
export const GuildApplicationView = viewRef(
  'GuildApplicationView',
  () => import('./view/GuildApplicationView'),
);
export const GuildCreationView2 = viewRef('GuildCreationView2', () => import('./view/GuildCreationView2'));
export const GuildCreationView = viewRef('GuildCreationView', () => import('./view/GuildCreationView'));
export const GuildUpdateNameView = viewRef('GuildUpdateNameView', () => import('./view/GuildUpdateNameView'));
export const GuildUpdateNoticeView = viewRef(
  'GuildUpdateNoticeView',
  () => import('./view/GuildUpdateNoticeView'),
);
export const GuildUpdateRecruitmentView2 = viewRef(
  'GuildUpdateRecruitmentView2',
  () => import('./view/GuildUpdateRecruitmentView2'),
);
export const GuildUpdateRecruitmentView = viewRef(
  'GuildUpdateRecruitmentView',
  () => import('./view/GuildUpdateRecruitmentView'),
);

// The guild boss and the training centre
export const GuildTranscriptMainView = viewRef(
  'GuildTranscriptMainView',
  () => import('./view/GuildTranscriptMainView'),
);
export const GuildTranscriptBossListView = viewRef(
  'GuildTranscriptBossListView',
  () => import('./view/GuildTranscriptBossListView'),
);
export const GuildTrainingCenterView = viewRef(
  'GuildTrainingCenterView',
  () => import('./view/GuildTrainingCenterView'),
);
