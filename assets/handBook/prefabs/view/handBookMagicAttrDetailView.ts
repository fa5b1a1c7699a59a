import { type NodeSpec, use } from '#engine/prefab/build';
import { HandBookMagicAttrComp } from '#module/magical/items/HandBookMagicAttrComp';
import { bubble, look, rows, skillIcon, text } from '../../../component';

const WIDTH = 560;
const INNER = WIDTH - 56;

const range: NodeSpec = {
  name: 'range',
  size: [INNER, 42],
  parts: [use(HandBookMagicAttrComp)],
  children: [
    text('attrName', '', {
      size: [170, 34],
      x: 8 - INNER / 2,
      align: 'left',
      color: look.quiet,
    }),
    text('attrValue', '', { size: [130, 34], x: 0, fontSize: 26 }),
    text('attrMax', '', {
      size: [180, 34],
      x: INNER / 2 - 8,
      align: 'right',
      fontSize: 22,
      color: look.gain,
    }),
  ],
};

export default bubble('handBookMagicAttrDetailView', { width: WIDTH, top: 30, bottom: 34, gap: 12 }, [
  text('attrWords', '【随机属性词条预览】', { size: [INNER, 36] }),
  rows('basicAttrList', { cell: range, size: [INNER, 0], gap: 0, hugs: true }),
  text('skillSomeNode', '【随机技能词条预览】', { size: [INNER, 36] }),
  rows('heroSkills', {
    cell: skillIcon('skill', { size: [90, 90] }),
    size: [INNER, 0],
    hugs: true,
    grid: true,
    gap: 8,
    justify: 'center',
  }),
]);
