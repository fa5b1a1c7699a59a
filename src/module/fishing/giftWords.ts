import { GeneralConfig } from '#core/constant/GeneralConfig';
import { tankGifts } from '#rules/fishing/tank';

/** "生命 +0.05%": why a fish is worth its place in the tank. */
export const giftWords = (fishCode: number): string =>
  Object.entries(tankGifts(fishCode))
    .map(([type, value]) => {
      const attr = Number(type);
      return `${GeneralConfig.getAttrName(attr)} +${GeneralConfig.getAttrValueStr(attr, value)}`;
    })
    .join('  ');
