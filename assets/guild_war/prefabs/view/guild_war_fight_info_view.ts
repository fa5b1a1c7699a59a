import { type NodeSpec, use } from '#engine/prefab/build';
import { GuildWarFightInfoItem } from '#module/guild_war/items/GuildWarFightInfoItem';
import { MatchSide } from '#module/guild_war/items/MatchSide';
import {
  button,
  fullPanel,
  group,
  guildFlag,
  INNER,
  look,
  picture,
  skin,
  tabBar,
  text,
  wideList,
} from '../../../component';
import { mvpPopup } from '../../mvps';

const HEIGHT = 208;
/** Distance from a row's centre to the flags, and to the MVP buttons beside them. */
const [FLAG_X, MVP_X] = [212, 112];

const side = (name: string, direction: 1 | -1): NodeSpec => {
  const words = { size: [168, 30], fontSize: 20 } as const;
  return group(name, { x: direction * FLAG_X, size: [184, HEIGHT], parts: [use(MatchSide)] }, [
    guildFlag('flag', 80, { y: 48 }),
    text('guild_name', '', { ...words, size: [168, 48], y: -26, fontSize: 24 }),
    text('fightcap', '', { ...words, y: -61, color: look.quiet }),
    text('add_score', '', { ...words, y: -85, outline: true }),
    skin('tag_img', 'tag_7', {
      size: [100, 34],
      y: 12,
      children: [text('tag_lb', '', { size: [90, 28], fontSize: 20, outline: true })],
    }),
    picture('res_img', '', { x: -direction * 54, y: 82, angle: direction * -8, scale: 0.85 }),
    button('mvp_btn', 'MVP', {
      x: direction * (MVP_X - FLAG_X),
      y: 12,
      size: [80, 48],
      small: true,
      fontSize: 20,
    }),
  ]);
};

const match = (name: string, place: Partial<NodeSpec> = {}): NodeSpec => ({
  name,
  size: [INNER, HEIGHT],
  ...place,
  parts: [use(GuildWarFightInfoItem)],
  children: [
    skin('itemBg', 'card', { size: [INNER, HEIGHT] }),
    skin('statePill', 'pill', {
      size: [126, 40],
      y: 74,
      children: [text('state_lb', '', { size: [112, 32], fontSize: 22 })],
    }),
    picture('vs_img', 'icon/crossed-swords', { size: [70, 70], y: 4 }),
    text('score_lb', '', { size: [150, 60], y: 18, fontSize: 52 }),
    button('detail_lb', '比赛详情', { y: -56, size: [156, 60], small: true }),
    side('side_l', -1),
    side('side_r', 1),
    picture('wenhao_img', 'icon/red-question-mark', { size: [72, 72], x: FLAG_X, y: 48 }),
  ],
});

const heading = (name: string, y: number) =>
  text(name, '', { y, size: [INNER - 16, 40], align: 'left', anchor: [0.5, 0.5] });

export default fullPanel('guild_war_fight_info_view', '对战列表', [
  heading('round_lb_01', 436),
  match('my_guild_item', { y: 290 }),
  heading('round_lb_02', 146),
  wideList('fight_list', { cell: match('match'), x: 0, y: 396, size: [INNER, 806], anchor: [0.5, 1] }),
  tabBar('round_tab_bar', 7, { bottom: 36, fontSize: 20 }),
  mvpPopup(),
]);
