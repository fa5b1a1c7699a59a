import type { NodeSpec } from '#engine/prefab/build';
import { button, emptyView, group, ladder, wideList } from '../component';
import { PAGE, taskItem, WIDTH } from './taskItem';

/** Boxes over the tasks that fill them. */
export const scorePage = (name: string): NodeSpec =>
  group(name, { size: PAGE }, [
    ladder('ladder', 5, { top: 0, size: [WIDTH, 164] }),
    wideList('sl_root', {
      cell: taskItem(),
      top: 184,
      bottom: 0,
      empty: emptyView('暂无任务', { icon: 'icon/scroll' }),
    }),
    button('btn_all', '一键领取', { kind: 'gold', size: [300, 84], bottom: 4, center: [0, undefined] }),
  ]);
