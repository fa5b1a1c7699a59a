import { use } from '#engine/prefab/build';
import { GuildWarRouteInfoItem } from '#module/guild_war/items/GuildWarRouteInfoItem';
import {
  choices,
  emptyView,
  fullPanel,
  heroLine,
  INNER,
  iconButton,
  picture,
  row,
  text,
  wideList,
} from '../../../component';
import { fighter } from '../../fighter';

const HEIGHT = 124;

const member = fighter('member', HEIGHT, 36, [
  heroLine('heroes', { x: 322 - INNER / 2, y: -24, scale: 56 / 96 }),
  iconButton('change_route_btn', 'kit/round', {
    x: INNER / 2 - 50,
    pictureSize: [60, 63],
    children: [text('dots', '···', { size: [50, 40], y: 4, fontSize: 32 })],
  }),
]);

export default fullPanel('guild_war_route_info_view', '', [
  row('team', { top: 76, center: [0, undefined], size: [300, 48], gap: 16 }, [
    picture('people', 'icon/busts-in-silhouette', { size: [44, 44] }),
    text('team_num_lb', '', { fontSize: 32 }),
  ]),
  wideList('team_list', {
    cell: { ...member, parts: [use(GuildWarRouteInfoItem)] },
    top: 140,
    bottom: 32,
    empty: emptyView('暂无数据', { icon: 'icon/busts-in-silhouette' }),
  }),
  ...choices('operateGp', 'maskPanel', { x: INNER / 2 - 134 }),
]);
