import { ConstLO } from './table/ConstLO';
import { ErrorCodeLO } from './table/ErrorCodeLO';

/** The tables of the preload file, in its order. */
export const preloadTables = [ConstLO, ErrorCodeLO];
