import { viewRef } from '#framework/view/viewRef';

export const MailMainPanel = viewRef('MailMainPanel', () => import('./view/MailMainPanel'));
export const MailDetailPanel = viewRef('MailDetailPanel', () => import('./view/MailDetailPanel'));
export const MailPrivateSendPanel = viewRef(
  'MailPrivateSendPanel',
  () => import('./view/MailPrivateSendPanel'),
);
