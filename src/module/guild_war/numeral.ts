import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { i18n } from '#runtime/i18n';

/** A Chinese numeral in Chinese texts, else digits: in other languages `i18n` makes weekdays of these characters. */
export const numeral = (n: number): string =>
  i18n('一') === '一' ? NumberFormatUtils.formatToCNNum(n) : String(n);
