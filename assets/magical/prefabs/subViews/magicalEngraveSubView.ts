import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { MagicalEngraveSubViewAttrItem } from '#module/magical/items/MagicalEngraveSubViewAttrItem';
import { MagicalEngraveSubViewSkillItem } from '#module/magical/items/MagicalEngraveSubViewSkillItem';
import {
  button,
  card,
  group,
  INNER,
  itemCell,
  list,
  look,
  model,
  picture,
  rows,
  skin,
  text,
} from '../../../component';
import { bigItem } from '../../bigItem';
import { PAGE_HEIGHT, STAGE_HEIGHT } from '../../page';

const [ROW_HEIGHT, ROW_GAP] = [62, 8];
const LINES_TOP = STAGE_HEIGHT + 12;
const LINES_HEIGHT = 4 * ROW_HEIGHT + 3 * ROW_GAP;
const ITEMS_TOP = LINES_TOP + LINES_HEIGHT + 14;
const CELL_SIDE = 108;

const line: NodeSpec = skin('line', 'card', {
  size: [INNER, ROW_HEIGHT],
  parts: [use(MagicalEngraveSubViewAttrItem), use(GameButton)],
  children: [
    picture('attrIcon', '', { size: [38, 38], x: 36 - INNER / 2 }),
    text('attrName', '', { size: [250, 38], x: 68 - INNER / 2, align: 'left' }),
    text('attrValue', '', {
      size: [190, 38],
      x: INNER / 2 - 74,
      align: 'right',
      fontSize: 26,
    }),
    picture('checkOff', 'kit/radio_off', { size: [38, 38], x: INNER / 2 - 36 }),
    picture('checkOn', 'kit/radio_on', { size: [38, 38], x: INNER / 2 - 36, active: false }),
    skin('selectImg', 'select', { size: [INNER + 6, ROW_HEIGHT + 6], active: false }),
    model('updateEffect', '', { active: false }),
  ],
});

const item: NodeSpec = {
  name: 'engraving',
  size: [CELL_SIDE + 4, CELL_SIDE + 8],
  parts: [use(MagicalEngraveSubViewSkillItem)],
  children: [itemCell('cell', { side: CELL_SIDE })],
};

export default group('magicalEngraveSubView', { size: [INNER, PAGE_HEIGHT] }, [
  bigItem(),
  rows('randomAttrList', {
    cell: line,
    gap: ROW_GAP,
    justify: 'center',
    size: [INNER, LINES_HEIGHT],
    top: LINES_TOP,
    center: [0, undefined],
  }),
  list('ScrollView', {
    cell: item,
    horizontal: true,
    gap: 12,
    padding: [8, 8, 8, 8],
    size: [INNER + 16, CELL_SIDE + 24],
    top: ITEMS_TOP,
    center: [0, undefined],
  }),
  card(
    'preview',
    { top: ITEMS_TOP + CELL_SIDE + 32, bottom: 104, center: [0, undefined], size: [INNER, 170] },
    [
      text('previewWords', '获取技能&属性预览', {
        size: [INNER - 40, 30],
        top: 12,
        center: [0, undefined],
        fontSize: 20,
        color: look.quiet,
      }),
      text('engraveItemName', '', { size: [INNER - 40, 38], top: 44, center: [0, undefined], fontSize: 28 }),
      text('engraveItemDesc', '', {
        size: [INNER - 48, 76],
        top: 84,
        center: [0, undefined],
        fontSize: 22,
        lineHeight: 30,
      }),
    ],
  ),
  button('engraveBtn', '刻 印', { kind: 'gold', size: [380, 92], bottom: 0, center: [0, undefined] }),
]);
