import type { NodeSpec } from '#engine/prefab/build';
import { button, emptyView, group, ladder, wideList } from '../component';
import { PAGE_SIZE, taskItem, WIDTH } from './taskItem';

/** A page of tasks, and above them the chests for the points that tasks bring. */
export const scorePage = (name: string): NodeSpec =>
  group(name, { size: PAGE_SIZE }, [
    ladder('ladder', 5, { top: 0, size: [WIDTH, 164] }),
    wideList('sl_root', {
      cell: taskItem(),
      top: 184,
      bottom: 0,
      empty: emptyView('暂无任务', { icon: 'icon/scroll' }),
    }),
    button('btn_all', '一键领取', { kind: 'gold', size: [300, 84], bottom: 4, center: [0, undefined] }),
  ]);
