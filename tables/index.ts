/** The sample game: every row of its data tables, by file. */
import { LangConfigLO } from '#config/table/languages';
import { rows } from './format/TableContent';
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

export const main = [
  ...heroes,
  ...skills,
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
export const english = [
  rows(
    LangConfigLO,
    [...translations].map(([source, translation]) => ({ source, translation })),
  ),
];
