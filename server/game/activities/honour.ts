import type { Triple } from '#config/column/columns';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';

/** Experience for each level of the honour pass, and from each daily task. Seven tasks a day lead to the last level. */
export const EXP_PER_LEVEL = 100;
export const EXP_PER_TASK = 30;

interface Challenge {
  readonly code: number;
  readonly deed: TaskDeed;
  readonly target: number;
  readonly desc: string;
  readonly rewards: readonly Triple[];
}

const gift = [diamonds(50), item(Item.SummonTicket, 1)];

/** Tasks for the whole season. `tables/game/orders.ts` makes table rows of them. */
export const challenges: readonly Challenge[] = [
  [TaskDeed.HighGashaponTimes, 30, say('招募30位英雄', 'Summon 30 heroes')],
  [TaskDeed.ArenaChallengeTimes, 20, say('挑战竞技场20次', 'Fight 20 times in the arena')],
  [TaskDeed.DailyFortressChallengeNum, 20, say('挑战或扫荡梦境20次', 'Fight or sweep 20 dreams')],
  [TaskDeed.CrystalTowerOpenTowerBox, 60, say('开启60颗水晶', 'Open 60 crystals')],
  [TaskDeed.FinishBranchTask, 40, say('完成40个日常任务', 'Do 40 daily tasks')],
  [TaskDeed.ShopBuyTimes, 15, say('在黑市购物15次', 'Buy 15 things at the Black Market')],
].map(([deed, target, desc], i) => ({
  code: 306001 + i,
  deed: deed as TaskDeed,
  target: target as number,
  desc: desc as string,
  rewards: gift,
}));
