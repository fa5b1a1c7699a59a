import { type NodeSpec, use } from '#engine/prefab/build';
import { QaulifyingRankViewItem } from '#module/qualifying/items/QaulifyingRankViewItem';
import {
  emptyView,
  leagueBadge,
  look,
  picture,
  playerHead,
  rankRow,
  skin,
  text,
  wideList,
} from '../../component';
import { rankPage, WIDTH } from '../../rank/rankPage';

const HEIGHT = 108;
const half = WIDTH / 2;
const place = { size: [64, 64], x: 46 - half } as const;
const head = { size: [80, 80], x: 130 - half } as const;
const left = { x: 184 - half, size: [172, 34], align: 'left' } as const;

const row: NodeSpec = {
  name: 'climber',
  size: [WIDTH, HEIGHT],
  parts: [use(QaulifyingRankViewItem)],
  children: [
    skin('itemBg', 'card', { size: [WIDTH, HEIGHT] }),
    picture('rank_img', '', place),
    text('rankTxt', '', { ...place, size: [76, 44], fontSize: 30 }),
    text('noRankTxt', '未上榜', { ...place, size: [76, 44], fontSize: 22, color: look.quiet }),
    playerHead('playerHead', head),
    picture('player_frame_plus', '', { ...head, size: [92, 92] }),
    text('playerName', '', { ...left, y: 16, fontSize: 22 }),
    text('server_num', '', { ...left, y: -18, fontSize: 20, color: look.quiet }),
    leagueBadge('stageNode', { x: 116, size: [76, 76], plain: true }),
    text('valueTxt', '', { x: 220, size: [120, 56], fontSize: 24 }),
  ],
};

const ownRow = rankRow('selfRank', true, WIDTH);

/** The ladder's page in the panel of rankings. */
export default rankPage('qaulifyingRankView', 'titleLb', '排行榜', [
  wideList('content', {
    cell: row,
    top: 72,
    bottom: 152,
    empty: emptyView('还没有人上榜', { icon: 'icon/trophy' }),
  }),
  { ...ownRow, widget: { bottom: 32, horizontalCenter: 0 } },
  picture('title_img', '', { size: [52, 52], x: -124, y: 548 }),
]);
