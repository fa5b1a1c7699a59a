import {
  attrRow,
  button,
  card,
  costButton,
  fill,
  group,
  INNER,
  iconButton,
  itemCell,
  picture,
  resourceBar,
  rows,
  skillIcon,
  smallEntrance,
  text,
  valueBar,
} from '../../../component';
import { skillAwakeIcon } from '../../skillAwakeIcon';
import { starAttrRow } from '../../starAttrRow';

const HEIGHT = 492;
/** Place of the awakening's entrance, on the stage above the page. */
const stageCorner = { x: INNER / 2 - 54, y: HEIGHT / 2 + 466 };

const starMode = group('star_node', fill(), [
  group('forms', { top: 0, center: [0, undefined], size: [INNER, 124] }, [
    group('oldForm', { x: -120 }, [itemCell('oldHeroItem', { side: 116 })]),
    picture('starDiffArrow', 'kit/arrow_next', { size: [60, 48] }),
    itemCell('newHeroItem', { side: 116, x: 120 }),
    text('maxStarTxt', '英雄已满星', { size: [280, 44], x: 200, fontSize: 28, active: false }),
  ]),
  card('starAttrs', { top: 134, center: [0, undefined], size: [INNER, 144] }, [
    rows('attrList', { ...fill(4), cell: starAttrRow('attr'), gap: 3, justify: 'center' }),
  ]),
  group('price', { top: 290, center: [0, undefined], size: [INNER, 88] }, [
    itemCell('costItem', { side: 84, x: -210, tappable: true }),
    text('costItemName', '', { size: [360, 34], x: -156, y: 24, align: 'left' }),
    valueBar('costItemBar', { size: [340, 32], x: 14, y: -18, kind: 'gold' }),
    iconButton('addBtn', 'kit/plus', { x: 226, y: -18, pictureSize: [48, 48] }),
  ]),
  costButton('upStarBtn', '升 星', {
    things: 2,
    kind: 'gold',
    size: [400, 100],
    bottom: 0,
    fontSize: 34,
    center: [0, undefined],
  }),
  group('fullStar', { bottom: 0, center: [0, undefined], size: [INNER, 200], active: false }, [
    itemCell('fullStarCostItem', { side: 96, x: -200, y: 40 }),
    text('fullStarItemName', '', { size: [224, 36], x: -136, y: 58, align: 'left' }),
    text('fullStarItemNum', '', {
      size: [300, 40],
      x: -136,
      y: 20,
      align: 'left',
      fontSize: 30,
    }),
    button('btnEx', '转 换', { kind: 'gold', size: [200, 84], x: 196, y: 40 }),
  ]),
]);

const awakeMode = group('awake_node', { ...fill(), active: false }, [
  group('skills', { top: 0, center: [0, undefined], size: [INNER, 156] }, [
    skillIcon('skillItem', { x: -120 }),
    picture('skillArrow', 'kit/arrow_next', { size: [60, 48], y: 24 }),
    skillAwakeIcon('heroSkillAwakeItem', { x: 120 }),
  ]),
  card('awakeAttrs', { top: 158, center: [0, undefined], size: [INNER, 120] }, [
    rows('heroAttrs_Node', {
      cell: attrRow('attr', 262),
      grid: true,
      gap: [36, 0],
      justify: 'start',
      size: [560, 96],
      center: [0, 0],
    }),
  ]),
  resourceBar('resourceBar', { top: 322, center: [0, undefined], size: [INNER, 52], justify: 'center' }),
  costButton('ColorCostBtn_awake', '觉醒', {
    things: 2,
    kind: 'gold',
    size: [400, 100],
    bottom: 0,
    fontSize: 34,
    center: [0, undefined],
  }),
]);

export default group('heroUpStarSubView', { size: [INNER, HEIGHT] }, [
  starMode,
  awakeMode,
  smallEntrance('heroAwakeBtn', '技能觉醒', '', { ...stageCorner, active: false }),
]);
