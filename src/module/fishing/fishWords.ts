import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { ATTR_TYPE } from '#core/constant/ClientEnum';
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

/** What tank or book add to the player's heroes, as a line writes it. */
export const gainLine = (type: number, value: number): SimpleAttrData => {
  return { type, value, appendTxt: ':', valuePrefix: '+', toFixed: 2, attrType: ATTR_TYPE.Player };
};

export const centimetres = (size: number): string => `${(size / 100).toFixed(2)}cm`;
