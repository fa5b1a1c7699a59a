export enum RechargeModuleEventType {
  GoodListUpdated = 1,
  /** The sale of gold vouchers has opened or closed. */
  RechargeActivityChanged = 2,
  PushRechargeSuccessPPush = 3,
}

export interface RechargeEvents {
  [RechargeModuleEventType.GoodListUpdated]: [];
  [RechargeModuleEventType.RechargeActivityChanged]: [];
  [RechargeModuleEventType.PushRechargeSuccessPPush]: [orderId: string];
}
