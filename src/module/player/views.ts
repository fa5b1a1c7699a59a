import { viewRef } from '#framework/view/viewRef';

/** The signed-in player's own card. */
export const PlayerInfoPanel = viewRef('PlayerInfoPanel', () => import('./view/PlayerInfoPanel'));
export const OtherPlayerInfoPanel = viewRef(
  'OtherPlayerInfoPanel',
  () => import('./view/OtherPlayerInfoPanel'),
);
export const ModifyAvatarPanel = viewRef('ModifyAvatarPanel', () => import('./view/ModifyAvatarPanel'));
export const ChangeRoleNamePanel = viewRef('ChangeRoleNamePanel', () => import('./view/ChangeRoleNamePanel'));
export const BindPhonePanel = viewRef('BindPhonePanel', () => import('./view/BindPhonePanel'));
/** Shown once a phone was bound. */
export const BindPhonePanelResult = viewRef(
  'BindPhonePanelResult',
  () => import('./view/BindPhonePanelResult'),
);
