import { viewRef } from '#framework/view/viewRef';

export const ToyMakerView = viewRef('ToyMakerView', () => import('./view/ToyMakerView'));
