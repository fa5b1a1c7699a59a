import type { Triple } from '#config/column/columns';
import type { HelpRow } from '#config/table/helpRow';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { floorOrder, freeOf, levelOrder, paidOf, stageOrder } from '#rules/activities/warOrders';
import { afterWin, roundsOf } from '#rules/growth/adventure';
import { demand, ErrorCode } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import type { Extra } from '../dev/commands';
import { sums } from '../entities';
import { towerOf } from '../tower/state';
import type { Act } from './Act';
import { goodsOf, type Outcome } from './activity';
import { worthOf } from './passGifts';

/** Rewards of a pass for a level, a stage or a floor: free ones, and those for players who have bought the pass. */
export interface Step {
  /** The level, stage or floor. */
  readonly at: number;
  readonly free?: readonly Triple[];
  readonly paid: readonly Triple[];
  readonly isBig?: boolean;
}

/** Number of the gift for money that unlocks the paid rewards, and code of a run's only pass. */
const [UNLOCK, ORDER] = [1, 1];

/** Data that all kinds of passes have. */
const commonData = (act: Act) => ({
  isPurchase: act.bought(UNLOCK) > 0,
  orderCode: ORDER,
  rechargeLevel: goodsOf(act.code, UNLOCK),
});

/** Claims of each step. Clients know the steps by `name`, which differs between the kinds of passes. */
const claimsOf = (act: Act, steps: readonly Step[], name: string) =>
  steps.flatMap(({ at }) => {
    const [isFreeTarget, isBuyTarget] = [freeOf(at), paidOf(at)].map((id) => act.taken(id) > 0);
    return isFreeTarget || isBuyTarget ? [{ [name]: at, isFreeTarget, isBuyTarget }] : [];
  }) as never[];

const opensFor = (yuan: number) => ({ [UNLOCK]: { yuan, most: 1 } });
/** Clients claim all rewards at once. */
const claims = () => 0;

interface LevelPass {
  readonly steps: readonly Step[];
  /** Deeds that earn experience, and how much. With a detail, only deeds with that detail count. */
  readonly earns: readonly (readonly [TaskDeed, experience: number, detail?: number])[];
  /** Experience that no deed earns. */
  readonly brings?: (act: Act) => number;
  /** Experience for each level. */
  readonly perLevel: number;
  readonly yuan: number;
  /** Levels that come with the purchase. */
  readonly granted: number;
  /** Price of a level, for players who have bought the pass. */
  readonly price: Triple;
  /** Day of the run from which levels are sold. */
  readonly waits: number;
}

interface BoughtLevels {
  /** Number of levels bought. */
  bought: number;
}

/** A pass whose levels need experience, which deeds earn: `activity({ code, shows, runs, ...levelPass({ … }) })` */
export function levelPass(pass: LevelPass) {
  const { steps, earns, brings, perLevel, yuan, granted, price, waits } = pass;
  const worth = Math.floor(worthOf(steps) / yuan);
  const top = Math.max(...steps.map(({ at }) => at));
  const table = Array.from({ length: top }, (_, i) => [i + 1, perLevel, [price]] as const);
  const rows = steps.map(({ at, free = [], paid, isBig = false }) => [at, free, paid, isBig] as const);
  const progressOf = (act: Act<BoughtLevels>) => {
    const earned = earns.map(([deed, experience, detail]) => act.done(deed, detail) * experience);
    const total = earned.reduce((sum, experience) => sum + experience, brings?.(act) ?? 0);
    const extra = act.own.bought + (act.bought(UNLOCK) ? granted : 0);
    return { level: Math.min(top, 1 + Math.floor(total / perLevel) + extra), exp: total % perLevel };
  };
  return {
    rule: levelOrder,
    config: [[ORDER, 0, 0, 0, rows, table, granted, worth, waits]] as const,
    keeps: (): BoughtLevels => ({ bought: 0 }),
    tell: (act: Act<BoughtLevels>) => ({
      ...commonData(act),
      ...progressOf(act),
      triggerDt: act.start,
      targeted: claimsOf(act, steps, 'level'),
    }),
    claims,
    operate(act: Act<BoughtLevels>, args: Extra): Outcome | undefined {
      const num = args.num('num');
      // The next pass may have begun while the player was choosing how many levels to buy.
      demand(act.bought(UNLOCK) > 0 && act.day >= waits, ErrorCode.NotOpen);
      if (!num || progressOf(act).level + num > top) return undefined;
      const costs = sums(Array.from({ length: num }, () => price));
      return {
        costs,
        after: () => {
          act.own.bought += num;
        },
      };
    },
    sells: opensFor(yuan),
  };
}

/** The highest stage that the player has reached. A boss may have sent the team back since. */
function sectionOf(act: Act): number {
  act.watched.add(TaskDeed.HangUpSystemSection);
  const { section, record } = adventureOf(act.player);
  return Math.max(section, afterWin({ stage: record, round: roundsOf(record) }).stage);
}

/** Number of floors that the player has cleared. */
function floorsOf(act: Act): number {
  act.watched.add(TaskDeed.ChampionLayer);
  return towerOf(act.player).id - 1;
}

/** A pass for the stages of the adventure. */
export function stagePass(steps: readonly Step[], yuan: number, help: readonly HelpRow[]) {
  const [last] = steps.slice(-1);
  return {
    rule: stageOrder,
    config: [[ORDER, 0, 0, last.at, 0, worthOf(steps), help]] as const,
    tell: (act: Act) => ({
      ...commonData(act),
      section: sectionOf(act),
      rewardsConfs: steps.map(({ at, free = [], paid }) => [at, free, paid] as const),
      targeted: claimsOf(act, steps, 'hangUpCode'),
    }),
    claims,
    sells: opensFor(yuan),
  };
}

/** A pass for the floors of the tower, without free rewards. */
export function floorPass(steps: readonly Step[], yuan: number, opensAt: number) {
  const worth = Math.floor(worthOf(steps) / yuan);
  const rows = steps.map(({ at, paid, isBig = false }) => [at, 0, paid, isBig] as const);
  return {
    rule: floorOrder,
    config: [[ORDER, 0, 0, opensAt, rows, worth]] as const,
    tell: (act: Act) => ({
      ...commonData(act),
      floors: floorsOf(act),
      targeted: claimsOf(act, steps, 'code'),
    }),
    claims,
    sells: opensFor(yuan),
  };
}
