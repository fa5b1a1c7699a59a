import { string } from '../column/columns';
import { keyedTable } from '../keyedTable';

/** Texts of the program. */
export class LangCodeLO extends keyedTable({ source: string, translation: string }) {}

/** Texts of the data tables. */
export class LangConfigLO extends keyedTable({ source: string, translation: string }) {}

/** Texts of the screens. */
export class LangPrefabLO extends keyedTable({ source: string, translation: string }) {}
