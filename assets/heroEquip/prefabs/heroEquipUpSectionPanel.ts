import {
  button,
  costButton,
  group,
  hugPanel,
  itemCell,
  picture,
  row,
  rows,
  share,
  text,
  upgradeRow,
} from '../../component';

const INNER = 544;
const size = [share(2, INNER), 84] as const;
const cell = { side: 132, tappable: true, named: true } as const;

export default hugPanel('heroEquipUpSectionPanel', { width: 608, title: '装备进阶' }, [
  text('question', '是否进阶此装备', { size: [INNER, 44], fontSize: 28 }),
  group('change', { size: [INNER, 180] }, [
    // The cells stand above the centre, as their names need room below.
    row('pieces', { size: [INNER, 132], y: 24, gap: 44 }, [
      itemCell('curEquip', cell),
      picture('arrow', 'kit/arrow_next', { size: [54, 42] }),
      itemCell('nextEquip', cell),
    ]),
  ]),
  rows('changes', { cell: upgradeRow('attr', INNER), size: [INNER, 0], hugs: true }),
  row('answers', { size: [INNER, 84], gap: 12 }, [
    button('cancelBtn', '取 消', { size }),
    costButton('confirmBtn', '确 定', { kind: 'gold', size, things: 2 }),
  ]),
]);
