import { type NodeSpec, use } from '#engine/prefab/build';
import { RankRewardDataComponent } from '#module/rank/items/RankRewardDataComponent';
import { itemCell, list, look, picture, rows, skin, text, titleBar, wideList } from '../component';

/** Width of a page's content, beside the bookmarks. */
export const WIDTH = 576;
const HEIGHT = 124;
const OWN_HEIGHT = 132;
const CELL_SIDE = 88;

export const itemList = (name: string, place: object) =>
  list(name, {
    horizontal: true,
    gap: 8,
    cell: itemCell('thing', { side: CELL_SIDE, tappable: true }),
    empty: '',
    ...place,
  });

/** A page of the panel of rankings: its title and its content. */
export function rankPage(
  name: string,
  titleName: string,
  title: string,
  children: NodeSpec['children'],
): NodeSpec {
  return { name, size: [624, 1120], children: [titleBar(titleName, title), ...(children ?? [])] };
}

/** The rewards for a rank or a range of ranks. */
function reward(): NodeSpec {
  return {
    name: 'reward',
    size: [WIDTH, HEIGHT],
    parts: [use(RankRewardDataComponent)],
    children: [
      skin('img_bg', 'card', { size: [WIDTH, HEIGHT] }),
      picture('img_rank', '', { size: [72, 72], x: 70 - WIDTH / 2 }),
      text('lb_rank', '', { size: [120, 44], x: 70 - WIDTH / 2, fontSize: 28 }),
      itemList('rewards', { size: [416, 96], x: 68 }),
    ],
  };
}

/** The rewards by rank, and below them those for the player's current rank. */
export function rewards(top: number): NodeSpec[] {
  const place = { size: [330, 96], x: 100, y: -8 } as const;
  return [
    wideList('content', { cell: reward(), top, bottom: 32 + OWN_HEIGHT + 12 }),
    skin('ownRewards', 'card_gold', {
      size: [WIDTH, OWN_HEIGHT],
      bottom: 32,
      center: [0, undefined],
      children: [
        text('lb_self', '当前排名：', { size: [180, 34], x: -186, y: 24, fontSize: 22, color: look.quiet }),
        text('lb_selfRank', '0', { size: [180, 48], x: -186, y: -16, fontSize: 32 }),
        itemList('gp_selfRewards_01', place),
        rows('gp_selfRewards_02', {
          ...place,
          horizontal: true,
          justify: 'center',
          gap: 8,
          cell: itemCell('thing', { side: CELL_SIDE, tappable: true }),
        }),
      ],
    }),
  ];
}
