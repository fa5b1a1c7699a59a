import { viewRef } from '#framework/view/viewRef';

/** Starts battles of all kinds: `?open=BattleLab`. */
export const BattleLab = viewRef('BattleLab', () => import('./BattleLab'));
/** The list of one chat channel, as other screens can embed it. */
export const ChatLab = viewRef('ChatLab', () => import('./ChatLab'));
