import { viewRef } from '#framework/view/viewRef';

export const ChatView = viewRef('ChatView', () => import('./view/ChatView'));
export const ChatMainPanel = viewRef('ChatMainPanel', () => import('./view/ChatMainPanel'));
