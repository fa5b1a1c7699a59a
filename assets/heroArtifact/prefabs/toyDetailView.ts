import {
  attrRow,
  button,
  card,
  costButton,
  DETAIL_WIDTH,
  hugPanel,
  INNER_WIDTH,
  itemCell,
  look,
  row,
  text,
} from '../../component';
import { giftGroup, magicalHead, wearer } from '../../magical/detail';

const line = (name: string) => attrRow(name, INNER_WIDTH - 40, 0.5);
const left = { align: 'left', x: 128 - INNER_WIDTH / 2 } as const;

export default hugPanel('toyDetailView', { width: DETAIL_WIDTH, title: '玩 具', gap: 14 }, [
  magicalHead([wearer], 'toy'),
  giftGroup('attrGroup', '【基础属性】', 'attrList', line('attr')),
  giftGroup('ownAttrGroup', '【专属属性】', 'ownAttrList', line('ownAttr'), [
    text('fan', '', { size: [270, 34], x: 275, align: 'right', fontSize: 22, color: look.quiet }),
  ]),
  card('starGroup', { size: [INNER_WIDTH, 128] }, [
    itemCell('costItem', { side: 96, x: 64 - INNER_WIDTH / 2, tappable: true }),
    text('costWords', '同名玩具', { ...left, size: [210, 34], y: 22, fontSize: 22, color: look.quiet }),
    text('costNum', '', { ...left, size: [210, 40], y: -18, fontSize: 30 }),
    button('starBtn', '升 星', { kind: 'gold', size: [190, 84], x: INNER_WIDTH / 2 - 111 }),
  ]),
  row('btnGroup', { size: [INNER_WIDTH, 84], gap: 20 }, [
    button('wearBtn', '穿 戴', { size: [190, 84] }),
    costButton('buyBtn', '购 买', { kind: 'gold', size: [260, 84] }),
  ]),
]);
