import { viewRef } from '#framework/view/viewRef';

/** Opened without data it reconnects by itself; with `manualConnect` it only offers a new login. */
export const NetRecontentView = viewRef('NetRecontentView', () => import('./view/NetRecontentView'));
