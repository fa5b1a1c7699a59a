import { type NodeSpec, use } from '#engine/prefab/build';
import { TaskItem } from '#module/task/items/TaskItem';
import { group, taskRow } from '../component';

/** Beside the bookmarks. */
export const WIDTH = 576;
/** The pages fill the panel, from below its ribbon. */
export const PAGE: readonly [number, number] = [WIDTH + 16, 1024];

export const taskItem = (): NodeSpec =>
  group('taskItem', { size: [WIDTH, 124], parts: [use(TaskItem)] }, [taskRow('row', WIDTH)]);
