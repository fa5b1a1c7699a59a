import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';

/** The diamonds that the player has paid with a request, if no text that was on the screen says that price. */
export function unseenPrice(reply: unknown, texts: string): number | undefined {
  const { clientCost } = reply as { clientCost?: SClientCost_GameDef_S2C };
  return (clientCost?.money ?? []).find(({ code, num }) => {
    const prices = [String(num), NumberFormatUtils.formatNumStyle1(num)];
    const isShown = prices.some((price) => new RegExp(`(?<![\\d.])${price}(?![\\d.万亿])`).test(texts));
    return code === Currency.EPropertyTypeDiamond && !isShown;
  })?.num;
}
