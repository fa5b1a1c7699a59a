import { LayoutType } from '#engine/layout/Layout';
import { costButton } from '../../../../component/costButton';
import { formationSlot } from '../../../../component/formationSlot';
import { hugPanel } from '../../../../component/hugPanel';
import { itemCell } from '../../../../component/itemCell';
import { hugList } from '../../../../component/itemDetail';
import { teamChooser } from '../../../../component/teamChooser';
import { caption, column, iconButton, look, picture, row, rows, skin, text } from '../../../../kit';

const WIDTH = 680;
const INNER = WIDTH - 56;

/** Maximum height of the rewards, two rows, with which the panel fits into the window. Further rows scroll. */
const MAX_REWARDS_HEIGHT = 218;

const rewards = rows('rewardList', {
  size: [INNER - 60, 0],
  grid: true,
  justify: 'center',
  gap: 14,
  padding: [4, 0, 8, 0],
  cell: itemCell('cell', { side: 96, tappable: true }),
});

/** Three in front, two behind. */
const places = [
  { x: -180, y: 120 },
  { x: 0, y: 120 },
  { x: 180, y: 120 },
  { x: -92, y: -98 },
  { x: 92, y: -98 },
];

export default hugPanel(
  'commonStageInfoView',
  {
    width: WIDTH,
    title: '关卡信息',
    titleName: 'title_lb',
    contentName: 'content_node',
    top: 90,
    bottom: 50,
  },
  [
    column('top', { size: [INNER, 0], hugs: true, gap: 8 }, [
      text('lineUp', '阵 容', { size: [INNER, 34], color: look.quiet }),
      skin('field', 'stage', {
        size: [INNER, 460],
        children: places.map((place, i) => formationSlot(`pos${i + 1}`, { ...place, flipX: true })),
      }),
    ]),
    column('bottom', { size: [INNER, 0], hugs: true, gap: 18 }, [
      skin('fightBg', 'pill', {
        size: [230, 46],
        children: [
          picture('fightIcon', 'icon/flexed-biceps', { size: [36, 36], x: -80 }),
          caption('fightNum', '', { size: [150, 36], x: 18, color: look.gold, fontSize: 26 }),
        ],
      }),
      skin('reward_gp', 'card', {
        size: [INNER, 0],
        layout: {
          type: LayoutType.Vertical,
          paddingTop: 8,
          paddingBottom: 10,
          spacingY: 6,
          fitContent: true,
        },
        children: [
          text('rewardTitle', '', { size: [INNER - 40, 34], color: look.quiet }),
          hugList('rewardWindow', rewards, MAX_REWARDS_HEIGHT),
        ],
      }),
      row('bottom_btn_gp', { size: [INNER, 92], gap: 24 }, [
        teamChooser(),
        costButton('challengeBtn', '挑 战', { kind: 'gold', size: [280, 88] }),
      ]),
    ]),
    iconButton('openChalListViewBtn', 'icon/trophy', {
      pictureSize: [56, 56],
      size: [200, 84],
      // Leaves room for the words, so that a tap on them counts, too.
      anchor: [0.5, 2 / 3],
      children: [text('winners', '通关记录', { size: [200, 30], y: -41, fontSize: 22, color: look.quiet })],
    }),
  ],
);
