import type { Triple } from '#config/column/columns';
import { experience, Item, item } from './codes';
import { round } from './curves';
import * as gear from './gear';
import * as heroes from './heroes';
import { experienceFor } from './players';
import * as summoner from './summoner';

/** Enemies rise by so many levels with each stage, and end near the heroes' top. */
const LEVELS_PER_STAGE = 0.65;
export const levelOf = (stage: number): number =>
  Math.min(heroes.TOP_LEVEL, Math.round(1 + LEVELS_PER_STAGE * (stage - 1)));

/** Minutes that the growth for the next stage shall take: some at first, hours at the end. */
const paceOf = (stage: number) => 2 + stage ** 2 / 450;
/** A stage gives its reward once, and a tenth of it in each minute that its heroes fight on. */
const MINUTES_PER_REWARD = 10;

const TEAM = 5;
const PLAYER_LEVELS_PER_STAGE = 0.6;

/** What a team with its gear and its summoner pays for one more level, with a share of the next section. */
function costsOf(level: number): Triple[] {
  const section = Math.floor(level / heroes.LEVELS_PER_SECTION);
  const gearSection = Math.floor(level / gear.LEVELS_PER_SECTION);
  const times = (factor: number, costs: readonly Triple[]) =>
    costs.map(([type, code, num]): Triple => [type, code, num * factor]);
  return [
    item(Item.Honey, TEAM * heroes.honeyFor(level)),
    ...times(TEAM / heroes.LEVELS_PER_SECTION, heroes.sectionCosts(section + 1)),
    ...summoner.levelCosts(level + 1),
    ...times(1 / heroes.LEVELS_PER_SECTION, summoner.sectionCosts(section)),
    ...times(TEAM * gear.PIECES, gear.levelCosts(level)),
    ...times((TEAM * gear.PIECES) / gear.LEVELS_PER_SECTION, gear.sectionCosts(gearSection + 1)),
  ];
}

/** What a stage has to give so that the next takes as long as it should, the coins first. */
function needOf(stage: number): Triple[] {
  const rewards = 1 + paceOf(stage) / MINUTES_PER_REWARD;
  const sums = new Map<string, Triple>();
  for (const cost of costsOf(levelOf(stage))) {
    const key = `${cost[0]}_${cost[1]}`;
    sums.set(key, [cost[0], cost[1], cost[2] + (sums.get(key)?.[2] ?? 0)]);
  }
  const growth = experience(
    (experienceFor(Math.ceil(stage * PLAYER_LEVELS_PER_STAGE)) * PLAYER_LEVELS_PER_STAGE) / LEVELS_PER_STAGE,
  );
  return [...sums.values(), growth]
    .sort(([a], [b]) => a - b)
    .map(([type, code, num]): Triple => [type, code, Math.max(1, round((num * LEVELS_PER_STAGE) / rewards))]);
}

const incomes: Triple[][] = [];

/** What passing a stage gives, the coins first: of nothing less than the stage before. */
export function incomeOf(stage: number): Triple[] {
  while (incomes.length < stage) {
    const before = new Map(incomes.at(-1)?.map(([type, code, num]) => [`${type}_${code}`, num]));
    const need = needOf(incomes.length + 1);
    incomes.push(
      need.map(([type, code, num]) => [type, code, Math.max(num, before.get(`${type}_${code}`) ?? 0)]),
    );
  }
  return incomes[stage - 1];
}
