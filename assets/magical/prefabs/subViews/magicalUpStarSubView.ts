import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { use } from '#engine/prefab/build';
import {
  attrLine,
  button,
  card,
  column,
  fill,
  group,
  INNER,
  look,
  picture,
  pressable,
  rows,
  skillIcon,
  skin,
  text,
} from '../../../component';
import { bigItem } from '../../bigItem';
import { giftRow } from '../../giftRow';
import { PAGE_HEIGHT, STAGE_HEIGHT } from '../../page';
import { starLine } from '../../starLine';

const LINES_TOP = STAGE_HEIGHT + 12;
const CARDS_TOP = LINES_TOP + 134;
const WIDTH = INNER - 24;

const skillAt = (side: 'left' | 'right', x: number) => [
  skillIcon(`${side}Skill`, { size: [76, 76], x, y: -22, active: false }),
  text(`${side}SkillLevel`, '', { size: [90, 34], x: x + 94, y: 2, active: false }),
];

const material = group('notMaxStarGroup', { bottom: 100, center: [0, undefined], size: [INNER, 104] }, [
  group('selectMaigcalItem', { size: [104, 104], x: -66, parts: pressable() }, [
    skin('materialPlace', 'cell_0', { size: [100, 100] }),
    picture('addMagicalIcon', '', { size: [68, 68], active: false }),
    picture('addImg', 'kit/plus', { size: [44, 44] }),
  ]),
  text('costNum', '', { size: [150, 44], x: 72, fontSize: 32 }),
]);

export default group('magicalUpStarSubView', { size: [INNER, PAGE_HEIGHT] }, [
  bigItem(),
  group('lines', { top: LINES_TOP, center: [0, undefined], size: [INNER, 122] }, [1, 2, 3, 4].map(starLine)),
  column('cards', { top: CARDS_TOP, center: [0, undefined], size: [INNER, 370], gap: 12 }, [
    card('upStarAttrGroup', { size: [INNER, 186] }, [
      text('upStarWords', '升星属性', {
        size: [300, 32],
        top: 10,
        center: [0, undefined],
        color: look.quiet,
      }),
      rows('upStarAttrList', {
        cell: attrLine('attr', WIDTH),
        size: [WIDTH, 130],
        gap: 2,
        top: 46,
        center: [0, undefined],
      }),
    ]),
    card('randomAttrGroup', { size: [INNER, 168] }, [
      text('randomWords', '随机属性', { size: [300, 32], top: 8, center: [0, undefined], color: look.quiet }),
      rows('randomLine', {
        cell: attrLine('trait', WIDTH),
        size: [WIDTH, 44],
        top: 66,
        center: [0, undefined],
      }),
      ...skillAt('left', -190),
      picture('skillArrow', 'kit/arrow_next', { size: [48, 38], y: 2, active: false }),
      ...skillAt('right', 110),
      text('rightMaxStarImg', '已满星', {
        size: [120, 32],
        top: 8,
        right: 16,
        color: look.gain,
        active: false,
      }),
    ]),
  ]),
  material,
  button('upStarBtn', '升 星', { kind: 'gold', size: [380, 92], bottom: 0, center: [0, undefined] }),
  group('closeTipsNode', { ...fill(-1000), active: false }),
  skin('infoTips', 'panel', {
    size: [520, 130],
    top: LINES_TOP + 126,
    center: [0, undefined],
    active: false,
    parts: [use(BlockInputEvents)],
    children: [rows('randomAttrList', { cell: giftRow('gift', 460), size: [460, 90], justify: 'center' })],
  }),
]);
