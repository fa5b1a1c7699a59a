import { viewRef } from '#framework/view/viewRef';

export const ShopRefreshView = viewRef('ShopRefreshView', () => import('./view/ShopRefreshView'));
export const ShopAutoBuyPanel = viewRef('ShopAutoBuyPanel', () => import('./view/ShopAutoBuyPanel'));
export const ShopBuyNumView = viewRef('ShopBuyNumView', () => import('./view/ShopBuyNumView'));
