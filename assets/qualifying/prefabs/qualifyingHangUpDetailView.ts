import { type NodeSpec, use } from '#engine/prefab/build';
import { QualifyingHangUpDetailViewItem } from '#module/qualifying/items/QualifyingHangUpDetailViewItem';
import { button, card, closeButton, itemCell, look, panel, picture, rows, text } from '../../component';

const WIDTH = 600;
const CONTENT_WIDTH = WIDTH - 64;

const rate: NodeSpec = {
  name: 'rate',
  size: [250, 64],
  parts: [use(QualifyingHangUpDetailViewItem)],
  children: [
    picture('icon', '', { x: -92, size: [56, 56] }),
    text('tips', '', { x: 34, size: [178, 40], fontSize: 26 }),
  ],
};

/** What the player's league has earned since the last claim, and its rate. */
export default panel('qualifyingHangUpDetailView', { title: '挂机奖励', size: [WIDTH, 616], close: false }, [
  text('rateWords', '累计产出资源', {
    top: 76,
    center: [0, undefined],
    size: [CONTENT_WIDTH, 36],
    fontSize: 24,
  }),
  card('rates', { top: 120, center: [0, undefined], size: [CONTENT_WIDTH, 92] }, [
    rows('rewardRatioList', {
      cell: rate,
      size: [CONTENT_WIDTH - 20, 64],
      gap: 8,
      horizontal: true,
      justify: 'center',
    }),
  ]),
  text('earnedWords', '已累计产出：', {
    top: 236,
    left: 40,
    size: [230, 40],
    fontSize: 26,
    align: 'right',
  }),
  text('hangUpTime', '', {
    top: 236,
    right: 56,
    size: [240, 40],
    fontSize: 30,
    align: 'left',
    color: look.gain,
  }),
  card('earned', { top: 292, center: [0, undefined], size: [CONTENT_WIDTH, 164] }, [
    rows('rewardList', {
      size: [CONTENT_WIDTH - 20, 120],
      gap: 20,
      horizontal: true,
      justify: 'center',
      cell: itemCell('earnedReward', { side: 120, tappable: true }),
    }),
  ]),
  button('getBtn', '领 取', { bottom: 32, center: [0, undefined], kind: 'gold', size: [300, 96] }),
  closeButton('closeBtn'),
]);
