import { attrRow, button, column, DETAIL_WIDTH, hugPanel, INNER_WIDTH, text } from '../../../component';
import { giftGroup, magicalHead } from '../../../magical/detail';

const line = (name: string) => attrRow(name, INNER_WIDTH - 48);

export default hugPanel('handBookMagicDetailView', { width: DETAIL_WIDTH, title: '神 器', gap: 14 }, [
  magicalHead(),
  giftGroup('basicAttrGroup', '【基础属性】', 'basicAttrList', line('basic')),
  column('randomAttrGroup', { size: [INNER_WIDTH, 0], hugs: true, gap: 8 }, [
    text('randomTitle', '【随机属性】', { size: [INNER_WIDTH, 34] }),
    text('attrName_random', '', { size: [INNER_WIDTH, 60], fontSize: 22, lineHeight: 28 }),
    button('freeBtn', '随机属性预览', { size: [260, 72], fontSize: 24 }),
  ]),
  giftGroup('upStarAttrGroup', '【升星属性】', 'upStarAttrList', line('star')),
]);
