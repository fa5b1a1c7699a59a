import { type NodeSpec, use } from '#engine/prefab/build';
import { GearRefinePart } from '#module/fishing/component/GearRefinePart';
import { GearUpgradePart } from '#module/fishing/component/GearUpgradePart';
import {
  attrLine,
  button,
  card,
  checkBox,
  costButton,
  fill,
  fullPanel,
  group,
  INNER,
  list,
  look,
  picture,
  resourceBar,
  rows,
  share,
  skin,
  tabBar,
  text,
} from '../../component';
import { gearSlot } from '../kit/gearSlot';

const [STAGE_TOP, STAGE_HEIGHT] = [168, 256];
const PAGE_TOP = STAGE_TOP + STAGE_HEIGHT + 16;
const SUMS_WIDTH = 382;
const ROW_WIDTH = INNER - 48;
const HALF_WIDTH = share(2);
const LINE_WIDTH = HALF_WIDTH - 28;
const foot = { bottom: 40, center: [0, undefined] } as const;

/** The piece of tackle, its level, and the sums of its attributes. */
const piece = skin('stage', 'stage', {
  size: [INNER, STAGE_HEIGHT],
  top: STAGE_TOP,
  center: [0, undefined],
  children: [
    gearSlot('equipItem', {
      side: 160,
      x: 122 - INNER / 2,
      y: 4,
      children: [
        // The name stands beside the slot.
        {
          name: 'namePlace',
          x: 108,
          y: 72,
          children: [text('equipName', '', { size: [226, 44], align: 'left', fontSize: 32 })],
        },
      ],
    }),
    text('equipLevel', '', {
      size: [140, 34],
      x: INNER / 2 - 16,
      y: 76,
      align: 'right',
      color: look.quiet,
    }),
    // The list scrolls, as a piece may have more attributes than fit.
    list('listBaseAttr', {
      cell: attrLine('sum', SUMS_WIDTH, false),
      empty: { name: 'none' },
      gap: 4,
      size: [SUMS_WIDTH, 154],
      x: INNER / 2 - 12 - SUMS_WIDTH / 2,
      y: -30,
    }),
  ],
});

const heading = (name: string, words: string, x: number) =>
  text(name, words, { size: [150, 30], x, top: 20, fontSize: 20, color: look.quiet });

const upgrade = group('node_upgrade_panel', { ...fill([PAGE_TOP, 0, 0, 0]), parts: [use(GearUpgradePart)] }, [
  card('stepCard', { size: [INNER, 230], top: 0, center: [0, undefined] }, [
    heading('nowWords', '当前等级', 24),
    heading('nextWords', '下一等级', ROW_WIDTH / 2 - 64),
    rows('attrList', {
      cell: attrLine('step', ROW_WIDTH),
      gap: 12,
      size: [ROW_WIDTH, 158],
      top: 58,
      center: [0, undefined],
    }),
  ]),
  card('taskCard', { size: [INNER, 200], top: 246, center: [0, undefined] }, [
    text('taskWords', '突破任务', { size: [ROW_WIDTH, 38], top: 20, center: [0, undefined], fontSize: 26 }),
    text('lb_empty', '', { size: [ROW_WIDTH, 84], y: -24, fontSize: 22, lineHeight: 32, color: look.quiet }),
    text('lb_task_desc', '', { size: [ROW_WIDTH, 84], y: -24, lineHeight: 34 }),
  ]),
  costButton('btn_up', '强 化', { kind: 'gold', size: [400, 104], ...foot }),
  button('btn_done', '突 破@fishing', {
    kind: 'gold',
    size: [400, 104],
    ...foot,
    children: [picture('redDot', 'kit/dot', { x: 188, y: 42, active: false })],
  }),
  text('lb_task_not_done', '完成任务后突破', {
    size: [ROW_WIDTH, 104],
    fontSize: 28,
    color: look.quiet,
    ...foot,
  }),
]);

/** A card with attributes from refining: the current ones, or the latest ones. */
const refined = (side: 'left' | 'right', title: string, rowsName: string, none: NodeSpec) =>
  card(`${side}Card`, { size: [HALF_WIDTH, 330], top: 0, [side]: 32 }, [
    text(`${side}Words`, title, { size: [LINE_WIDTH, 34], top: 16, center: [0, undefined] }),
    rows(rowsName, {
      cell: attrLine('refined', LINE_WIDTH, false),
      gap: 8,
      size: [LINE_WIDTH, 260],
      top: 62,
      center: [0, undefined],
    }),
    none,
  ]);
const none = (name: string, words: string) =>
  text(name, words, { size: [LINE_WIDTH, 96], y: -10, fontSize: 22, lineHeight: 32, color: look.quiet });

const refresh = group(
  'node_refresh_panel',
  { ...fill([PAGE_TOP, 0, 0, 0]), parts: [use(GearRefinePart)], active: false },
  [
    refined('left', '当前洗练属性', 'currentAttrList', none('lb_current_empty', '洗练后渔具可获得新属性')),
    refined('right', '最新洗练属性', 'newAttrList', none('lb_new_empty', '暂无新属性')),
    picture('arrow', 'kit/arrow_next', { size: [44, 36], top: 147, center: [0, undefined] }),
    checkBox('toggle_cost', '消耗钻石', { size: [210, 80], top: 340, left: 236 }),
    costButton('btn_refresh_attr', '洗 练', { size: [HALF_WIDTH, 104], bottom: 40, left: 32 }),
    costButton('btn_save_attr', '替 换', { kind: 'gold', size: [HALF_WIDTH, 104], bottom: 40, right: 32 }),
  ],
);

export default fullPanel('fishingEquipUpgradeView', '渔具信息', [
  tabBar('tabbar', 2, { top: 72 }),
  piece,
  upgrade,
  refresh,
  resourceBar('resourceBar', {
    size: [INNER, 52],
    bottom: 158,
    center: [0, undefined],
    justify: 'center',
  }),
]);
