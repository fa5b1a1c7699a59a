import { viewRef } from '#framework/view/viewRef';

export const RechargeView = viewRef('RechargeView', () => import('./view/RechargeView'));
