import type { SecondAchievementTask_Task_S2C } from '#proxy/proto/TaskProto';
import { List } from '#runtime/List';

/** The player's achievement level, which rises with the points of all achievements. */
export class SecondAchievementInfoVO {
  level = 0;
  /** Levels whose reward has been claimed, in the order of the claims. */
  levelTargeted = new List<number>();
  /** Points within the level. */
  exp = 0;

  constructor(private readonly onUpdate: () => void) {}

  /** Ignores a missing record. */
  update(record: SecondAchievementTask_Task_S2C | undefined): void {
    if (!record) return;
    this.level = record.level;
    this.exp = record.exp;
    this.levelTargeted = record.levelTargeted;
    this.onUpdate();
  }
}
