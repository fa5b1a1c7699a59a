import { LangCodeLO, LangConfigLO, LangPrefabLO } from './table/languages';

/** The tables of a language file, in its order. */
export const languageTables = [LangCodeLO, LangConfigLO, LangPrefabLO];
