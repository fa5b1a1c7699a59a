import {
  button,
  column,
  DETAIL_WIDTH,
  hugList,
  hugPanel,
  INNER_WIDTH,
  look,
  row,
  text,
} from '../../component';
import { giftGroup, magicalHead, wearer } from '../detail';
import { giftRow } from '../giftRow';

const line = (name: string) => giftRow(name, INNER_WIDTH - 32);
const size = [190, 84] as const;

const groups = column('groups', { size: [INNER_WIDTH, 0], gap: 10, hugs: true }, [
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
  row('btnGroup', { size: [INNER_WIDTH, 92], gap: 20 }, [
    button('wearBtn', '穿 戴', { size }),
    button('goWearBtn', '去佩戴', { size }),
    button('upBtn', '培 养', { kind: 'gold', size }),
    button('selectBtn', '选 择', { kind: 'gold', size }),
  ]),
]);
