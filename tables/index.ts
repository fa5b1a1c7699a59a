/** The sample game: every row of its data tables, by file. */
import { LangCodeLO, LangConfigLO, LangPrefabLO } from '#config/table/languages';
import { rows } from './format/TableContent';
import { attributeNames } from './game/attributes';
import { preload } from './game/constants';
import { crystals } from './game/crystals';
import { currencies } from './game/currencies';
import { features } from './game/features';
import { gear } from './game/gear';
import { heroes } from './game/heroes';
import { items } from './game/items';
import { players } from './game/players';
import { translations } from './game/say';
import { shops } from './game/shops';
import { skills } from './game/skills';
import { adventure } from './game/stages';
import { story } from './game/story';
import { summoner } from './game/summoner';
import { tasks } from './game/tasks';
import { waysToThings } from './game/ways';
import { interfaceTexts } from './texts/interface';

export const main = [
  ...heroes,
  ...skills,
  ...attributeNames,
  ...items,
  ...currencies,
  ...waysToThings,
  ...crystals,
  ...adventure,
  ...players,
  ...summoner,
  ...features,
  ...gear,
  ...tasks,
  ...shops,
  ...story,
];
export { preload };

/** English. All other modules have said their texts by now. */
const gameTexts = Object.fromEntries(translations);
const textRows = (texts: Readonly<Record<string, string>>) =>
  Object.entries(texts).map(([source, translation]) => ({ source, translation }));

export const english = [
  // Screens look some of the game's texts up as their own.
  rows(LangCodeLO, textRows({ ...gameTexts, ...interfaceTexts })),
  rows(LangConfigLO, textRows({ ...interfaceTexts, ...gameTexts })),
  rows(LangPrefabLO, textRows(interfaceTexts)),
];
