import { ConstLO } from '#config/table/ConstLO';
import { rows } from '../format/TableContent';

/** Rows of the table of constants. Texts are written as they are, everything else as JSON. */
export const constantRows = (constants: Readonly<Record<string, unknown>>) =>
  rows(
    ConstLO,
    Object.entries(constants).map(([key, value]) => ({
      key,
      constValue: typeof value === 'string' ? value : JSON.stringify(value),
    })),
  );
