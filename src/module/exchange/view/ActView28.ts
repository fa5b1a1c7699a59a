import { ActivityType } from '#proxy/proto/ActivityProto';
import { ActView2122 } from './ActView2122';

/** The same for other festivals: their editions sell several at once, too. */
export class ActView28 extends ActView2122 {
  protected override readonly bulk = {
    codes: [ActivityType.HalloweenExchangeShop],
    types: [ActivityType.FestivalExchangeShop],
  };
}
