import type { Triple } from '#config/column/columns';
import { CrystalTowerTargetLO } from '#config/table/hangUp';
import { RefreshShopLO, ShopLO } from '#config/table/shops';
import {
  DailyTaskBoxRewardLO,
  SecondAchievementLevelLO,
  SecondAchievementTaskLO,
  TaskLO,
  WeekTaskBoxRewardLO,
} from '#config/table/tasks';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import type { Calls } from '#rules/draw/drawHero';
import { amountsOf } from '#server/game/entities';
import type { Wallet } from './Wallet';

/** Goods that the black market sells for gold. */
interface Pack {
  readonly id: number;
  readonly cost: Triple;
  readonly reward: Triple;
}

/** As much as achievements ask about. */
interface Doer {
  readonly best: number;
  readonly reached: Readonly<Record<string, number>>;
  readonly calls: Calls;
  readonly team: { readonly places: readonly { readonly level: number }[] };
}

/** What somebody gets besides the adventure: for the errands of days and weeks, achievements and crystals. */
export class Errands {
  private day = -1;
  private week = -1;
  private prize = 1;
  private level = 1;
  private points = 0;
  private readonly achieved = new Set<number>();

  /** He does such a share of the errands. */
  constructor(private readonly share: number) {}

  claim(doer: Doer, day: number): Triple[] {
    const found = this.achievements(doer);
    if (this.day < day) {
      this.day = day;
      found.push(...this.rewards(TaskType.Daily, DailyTaskBoxRewardLO.store));
    }
    // The errands of a week are done at its end.
    const week = Math.floor((day + 1) / 7) - 1;
    if (this.week < week) {
      this.week = week;
      found.push(...this.rewards(TaskType.Week, WeekTaskBoxRewardLO.store));
    }
    return found;
  }

  private rewards(
    kind: TaskType,
    boxes: Iterable<{ readonly rewards: Parameters<typeof amountsOf>[0] }>,
  ): Triple[] {
    const tasks = TaskLO.store.getValues().filter(({ type, isInit }) => type === kind && isInit);
    return [tasks, [...boxes]]
      .flatMap((list) => list.slice(0, Math.ceil(list.length * this.share)))
      .flatMap(({ rewards }) => amountsOf(rewards));
  }

  private achievements({ best, reached, calls, team }: Doer): Triple[] {
    const done: Partial<Record<number, number>> = {
      [TaskDeed.HangUpSystemSection]: best,
      [TaskDeed.HighGashaponTimes]: calls.all,
      [TaskDeed.ChampionLayer]: reached.tower ?? 0,
      [TaskDeed.HeroMaxUpGrade]: Math.max(...team.places.map(({ level }) => level)),
    };
    const found: Triple[] = [];
    for (const { code, subType, target, rewards } of SecondAchievementTaskLO.store.getValues()) {
      if (this.achieved.has(code) || (done[subType] ?? 0) < (target?.get(0) ?? 0)) continue;
      this.achieved.add(code);
      found.push(...amountsOf(rewards));
    }
    const isPoint = ([type, code]: Triple) =>
      type === EntityType.EEntityTypeExp && code === Experience.EExpTypeSecondAchievement;
    this.points += found.filter(isPoint).reduce((sum, [, , num]) => sum + num, 0);
    for (;;) {
      const row = SecondAchievementLevelLO.get(this.level);
      if (!row?.exp || this.points < row.exp) return found;
      this.points -= row.exp;
      this.level++;
      found.push(...amountsOf(row.rewards));
    }
  }

  /** What the crystal score buys. */
  claimCrystalPrizes(wallet: Wallet): Triple[] {
    const found: Triple[] = [];
    for (;;) {
      const row = CrystalTowerTargetLO.get(this.prize);
      if (!row || !wallet.pay(amountsOf(row.costs))) return found;
      found.push(...amountsOf(row.reward));
      this.prize = CrystalTowerTargetLO.get(this.prize + 1) ? this.prize + 1 : 1;
    }
  }

  /** The biggest packs that the black market sells to somebody who has come so far: one in each place. */
  packsFor(stage: number): Pack[] {
    const rows = RefreshShopLO.store
      .getValues()
      .filter(({ showUnlock }) => showUnlock && showUnlock <= stage);
    return [...new Map(rows.map(({ grid, id }) => [grid, id])).values()].map((id) => {
      const [[cost], [reward]] = [amountsOf(ShopLO.get(id)?.costs), amountsOf(ShopLO.get(id)?.reward)];
      return { id, cost, reward };
    });
  }
}
