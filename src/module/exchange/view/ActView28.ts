import { ActivityType } from '#proxy/proto/ActivityProto';
import { ActView2122 } from './ActView2122';

/** The Fair: a festival's shop in a panel of its own, which sells several at once. */
export class ActView28 extends ActView2122 {
  protected override readonly bulk = {
    codes: [ActivityType.HalloweenExchangeShop],
    types: [ActivityType.FestivalExchangeShop],
  };
}
