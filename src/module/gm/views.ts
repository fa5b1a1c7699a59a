/*
 * Each view is imported inside a function, so using these references doesn't by itself load the
 * views' code.
 */
import { viewRef } from '#framework/view/viewRef';

export const GMButton = viewRef('GMButton', () => import('./view/GMButton'));
export const GMView = viewRef('GMView', () => import('./view/GMView'));
export const GMSwitchLangView = viewRef('GMSwitchLangView', () => import('./view/GMSwitchLangView'));
export const GMProfilerView = viewRef('GMProfilerView', () => import('./view/GMProfilerView'));
