import { type NodeSpec, use } from '#engine/prefab/build';
import { CanyonTalentItem } from '#module/canyon/items/CanyonTalentItem';
import { button, caption, costButton, INNER, look, panel, rows, share, skin, text } from '../../component';
import { talentCell } from '../talent';

const size = [share(3), 344] as const;
const [width] = size;
const line = { size: [width - 20, 32], fontSize: 22 } as const;

const offer: NodeSpec = {
  name: 'offer',
  size,
  parts: [use(CanyonTalentItem)],
  children: [
    skin('talentBack', 'card_sunk', { size }),
    text('talentName', '', { y: 134, size: [width - 20, 42], fontSize: 28 }),
    talentCell('talent', 104, { y: 56 }),
    text('known', '', { y: -26, color: look.quiet, ...line }),
    text('learned', '', { y: -58, color: look.gain, ...line }),
    button('btn_choose', '选 择', { kind: 'gold', y: -120, size: [width - 34, 76], fontSize: 26 }),
    skin('newTag', 'tag_6', {
      x: 14 - width / 2,
      y: 170,
      size: [52, 38],
      children: [caption('newWords', '新', { size: [44, 32], fontSize: 22 })],
    }),
  ],
};

export default panel('canyonTalentView', { title: '选一个天赋', size: [672, 560] }, [
  rows('offers', {
    cell: offer,
    horizontal: true,
    gap: 12,
    justify: 'center',
    top: 74,
    center: [0, undefined],
    size: [INNER, size[1]],
  }),
  costButton('btn_others', '换一批', { bottom: 32, center: [0, undefined], size: [240, 92] }),
]);
