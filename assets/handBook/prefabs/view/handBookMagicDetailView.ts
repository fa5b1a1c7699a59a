import { attrRow, button, column, hugPanel, text } from '../../../component';
import { DETAIL_INNER, DETAIL_WIDTH, giftGroup, magicalHead } from '../../../magical/detail';

const line = (name: string) => attrRow(name, DETAIL_INNER - 48);

export default hugPanel('handBookMagicDetailView', { width: DETAIL_WIDTH, title: '神 器', gap: 14 }, [
  magicalHead(),
  giftGroup('basicAttrGroup', '【基础属性】', 'basicAttrList', line('basic')),
  column('randomAttrGroup', { size: [DETAIL_INNER, 0], hugs: true, gap: 8 }, [
    text('randomTitle', '【随机属性】', { size: [DETAIL_INNER, 34] }),
    text('attrName_random', '', { size: [DETAIL_INNER, 60], fontSize: 22, lineHeight: 28 }),
    button('freeBtn', '随机属性预览', { size: [260, 72], fontSize: 24 }),
  ]),
  giftGroup('upStarAttrGroup', '【升星属性】', 'upStarAttrList', line('star')),
]);
