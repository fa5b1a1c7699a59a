import { viewRef } from '#framework/view/viewRef';

export const TransformMainView = viewRef('TransformMainView', () => import('./view/TransformMainView'));
