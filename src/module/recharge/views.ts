import { viewRef } from '#framework/view/viewRef';

export const RechargeView = viewRef('RechargeView', () => import('./view/RechargeView'));
/** The VIP levels. */
export const ActView94 = viewRef('ActView94', () => import('./view/ActView94'));
export const QQIOSRechargePanel = viewRef('QQIOSRechargePanel', () => import('./view/QQIOSRechargePanel'));
export const QrcodePanel = viewRef('QrcodePanel', () => import('./view/QrcodePanel'));
