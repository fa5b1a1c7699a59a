import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';
import { levelOf } from '#rules/growth/stageStrength';
import { experience, gold, Item, item } from './codes';
import { price, round } from './curves';
import * as gear from './gear';
import * as heroes from './heroes';
import { experienceFor } from './players';
import * as summoner from './summoner';

/** Levels that enemies gain with each stage. */
const LEVELS_PER_STAGE = 0.8;

/** Minutes of growth that the next stage should take: one at first, ten after half an hour of play, then hours. */
const growthFor = (stage: number) => 1 + (2.2 * stage) / (1 + (45 / stage) ** 5);
/** Minutes in which idle earnings reach the reward of a stage. */
const MINUTES_PER_REWARD = 50;

const TEAM = 5;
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
  const section = Math.floor(level / heroes.LEVELS_PER_SECTION);
  // Heroes reach the last section long before their gear does, which still takes materials then.
  const gearSection = Math.min(Math.floor(level / gear.LEVELS_PER_SECTION) + 1, gear.SECTIONS - 1);
  const times = (factor: number, costs: readonly Triple[]) =>
    costs.map(([type, code, num]): Triple => [type, code, num * factor]);
  return [
    item(Item.Honey, TEAM * heroes.honeyFor(level)),
    ...times(TEAM / heroes.LEVELS_PER_SECTION, heroes.sectionCosts(section + 1)),
    ...summoner.levelCosts(level + 1),
    ...times(1 / heroes.LEVELS_PER_SECTION, summoner.sectionCosts(section)),
    ...times(TEAM, gear.suitLevelCosts(level)),
    ...times((TEAM * gear.PIECES) / gear.LEVELS_PER_SECTION, gear.sectionCosts(gearSection)),
  ];
}

/** Rewards of a stage that make the next one take the planned time, gold first. */
function needOf(stage: number): Triple[] {
  const rewards = 1 + growthFor(stage) / MINUTES_PER_REWARD;
  const sums = new Map<string, Triple>();
  const level = levelOf(stage);
  for (const [type, code, num] of costsOf(level)) {
    if (type === EntityType.EEntityTypeMoney || stage < (firstStage.get(code) ?? 0)) continue;
    const key = `${type}_${code}`;
    const need = num * plentyOf(code, stage);
    sums.set(key, [type, code, need + (sums.get(key)?.[2] ?? 0)]);
  }
  const growth = experience(
    (experienceFor(Math.ceil(stage * PLAYER_LEVELS_PER_STAGE)) * PLAYER_LEVELS_PER_STAGE) / LEVELS_PER_STAGE,
  );
  return [...sums.values(), gold(GOLD_PER_LEVEL * price(level)), growth]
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
