import { viewRef } from '#framework/view/viewRef';

/** The login, from the channel's configuration to the game. */
export const LoginView = viewRef('LoginView', () => import('./view/LoginView'));
/** Stands beside the login view until the game's main screens are open. */
export const LoginEmptyView = viewRef('LoginEmptyView', () => import('./view/LoginEmptyView'));
export const SplashScreenView = viewRef('SplashScreenView', () => import('./view/SplashScreenView'));
export const LoginServersPanel = viewRef('LoginServersPanel', () => import('./view/LoginServersPanel'));
/** Switches between the device's accounts, on channels without accounts of a platform. */
export const UserCenterView = viewRef('UserCenterView', () => import('./view/UserCenterView'));
/** The notice, the agreements and the age rating. */
export const NoticeBoardPanel = viewRef('NoticeBoardPanel', () => import('./view/NoticeBoardPanel'));

/** A message with two answers. */
export const MaintainedTipsDialogView = viewRef(
  'MaintainedTipsDialogView',
  () => import('./view/MaintainedTipsDialogView'),
);
/** A newer client is available; the only choice is to restart with it. */
export const ForceUpdateView = viewRef('ForceUpdateView', () => import('./view/ForceUpdateView'));
/** Loading bar for slow work; the login has a bar of its own. */
export const LoadingView = viewRef('LoadingView', () => import('./view/LoadingView'));

/** Invisible; opens the power-save screen when the player has been idle for a while. */
export const PowerSavePanel = viewRef('PowerSavePanel', () => import('./view/PowerSavePanel'));
export const PowerSaveDescView = viewRef('PowerSaveDescView', () => import('./view/PowerSaveDescView'));
