import { use } from '#engine/prefab/build';
import { TalentRow } from '#module/heroTransform/items/TalentRow';
import { emptyView, fullPanel, INNER, look, rows, skillIcon, skin, text, wideList } from '../../component';

const HEIGHT = 216;

const talentRow = skin('talentRow', 'card', {
  size: [INNER, HEIGHT],
  parts: [use(TalentRow)],
  children: [
    text('talentLevel', '', {
      size: [INNER - 40, 34],
      x: 20 - INNER / 2,
      y: HEIGHT / 2 - 28,
      align: 'left',
      fontSize: 22,
      color: look.quiet,
    }),
    text('chooseLb', '选择其中一个', {
      size: [260, 34],
      x: INNER / 2 - 20,
      y: HEIGHT / 2 - 28,
      align: 'right',
      fontSize: 22,
      color: look.gain,
      active: false,
    }),
    rows('talentList', {
      cell: skillIcon('talent'),
      grid: true,
      gap: 8,
      justify: 'start',
      size: [INNER - 40, 156],
      y: -22,
    }),
  ],
});

export default fullPanel('heroTransformSkillPanel', '变身天赋', [
  wideList('talents', {
    cell: talentRow,
    top: 76,
    bottom: 32,
    empty: emptyView('还没有变身天赋', { icon: 'icon/dizzy' }),
  }),
]);
