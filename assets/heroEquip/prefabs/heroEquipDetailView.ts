import { attrRow, bubble, column, group, itemCell, look, rows, text } from '../../component';

const WIDTH = 480;
const INNER = WIDTH - 56;
const left = { align: 'left', x: 140 - INNER / 2 } as const;

const attributes = (name: string) =>
  rows(name, { cell: attrRow('attr', 330), size: [INNER, 0], gap: 0, hugs: true });

export default bubble('heroEquipDetailView', { width: WIDTH, top: 28, bottom: 32, gap: 8 }, [
  group('head', { size: [INNER, 124] }, [
    itemCell('equipItem', { side: 116, x: 60 - INNER / 2 }),
    text('equipName', '', { ...left, size: [INNER - 140, 40], y: 38, fontSize: 30 }),
    text('equipPos', '', { ...left, size: [INNER - 140, 32], y: 0, fontSize: 22, color: look.quiet }),
    text('equipLevel', '', { ...left, size: [INNER - 140, 32], y: -36, fontSize: 22, color: look.quiet }),
  ]),
  text('upLevelWords', '【升级属性】', { size: [INNER, 34] }),
  attributes('upLevelAttrList'),
  column('suitInfo', { size: [INNER, 0], hugs: true, gap: 8 }, [
    group('suitHead', { size: [INNER, 34] }, [
      text('suitWords', '【套装属性】', { size: [200, 34] }),
      text('suitNum', '', { size: [80, 34], x: 132, color: look.quiet }),
    ]),
    attributes('suitAttrList'),
  ]),
]);
