import type { SecondAchievementTask_Task_S2C } from '#proxy/proto/TaskProto';
import { List } from '#runtime/List';

/** The level that all achievements together have reached. */
export class SecondAchievementInfoVO {
  level = 0;
  /** The levels whose reward is claimed, in that order. */
  levelTargeted = new List<number>();
  /** Points within the level. */
  exp = 0;

  constructor(private readonly onUpdate: () => void) {}

  /** Nothing changes nothing. */
  update(record: SecondAchievementTask_Task_S2C | undefined): void {
    if (!record) return;
    this.level = Number(record.level ?? 0);
    this.exp = Number(record.exp ?? 0);
    this.levelTargeted = List.from([...(record.levelTargeted ?? [])].map(Number));
    this.onUpdate();
  }
}
