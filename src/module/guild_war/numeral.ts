import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { i18n } from '#runtime/i18n';

/** Chinese numerals stand in Chinese texts only; elsewhere the same characters mean weekdays. */
export const numeral = (n: number): string =>
  i18n('一') === '一' ? NumberFormatUtils.formatToCNNum(n) : String(n);
