import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { ATTR_TYPE } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { tankGifts } from '#rules/fishing/tank';
import { sumPairs } from '#rules/growth/sumPairs';
import { i18n } from '#runtime/i18n';

const attrWords = (sign: '+' | '-', attrs: Iterable<readonly [attr: number, value: number]>): string =>
  Array.from(
    attrs,
    ([attr, value]) =>
      `${GeneralConfig.getAttrName(attr)} ${sign}${GeneralConfig.getAttrValueStr(attr, value)}`,
  ).join('  ');

/** Attributes that a fish adds while it is in the tank: "生命 +0.05%". */
export const giftWords = (fishCode: number): string =>
  attrWords(
    '+',
    Object.entries(tankGifts(fishCode)).map(([attr, value]) => [Number(attr), value]),
  );

/** Attributes that the heroes lose when these fish leave the tank: "生命 -0.10%". */
export function lossWords(fish: Iterable<Pick<Fish_GameDef_S2C, 'attr'>>): string {
  return attrWords('-', sumPairs([...fish].flatMap(({ attr }) => [...attr])));
}

/** An attribute that the tank or the handbook adds to the player's heroes, as data of an attribute line. */
export const gainLine = (type: number, value: number): SimpleAttrData => {
  return { type, value, appendTxt: ':', valuePrefix: '+', toFixed: 2, attrType: ATTR_TYPE.Player };
};

export const centimetres = (size: number): string => i18n('${0}cm', (size / 100).toFixed(2));
