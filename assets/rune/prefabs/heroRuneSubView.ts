import { HeroAttrItemComponent } from '#component/attr/HeroAttrItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { button, card, group, INNER, look, picture, rows, smallEntrance, text } from '../../component';
import { runeSlot } from '../runeSlot';

const HEIGHT = 492;
const SLOT_SIDE = 76;
/** Scale at which the slots, which code places 101 apart, fit into the page. */
const BOARD_SCALE = 0.93;

/** Places of the parts on the stage above the page: left and right of the figure. */
const [LEFT_X, RIGHT_X] = [-246, 200];

/** An attribute with its value below its name, as the card is narrow. */
function attribute(width: number): NodeSpec {
  const left = -width / 2;
  const icon = picture('attrIcon', '', { size: [28, 28], x: left + 14, y: 14 });
  const words = text('attrName', '', {
    size: [width - 36, 30],
    x: left + 36,
    y: 14,
    align: 'left',
    fontSize: 20,
    color: look.quiet,
  });
  const value = text('attrValue', '', {
    size: [width - 36, 32],
    x: left + 36,
    y: -15,
    align: 'left',
    color: look.gain,
  });
  return {
    name: 'attr',
    size: [width, 62],
    parts: [use(HeroAttrItemComponent)],
    children: [icon, words, value],
  };
}

export default group('heroRuneSubView', { size: [INNER, HEIGHT] }, [
  group('runeArea', { scale: BOARD_SCALE, y: 39, size: [INNER, HEIGHT] }, [
    runeSlot('runeNode', SLOT_SIDE / BOARD_SCALE),
  ]),
  group('onStage', { y: 548, size: [INNER, 374] }, [
    card('runeInfo', { x: RIGHT_X, y: 38, size: [188, 272] }, [
      text('runeTitle', '符文属性', { size: [168, 38], top: 12, center: [0, undefined], fontSize: 24 }),
      rows('attrList', {
        cell: attribute(160),
        gap: 2,
        justify: 'center',
        size: [160, 130],
        top: 52,
        center: [0, undefined],
      }),
      text('emptyText', '当前未选中符文', {
        size: [156, 76],
        top: 84,
        center: [0, undefined],
        color: look.quiet,
        fontSize: 22,
        overflow: 'shrink',
      }),
      button('btn_replace', '替 换', {
        size: [164, 68],
        bottom: 10,
        center: [0, undefined],
        fontSize: 26,
      }),
    ]),
    smallEntrance('btn_handbook', '宝典', 'icon/open-book', { x: LEFT_X, y: 26 }),
    smallEntrance('btn_total', '总属性', 'icon/bar-chart', { x: LEFT_X, y: -78 }),
    text('levelTotal', '', {
      size: [190, 40],
      x: 16 - INNER / 2,
      y: -156,
      align: 'left',
      fontSize: 22,
    }),
    button('btn_takeAll', '一键拆卸', {
      kind: 'gold',
      size: [176, 60],
      x: RIGHT_X,
      y: -148,
      fontSize: 22,
      small: true,
    }),
  ]),
]);
