import type { Triple } from '#config/column/columns';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { floorOrder, freeOf, levelOrder, paidOf, stageOrder } from '#rules/activities/warOrders';
import { adventureOf } from '../adventure/state';
import type { Extra } from '../commands';
import { type Amount, sums } from '../entities';
import { towerOf } from '../tower/state';
import type { Act } from './Act';
import { goodsOf, type Outcome } from './activity';
import { worthOf } from './passGifts';

/** What a level, a stage or a floor brings: to all, and to those who have opened the other side. */
export interface Step {
  readonly at: number;
  readonly free?: readonly Triple[];
  readonly paid: readonly Triple[];
  readonly isBig?: boolean;
}

/** The gift that opens the other side, and the only order of a run. */
const [OPENING, ORDER] = [1, 1];

/** What every pass tells. */
const told = (act: Act) => ({
  isPurchase: act.bought(OPENING) > 0,
  orderCode: ORDER,
  rechargeLevel: goodsOf(act.code, OPENING),
});

/** What was claimed of it, under the name that its clients know the step by. */
const claimedOf = (act: Act, steps: readonly Step[], name: string) =>
  steps.flatMap(({ at }) => {
    const [isFreeTarget, isBuyTarget] = [freeOf(at), paidOf(at)].map((id) => act.taken(id) > 0);
    return isFreeTarget || isBuyTarget ? [{ [name]: at, isFreeTarget, isBuyTarget }] : [];
  }) as never[];

const opensFor = (yuan: number) => ({ [OPENING]: { yuan, most: 1 } });
/** Clients claim all that is ready at once. */
const claims = () => 0;

interface LevelPass {
  readonly steps: readonly Step[];
  /** What earns experience, and how much of it; with a detail, only where that was so. */
  readonly earns: readonly (readonly [TaskDeed, experience: number, detail?: number])[];
  /** Experience that comes by itself. */
  readonly brings?: (act: Act) => number;
  /** Each level takes as much. */
  readonly perLevel: number;
  readonly yuan: number;
  /** Levels that come with the other side. */
  readonly granted: number;
  /** What a level costs those who have the other side, from so many days on. */
  readonly price: Triple;
  readonly waits: number;
}

interface Bought {
  /** Levels. */
  bought: number;
}

/** A pass whose levels follow from what the player does: `activity({ code, shows, runs, ...levelPass({ … }) })` */
export function levelPass(pass: LevelPass) {
  const { steps, earns, brings, perLevel, yuan, granted, price, waits } = pass;
  const worth = Math.floor(worthOf(steps) / yuan);
  const top = Math.max(...steps.map(({ at }) => at));
  const table = Array.from({ length: top }, (_, i) => [i + 1, perLevel, [price]] as const);
  const rows = steps.map(({ at, free = [], paid, isBig = false }) => [at, free, paid, isBig] as const);
  const standOf = (act: Act<Bought>) => {
    const earned = earns.map(([deed, experience, detail]) => act.done(deed, detail) * experience);
    const all = earned.reduce((sum, experience) => sum + experience, brings?.(act) ?? 0);
    const extra = act.own.bought + (act.bought(OPENING) ? granted : 0);
    return { level: Math.min(top, 1 + Math.floor(all / perLevel) + extra), exp: all % perLevel };
  };
  return {
    rule: levelOrder,
    config: [[ORDER, 0, 0, 0, rows, table, granted, worth, waits]] as const,
    keeps: (): Bought => ({ bought: 0 }),
    tell: (act: Act<Bought>) => ({
      ...told(act),
      ...standOf(act),
      triggerDt: act.start,
      targeted: claimedOf(act, steps, 'level'),
    }),
    claims,
    operate(act: Act<Bought>, args: Extra): Outcome | undefined {
      const num = args.num('num');
      const isOpen = act.bought(OPENING) > 0 && act.day >= waits;
      if (!isOpen || !num || standOf(act).level + num > top) return undefined;
      const costs = sums(Array.from({ length: num }, () => price as Amount));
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

/** The stage that the player fights for. */
function sectionOf(act: Act): number {
  act.watched.add(TaskDeed.HangUpSystemSection);
  return adventureOf(act.player).section;
}

/** The floors that he has cleared. */
function floorsOf(act: Act): number {
  act.watched.add(TaskDeed.ChampionLayer);
  return towerOf(act.player).id - 1;
}

/** A pass along the stages of the adventure. */
export function stagePass(steps: readonly Step[], yuan: number, help: readonly unknown[]) {
  const [last] = steps.slice(-1);
  return {
    rule: stageOrder,
    config: [[ORDER, 0, 0, last.at, 0, worthOf(steps), help]] as const,
    tell: (act: Act) => ({
      ...told(act),
      section: sectionOf(act),
      rewardsConfs: steps.map(({ at, free = [], paid }) => [at, free, paid] as const),
      targeted: claimedOf(act, steps, 'hangUpCode'),
    }),
    claims,
    sells: opensFor(yuan),
  };
}

/** A pass along the floors of the tower, for those who have opened it only. */
export function floorPass(steps: readonly Step[], yuan: number, opensAt: number) {
  const worth = Math.floor(worthOf(steps) / yuan);
  const rows = steps.map(({ at, paid, isBig = false }) => [at, 0, paid, isBig] as const);
  return {
    rule: floorOrder,
    config: [[ORDER, 0, 0, opensAt, rows, worth]] as const,
    tell: (act: Act) => ({
      ...told(act),
      floors: floorsOf(act),
      targeted: claimedOf(act, steps, 'code'),
    }),
    claims,
    sells: opensFor(yuan),
  };
}
