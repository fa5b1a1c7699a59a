import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { NewcomerCell } from '#module/gasha/view/NewcomerCell';
import { caption, closeHint, cover, fill, look, picture, rays, rows, share } from '../../component';

const CELL_SIZE = [share(3), 236] as const;

/** A new hero, with the name below. */
const newcomer: NodeSpec = {
  name: 'newcomer',
  size: CELL_SIZE,
  parts: [use(NewcomerCell)],
  children: [
    picture('newcomerGlow', 'kit/glow', { size: [250, 250], y: 10, opacity: 170 }),
    { name: 'newcomerModel', y: -66, scale: 0.34, parts: [use(HeroDynamicModel)] },
    caption('newcomerName', '', { size: [CELL_SIZE[0], 36], y: -92, fontSize: 26 }),
  ],
};

/** The new heroes of a tenfold draw, all together. */
export default cover('gashaponResultView', [
  picture('veil', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 199 }),
  rays('rays', { center: [0, 0], size: [1900, 1900], color: '#ffe9a8', opacity: 115 }, -9),
  caption('word', '新英雄', {
    center: [0, 500],
    size: [660, 150],
    fontSize: 96,
    outline: 6,
    color: look.gold,
  }),
  rows('newcomers', {
    center: [0, -40],
    size: [608, 0],
    cell: newcomer,
    gap: 12,
    grid: true,
    justify: 'center',
    hugs: true,
  }),
  closeHint('closeTips'),
]);
