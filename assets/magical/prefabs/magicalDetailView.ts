import { button, column, hugPanel, look, picture, row, skin, text } from '../../component';
import { hugList } from '../../component/itemDetail';
import { DETAIL_INNER, DETAIL_WIDTH, giftGroup, magicalHead } from '../detail';
import { giftRow } from '../giftRow';

const line = (name: string) => giftRow(name, DETAIL_INNER - 32);
const size = [190, 84] as const;

const wearer = skin('heroNode', 'cell_0', {
  size: [76, 76],
  x: DETAIL_INNER / 2 - 40,
  y: 26,
  active: false,
  children: [picture('heroIcon', '', { size: [64, 64] })],
});

const groups = column('groups', { size: [DETAIL_INNER, 0], gap: 10, hugs: true }, [
  giftGroup('basicAttrGroup', '【基础属性】', 'basicAttrList', line('basic')),
  giftGroup('randomAttrGroup', '【随机属性】', 'randomAttrList', line('random')),
  giftGroup('upStarAttrGroup', '【升星属性】', 'upStarAttrList', line('star')),
  giftGroup('transformAttrGroup', '【改造属性】', 'transformAttrList', line('reform'), [
    text('transformLevel', '', { size: [100, 34], x: 200, color: look.quiet }),
  ]),
]);

export default hugPanel('magicalDetailView', { width: DETAIL_WIDTH, title: '神 器', gap: 14 }, [
  magicalHead([wearer]),
  hugList('groupWindow', groups, 760),
  row('btnGroup', { size: [DETAIL_INNER, 92], gap: 20 }, [
    button('wearBtn', '穿 戴', { size }),
    button('goWearBtn', '去佩戴', { size }),
    button('upBtn', '培 养', { kind: 'gold', size }),
    button('selectBtn', '选 择', { kind: 'gold', size }),
  ]),
]);
