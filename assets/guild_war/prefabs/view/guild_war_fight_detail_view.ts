import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { GuildWarFightDetailInfoItem } from '#module/guild_war/items/GuildWarFightDetailInfoItem';
import { GuildWarFightDetailResultItem } from '#module/guild_war/items/GuildWarFightDetailResultItem';
import {
  caption,
  emptyView,
  fullPanel,
  guildFlag,
  INNER,
  iconButton,
  look,
  picture,
  playerHead,
  richText,
  share,
  skin,
  tabBar,
  text,
  wideList,
} from '../../../component';

const HEIGHT = 148;
const RESULT_HEIGHT = 196;

function fighter(side: 'l' | 'r', direction: 1 | -1): NodeSpec[] {
  const words = { x: direction * 122, size: [152, 30], fontSize: 20 } as const;
  const x = direction * (INNER / 2 - 54);
  return [
    playerHead(`playerHead_${side}`, { size: [84, 84], x, y: 16 }),
    picture(`res_img_${side}`, '', { x, y: -50, scale: 0.9 }),
    text(`name_lb_${side}`, '', { ...words, size: [152, 46], y: 50, fontSize: 24 }),
    text(`server_lb_${side}`, '', { ...words, y: 15, color: look.quiet }),
    text(`fightcap_lb_${side}`, '', { ...words, y: -14, color: look.quiet }),
  ];
}

const duel: NodeSpec = {
  name: 'duel',
  size: [INNER, HEIGHT],
  parts: [use(GuildWarFightDetailInfoItem)],
  children: [
    skin('itemBg', 'card', { size: [INNER, HEIGHT] }),
    ...fighter('l', -1),
    ...fighter('r', 1),
    iconButton('detail_Btn', 'kit/round_gold', {
      y: 18,
      pictureSize: [66, 70],
      children: [picture('film', 'icon/film-frames', { size: [38, 38], y: 2 })],
    }),
    text('date_lb', '', { size: [340, 30], y: -50, fontSize: 20, color: look.quiet }),
  ],
};

const guild = (side: 'l' | 'r', x: number) => [
  guildFlag(`flag_${side}`, 84, { x, y: 18 }),
  caption(`guild_name_${side}`, '', { size: [150, 32], x, y: -68, fontSize: 22 }),
];

/** The result of the fights on a road. */
const result: NodeSpec = {
  ...skin('result_item', 'speech', {
    size: [INNER, RESULT_HEIGHT],
    y: 258,
    color: '#3a9d92',
    opacity: 0,
    children: [
      ...guild('l', 82 - INNER / 2),
      ...guild('r', INNER / 2 - 82),
      picture('wenhao_img', 'icon/red-question-mark', { size: [72, 72], x: INNER / 2 - 82, y: 18 }),
      caption('result_lb', '', { size: [300, 56], y: 48, fontSize: 42 }),
      richText('desc_lb', '', { y: -28, fontSize: 21, align: 'center', maxWidth: 310 }),
    ],
  }),
};

/** The number of teams that a guild has left: the player's guild on blue, the enemy on red. */
const waiting = (name: string, direction: 1 | -1) =>
  skin(`${name}_card`, 'speech', {
    x: direction * (share(2) / 2 + 6),
    y: -464,
    size: [share(2), 122],
    color: direction < 0 ? '#bfe0f7' : '#f9cdc4',
    children: [text(name, '', { size: [share(2) - 30, 92], fontSize: 26 })],
  });

export default fullPanel('guild_war_fight_detail_view', '比赛详情', [
  tabBar('route_tab_bar', 3, { top: 72 }),
  withParts(result, use(GuildWarFightDetailResultItem)),
  wideList('fight_list', {
    cell: duel,
    x: 0,
    y: 365,
    size: [INNER, 728],
    anchor: [0.5, 1],
    empty: emptyView('暂无数据', { icon: 'icon/crossed-swords' }),
  }),
  waiting('remain_team_lb_l', -1),
  waiting('remain_team_lb_r', 1),
]);
