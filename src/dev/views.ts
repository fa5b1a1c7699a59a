import { viewRef } from '#framework/view/viewRef';

/** Starts battles of all kinds: `?open=BattleLab`. */
export const BattleLab = viewRef('BattleLab', () => import('./BattleLab'));
