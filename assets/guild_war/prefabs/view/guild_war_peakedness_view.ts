import { type NodeSpec, use } from '#engine/prefab/build';
import { PodiumGuild } from '#module/guild_war/items/PodiumGuild';
import {
  emptyView,
  fullPanel,
  group,
  guildFlag,
  INNER,
  look,
  podium,
  rankRow,
  skin,
  text,
  wideList,
} from '../../../component';

const [STAGE_HEIGHT, GUILD_WIDTH] = [410, 184];

/** A guild on the podium. Its origin is the centre of its step's upper edge. */
const guild = (place: number): NodeSpec =>
  group(`top_${place}_gp`, { size: [GUILD_WIDTH, 0], parts: [use(PodiumGuild)] }, [
    guildFlag('flag', 88, { y: 58 }),
    text('guildName', '', { size: [GUILD_WIDTH, 50], y: -30, fontSize: 24 }),
    text('power', '', { size: [GUILD_WIDTH, 28], y: -66, fontSize: 20, color: look.quiet }),
    text('points', '', { size: [GUILD_WIDTH, 30], y: -95, fontSize: 22 }),
  ]);

export default fullPanel('guild_war_peakedness_view', '巅峰赛区', [
  skin('stage', 'stage', {
    top: 72,
    center: [0, undefined],
    size: [INNER, STAGE_HEIGHT],
    children: [podium([guild(1), guild(2), guild(3)], { bottom: 16, scale: 0.92 })],
  }),
  wideList('rank_list', {
    cell: rankRow('rank'),
    top: 72 + STAGE_HEIGHT + 16,
    bottom: 32,
    empty: emptyView('暂无数据', { icon: 'icon/trophy' }),
  }),
]);
