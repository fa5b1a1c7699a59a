import { viewRef } from '#framework/view/viewRef';

/** The login itself, from the channel's configuration to the game. */
export const LoginView = viewRef('LoginView', () => import('./view/LoginView'));
/** Stands beside the login view until the game's main screens are open. */
export const LoginEmptyView = viewRef('LoginEmptyView', () => import('./view/LoginEmptyView'));
export const SplashScreenView = viewRef('SplashScreenView', () => import('./view/SplashScreenView'));
export const LoginServersPanel = viewRef('LoginServersPanel', () => import('./view/LoginServersPanel'));
/** Where a player of the client's own accounts changes the account. */
export const UserCenterView = viewRef('UserCenterView', () => import('./view/UserCenterView'));
/** The notice, the agreements and the age rating. */
export const NoticeBoardPanel = viewRef('NoticeBoardPanel', () => import('./view/NoticeBoardPanel'));

/** A message with two answers. */
export const MaintainedTipsDialogView = viewRef(
  'MaintainedTipsDialogView',
  () => import('./view/MaintainedTipsDialogView'),
);
/** A newer client is there; the only way on is to start it. */
export const ForceUpdateView = viewRef('ForceUpdateView', () => import('./view/ForceUpdateView'));
/** A bar for work that takes a while; the login has its own. */
export const LoadingView = viewRef('LoadingView', () => import('./view/LoadingView'));

/** Waits unseen until the player has been away for a while, then opens the power-save screen. */
export const PowerSavePanel = viewRef('PowerSavePanel', () => import('./view/PowerSavePanel'));
export const PowerSaveDescView = viewRef('PowerSaveDescView', () => import('./view/PowerSaveDescView'));
