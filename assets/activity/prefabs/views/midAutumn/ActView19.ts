import { use } from '#engine/prefab/build';
import { ActView19Component } from '#module/snow/items/ActView19Component';
import {
  caption,
  closeButton,
  costButton,
  helpButton,
  INNER,
  look,
  panel,
  picture,
  ribbon,
  skin,
  text,
  wideList,
} from '../../../../component';

const ROW_HEIGHT = 160;
const edge = -INNER / 2;

const tier = skin('harvestTier', 'card', {
  size: [INNER, ROW_HEIGHT],
  parts: [use(ActView19Component)],
  children: [
    skin('img_bg', 'card', { size: [INNER, ROW_HEIGHT] }),
    skin('img_frame', 'cell_0', { size: [108, 108], x: edge + 72 }),
    picture('img_icon', '', { size: [76, 76], x: edge + 72 }),
    caption('lb_name', '', {
      align: 'left',
      size: [152, 40],
      x: edge + 142,
      y: 32,
      fontSize: 26,
      outline: 3,
    }),
    text('lb_cd', '', {
      align: 'left',
      size: [116, 36],
      x: edge + 306,
      y: 32,
      fontSize: 26,
      color: look.gain,
    }),
    text('lb_desc', '', {
      align: 'left',
      size: [280, 32],
      x: edge + 142,
      y: -14,
      fontSize: 20,
      color: look.quiet,
    }),
    text('lb_amount', '', { align: 'left', size: [280, 30], x: edge + 142, y: -50, fontSize: 22 }),
    costButton('btn_buy', '', { kind: 'gold', size: [168, 84], x: INNER / 2 - 98, fontSize: 26 }),
  ],
});

export default panel('ActView19', { size: [672, 940], close: false }, [
  skin('efficiencyCard', 'card_gold', {
    size: [INNER, 112],
    top: 72,
    center: [0, undefined],
    children: [
      picture('efficiencyIcon', 'icon/hourglass-done', { size: [64, 64], x: edge + 58 }),
      text('lb_efficiency', '', { size: [470, 44], x: 30, fontSize: 30 }),
    ],
  }),
  wideList('list', { cell: tier, top: 200, bottom: 28 }),
  ribbon('', undefined, 'lb_title'),
  helpButton(),
  closeButton(),
]);
