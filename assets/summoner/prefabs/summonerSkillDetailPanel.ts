import { attrRow, column, costButton, hugPanel, look, picture, row, rows, skin, text } from '../../component';

export default hugPanel('summonerSkillDetailPanel', { width: 560, title: '招 式' }, [
  row('head', { size: [480, 130], gap: 20 }, [
    skin('skillFrame', 'cell_6', {
      size: [120, 120],
      children: [picture('skillIcon', '', { size: [76, 76] })],
    }),
    column('names', { size: [320, 84], gap: 4 }, [
      text('skillName', '', { size: [320, 44], fontSize: 32, align: 'left' }),
      text('skillType', '', { size: [320, 34], color: look.quiet, align: 'left' }),
    ]),
  ]),
  text('skillDesc', '', { size: [480, 130], lineHeight: 34, valign: 'top', align: 'left' }),
  column('AttrGroup', { size: [480, 0], gap: 4, hugs: true }, [
    text('attrTitle', '【基础属性】', { size: [480, 36], align: 'left' }),
    rows('attrList', { cell: attrRow('attr', 460), size: [480, 0], hugs: true }),
  ]),
  column('btnGroup', { size: [480, 0], hugs: true }, [
    costButton('activeBtn', '学 习', { kind: 'gold', size: [300, 92] }),
  ]),
]);
