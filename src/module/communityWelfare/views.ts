import { viewRef } from '#framework/view/viewRef';

export const CommunityWelfareEntrance = viewRef(
  'CommunityWelfareEntrance',
  () => import('./view/CommunityWelfareEntrance'),
);
export const CommunityWelfareGameClub = viewRef(
  'CommunityWelfareGameClub',
  () => import('./view/CommunityWelfareGameClub'),
);
export const CommunityWelfarePublic = viewRef(
  'CommunityWelfarePublic',
  () => import('./view/CommunityWelfarePublic'),
);
export const CommunityWelfareGameVideo = viewRef(
  'CommunityWelfareGameVideo',
  () => import('./view/CommunityWelfareGameVideo'),
);
export const CommunityWelfareGameSign = viewRef(
  'CommunityWelfareGameSign',
  () => import('./view/CommunityWelfareGameSign'),
);
export const CommunityWelfareGameTask = viewRef(
  'CommunityWelfareGameTask',
  () => import('./view/CommunityWelfareGameTask'),
);
export const GameLiveSteamEntrance = viewRef(
  'GameLiveSteamEntrance',
  () => import('./view/GameLiveSteamEntrance'),
);
export const LiveSteamGameInfo = viewRef('LiveSteamGameInfo', () => import('./view/LiveSteamGameInfo'));
export const LiveSteamGameOffice = viewRef('LiveSteamGameOffice', () => import('./view/LiveSteamGameOffice'));
export const LiveSteamGameTask = viewRef('LiveSteamGameTask', () => import('./view/LiveSteamGameTask'));
