/** Details of a gift that an activity sells, sent to the payment service. */
export interface PayExtension {
  /** Code of the activity; as text for cards. */
  readonly activityType?: number | string;
  readonly code?: number | string;
  readonly productName?: string;
  readonly reward?: unknown;
}

/** A purchase for money, from the tap on the price until the payment has ended. */
export interface PurchaseVO {
  readonly count: number;
  readonly itemId: number;
  readonly itemSDKId: string;
  readonly itemName: string;
  readonly itemPrice: number;
  readonly gold: number;
  readonly goldEx: number;
  readonly price_currency_code: string;
  readonly action: string;
  readonly isMonthCard: boolean;
  readonly playerName: string;
  readonly playerId: number;
  readonly serverId: string;
  readonly serverName: string;
  readonly type: number;
  readonly userID: string;
  readonly code: string;
  readonly modulePayExt: PayExtension;
  readonly purchaseCB?: () => void;
  orderID: string;
  orderDt?: number;
  sdkExt?: unknown;
  prepare_id?: string;
}
