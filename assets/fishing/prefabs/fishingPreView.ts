import type { NodeSpec } from '#engine/prefab/build';
import { attrLine, button, group, look, model, panel, picture, rows, skin, text } from '../../component';
import { waterGlass } from '../kit/waterGlass';

const [WIDTH, HALF_WIDTH] = [608, 304];
const lineWidth = 286;

const attrs = (name: string, y: number) =>
  rows(name, {
    cell: attrLine('attr', lineWidth, false),
    grid: true,
    gap: [0, -2],
    justify: 'start',
    y,
    size: [2 * lineWidth, 80],
    anchor: [0.5, 1],
  });

/** A card for a source of attributes: its picture and name, and below them the sums. */
const source = (
  name: string,
  words: string,
  icon: string,
  top: number,
  children: NodeSpec['children'],
): NodeSpec =>
  skin(`${name}Card`, 'card', {
    top,
    center: [0, undefined],
    size: [WIDTH, 226],
    children: [
      picture(`${name}Color`, 'kit/cell_2', { x: 46 - HALF_WIDTH, y: 78, size: [60, 60] }),
      picture(`${name}Icon`, icon, { x: 46 - HALF_WIDTH, y: 78, size: [46, 46] }),
      text(`${name}Words`, words, {
        x: 88 - HALF_WIDTH,
        y: 78,
        size: [300, 40],
        align: 'left',
        fontSize: 28,
      }),
      ...(children ?? []),
    ],
  });

const none = (name: string, words: string) =>
  text(name, words, { y: -20, size: [540, 40], fontSize: 23, color: look.quiet });

/** A small view of the lake with the otter fishing. */
const lake = group('lake', { size: [WIDTH, 318] }, [
  picture('lakeWater', 'scene/pond', { size: [1024, 1280], y: -84 }),
  model('lakeAngler', 'fishing/spine/common_diaoyu_01/common_diaoyu_01', {
    animation: 'dengdai',
    scale: 0.66,
    x: 30,
    y: 62,
  }),
]);

export default panel('fishingPreView', { title: '钓 鱼', size: [672, 1063], at: [0, -8] }, [
  waterGlass('lakeGlass', { top: 70, center: [0, undefined], size: [WIDTH, 318] }, [], lake),
  source('fishingBox', '鱼缸属性', 'thing/fish_bowl', 404, [
    text('lb_box_level', '', { x: HALF_WIDTH - 24, y: 78, align: 'right', fontSize: 26 }),
    attrs('list_base_attr', 44),
    picture('crossline', 'kit/divider', { y: -36, size: [560, 4] }),
    attrs('list_percent_attr', -36),
    none('boxEmpty', '将鱼放入鱼缸将获得属性加成'),
  ]),
  source('handBook', '图鉴属性', 'icon/open-book', 646, [
    attrs('list_handbook', 44),
    none('bookEmpty', '暂未激活任何鱼类图鉴'),
  ]),
  button('btn_gofishing', '去钓鱼', {
    bottom: 40,
    center: [0, undefined],
    kind: 'gold',
    size: [400, 104],
    fontSize: 36,
  }),
]);
