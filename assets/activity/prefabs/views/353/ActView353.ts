import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView353Card } from '#module/boards/items/ActView353Card';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  backdrop,
  boardPage,
  button,
  caption,
  group,
  itemCell,
  layer,
  picture,
  richText,
  skin,
  tabBar,
  text,
} from '../../../../component';

const CARD = [196, 216] as const;

const card: NodeSpec = {
  name: 'card',
  size: CARD,
  parts: [use(ActView353Card)],
  children: [
    picture('topLight', 'kit/glow_gold', { size: [330, 350], active: false }),
    skin('bg_use', 'card_back_red', { size: CARD }),
    picture('blankNode', '', { size: [92, 92], y: 4 }),
    itemCell('item_base', { side: 112, y: 24 }),
    text('lbText', '', { size: [172, 34], y: -68, color: '#b07a2c' }),
    skin('topRing', 'select', { size: [CARD[0] + 10, CARD[1] + 6], y: 2, active: false }),
  ],
};

const TABS_WIDTH = 608;
const dot = (name: string, x: number) =>
  picture(name, 'kit/dot', { x, y: 76, size: [28, 28], active: false });

export default boardPage('ActView353', { ...backdrop('garden'), name: 'cardBg_use' }, [
  group('head', { size: [656, 168], top: BOARD_HEAD, center: [0, undefined] }, [
    tabBar('deckTabs', 2, { size: [TABS_WIDTH, 80], y: 44 }),
    dot('upStarRed', -16),
    dot('upStarRed1', TABS_WIDTH / 2 - 10),
  ]),
  skin('tipsCard', 'card_dark', {
    size: [656, 82],
    top: BOARD_HEAD + 88,
    center: [0, undefined],
    children: [
      richText('Label_top_tips', '', {
        size: [530, 66],
        x: -48,
        maxWidth: 530,
        fontSize: 21,
        lineHeight: 27,
      }),
      picture('bagIcon', 'icon/red-envelope', { size: [46, 46], x: 274, y: 13 }),
      caption('bagPoints', '', { size: [96, 28], x: 274, y: -22, fontSize: 21 }),
    ],
  }),
  layer('cardLayer', card),
  caption('flipHint', '点击上方牌子进行翻转', { size: [680, 32], y: -482, fontSize: 22 }),
  button('btn_refresh', '重 置', { size: [250, 104], center: [-181, undefined], bottom: BOARD_FOOT }),
  button('flipCardBtn', '一键翻牌', {
    size: [350, 104],
    center: [131, undefined],
    bottom: BOARD_FOOT,
    kind: 'gold',
  }),
]);
