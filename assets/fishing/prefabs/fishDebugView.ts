/*
 * Lists fish in a plain grid of named cells.
 */
import { use } from '#engine/prefab/build';
import { FishDebugItemComponent } from '#module/fishing/component/FishDebugItemComponent';
import { fullPanel, wideList } from '../../component';
import { fishCell } from '../kit/fishCell';

/**
 * Names hang up to 47 below their cell, outside of its size, so the gap between lines must exceed
 * that.
 */
export default fullPanel('fishDebugView', '全部鱼类', [
  wideList('list_fish', {
    cell: fishCell('fish', { side: 112, named: true, parts: [use(FishDebugItemComponent)] }),
    gap: [12, 56],
    top: 84,
    bottom: 32,
  }),
]);
