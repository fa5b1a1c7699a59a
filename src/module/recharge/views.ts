import { viewRef } from '#framework/view/viewRef';

export const RechargeView = viewRef('RechargeView', () => import('./view/RechargeView'));
export const QQIOSRechargePanel = viewRef('QQIOSRechargePanel', () => import('./view/QQIOSRechargePanel'));
export const QrcodePanel = viewRef('QrcodePanel', () => import('./view/QrcodePanel'));
