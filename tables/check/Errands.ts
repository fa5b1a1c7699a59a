import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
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
import type { Wallet } from './Wallet';

/** Goods that the black market sells for gold. */
interface Pack {
  readonly id: number;
  readonly cost: Triple;
  readonly reward: Triple;
}

/** The parts of a player's progress that achievements count. */
interface Progress {
  readonly best: number;
  readonly reached: Readonly<Record<string, number>>;
  readonly calls: Calls;
  readonly team: { readonly places: readonly { readonly level: number }[] };
}

/** A simulated player's rewards for daily and weekly tasks, achievements and crystals. */
export class Errands {
  private day = -1;
  private week = -1;
  private crystalPrize = 1;
  private achievementLevel = 1;
  private achievementPoints = 0;
  private readonly achieved = new Set<number>();

  /** `share`: the part of the daily and weekly tasks that the player does, from 0 to 1. */
  constructor(private readonly share: number) {}

  claim(progress: Progress, day: number): Triple[] {
    const gains = this.achievements(progress);
    if (this.day < day) {
      this.day = day;
      gains.push(...this.rewards(TaskType.Daily, DailyTaskBoxRewardLO.store));
    }
    // Weekly tasks are claimed on the last day of the week.
    const week = Math.floor((day + 1) / 7) - 1;
    if (this.week < week) {
      this.week = week;
      gains.push(...this.rewards(TaskType.Week, WeekTaskBoxRewardLO.store));
    }
    return gains;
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

  private achievements({ best, reached, calls, team }: Progress): Triple[] {
    const done: Partial<Record<number, number>> = {
      [TaskDeed.HangUpSystemSection]: best,
      [TaskDeed.HighGashaponTimes]: calls.all,
      [TaskDeed.ChampionLayer]: reached.tower ?? 0,
      [TaskDeed.HeroMaxUpGrade]: Math.max(...team.places.map(({ level }) => level)),
    };
    const gains: Triple[] = [];
    for (const { code, subType, target, rewards } of SecondAchievementTaskLO.store.getValues()) {
      if (this.achieved.has(code) || (done[subType] ?? 0) < (target?.get(0) ?? 0)) continue;
      this.achieved.add(code);
      gains.push(...amountsOf(rewards));
    }
    const isPoint = ([type, code]: Triple) =>
      type === EntityType.EEntityTypeExp && code === Experience.EExpTypeSecondAchievement;
    this.achievementPoints += gains.filter(isPoint).reduce((sum, [, , num]) => sum + num, 0);
    for (;;) {
      const row = SecondAchievementLevelLO.get(this.achievementLevel);
      if (!row?.exp || this.achievementPoints < row.exp) return gains;
      this.achievementPoints -= row.exp;
      this.achievementLevel++;
      gains.push(...amountsOf(row.rewards));
    }
  }

  /** Buys crystal prizes in their order, as long as the crystal score is high enough. */
  claimCrystalPrizes(wallet: Wallet): Triple[] {
    const gains: Triple[] = [];
    for (;;) {
      const row = CrystalTowerTargetLO.get(this.crystalPrize);
      if (!row || !wallet.pay(amountsOf(row.costs))) return gains;
      gains.push(...amountsOf(row.reward));
      this.crystalPrize = CrystalTowerTargetLO.get(this.crystalPrize + 1) ? this.crystalPrize + 1 : 1;
    }
  }

  /** The biggest pack in each slot of the black market that a player can buy after this stage. */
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
