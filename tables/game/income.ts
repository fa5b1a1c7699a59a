import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';
import { sumUp, times } from '#rules/growth/costs';
import { LEVELS_PER_SECTION, LEVELS_PER_STAGE, levelOf } from '#rules/growth/stageStrength';
import { TEAM_SIZE } from '#rules/growth/teams';
import { experience, gold, Item, item } from './codes';
import { price, round } from './curves';
import * as gear from './gear';
import * as heroes from './heroes';
import { experienceFor } from './players';
import * as summoner from './summoner';

/** Minutes of growth that the next stage should take: one at first, ten after half an hour of play, then hours. */
const growthFor = (stage: number) => 1 + (2.2 * stage) / (1 + (45 / stage) ** 5);
/** Minutes in which idle earnings reach the reward of a stage. */
const MINUTES_PER_REWARD = 50;

const PLAYER_LEVELS_PER_STAGE = 0.6;

/** Income of horns, feathers, leather, rivets and thread, as a multiple of what growth takes. */
const PLENTY = 1.3;
/** Gold for each level of the team, in units of the price curve. Gear, stars and the black market take it. */
const GOLD_PER_LEVEL = 400;
/** Stages bring less and less honey, as presents and modes bring some, too: a tenth less from stage 100 on. */
const [HONEY_CUT_STAGE, HONEY_CUT] = [100, 0.1];
/** First stage that gives a thing, shortly before its first use. This keeps the first rewards short. */
const firstStage = new Map<number, number>([
  [Item.Horn, 6],
  [Item.Iron, 9],
  [Item.Leather, 9],
  [Item.Rivet, 16],
  [Item.Thread, 16],
]);

/** Income of a thing as a multiple of what growth takes. Players wait for honey and iron. */
function plentyOf(code: number, stage: number): number {
  if (code === Item.Honey) return 1 - HONEY_CUT * Math.min(1, stage / HONEY_CUT_STAGE);
  return code === Item.Iron ? 1 : PLENTY;
}

/** Materials for one more level of a team with its gear and its summoner, with a share of the next section. */
function costsOf(level: number): Triple[] {
  const section = Math.floor(level / LEVELS_PER_SECTION);
  // Heroes reach the last section long before their gear does, which still takes materials then.
  const gearSection = Math.min(Math.floor(level / gear.LEVELS_PER_SECTION) + 1, gear.SECTIONS - 1);
  return [
    item(Item.Honey, TEAM_SIZE * heroes.honeyFor(level)),
    ...times(heroes.sectionCosts(section + 1), TEAM_SIZE / LEVELS_PER_SECTION),
    ...summoner.levelCosts(level + 1),
    ...times(summoner.sectionCosts(section), 1 / LEVELS_PER_SECTION),
    ...times(gear.suitLevelCosts(level), TEAM_SIZE),
    ...times(gear.sectionCosts(gearSection), (TEAM_SIZE * gear.PIECES) / gear.LEVELS_PER_SECTION),
  ];
}

/** Rewards of a stage that make the next one take the planned time, gold first. */
function needOf(stage: number): Triple[] {
  const rewards = 1 + growthFor(stage) / MINUTES_PER_REWARD;
  const level = levelOf(stage);
  const materials = costsOf(level)
    .filter(([type, code]) => type !== EntityType.EEntityTypeMoney && stage >= (firstStage.get(code) ?? 0))
    .map(([type, code, num]): Triple => [type, code, num * plentyOf(code, stage)]);
  const growth = experience(
    (experienceFor(Math.ceil(stage * PLAYER_LEVELS_PER_STAGE)) * PLAYER_LEVELS_PER_STAGE) / LEVELS_PER_STAGE,
  );
  return [...sumUp(materials), gold(GOLD_PER_LEVEL * price(level)), growth]
    .sort(([a], [b]) => a - b)
    .map(([type, code, num]): Triple => [type, code, Math.max(1, round((num * LEVELS_PER_STAGE) / rewards))]);
}

const incomes: Triple[][] = [];

/** Rewards for passing a stage, gold first. No amount is smaller than that of the stage before. */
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

/** A part of what a stage brings of some things, such as half of its honey: `partOfIncome(stage, 2, [Item.Honey])`. */
export const partOfIncome = (stage: number, divisor: number, things: readonly number[]): Triple[] =>
  incomeOf(stage)
    .filter(([, code]) => things.includes(code))
    .map(([type, code, num]) => [type, code, round(num / divisor)]);
