import { type NodeSpec, use } from '#engine/prefab/build';
import { TaskItem } from '#module/task/items/TaskItem';
import { group, taskRow } from '../component';

/** Width of a page's content, beside the bookmarks. */
export const WIDTH = 576;
/** Size of the pages, which fill the panel below its ribbon. */
export const PAGE_SIZE: readonly [number, number] = [WIDTH + 16, 1024];

export const taskItem = (): NodeSpec =>
  group('taskItem', { size: [WIDTH, 124], parts: [use(TaskItem)] }, [taskRow('row', WIDTH)]);
