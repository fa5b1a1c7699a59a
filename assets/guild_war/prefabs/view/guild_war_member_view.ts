import { use } from '#engine/prefab/build';
import { GuildWarMemberItem } from '#module/guild_war/items/GuildWarMemberItem';
import { emptyView, fullPanel, guildFlag, INNER, look, skin, text, wideList } from '../../../component';
import { fighter } from '../../fighter';

const left = { align: 'left', x: 180 - INNER / 2 } as const;

export default fullPanel('guild_war_member_view', '联盟成员', [
  skin('stage', 'stage', {
    top: 72,
    center: [0, undefined],
    size: [INNER, 184],
    children: [
      guildFlag('flag', 116, { x: 98 - INNER / 2 }),
      text('guild_name_lb', '', { ...left, size: [400, 46], y: 42, fontSize: 34 }),
      text('guild_server_lb', '', { ...left, size: [400, 34], y: 0, color: look.quiet }),
      text('guild_fightcap_lb', '', { ...left, size: [400, 36], y: -40, fontSize: 26 }),
    ],
  }),
  wideList('member_list', {
    cell: { ...fighter('member', 108, 0), parts: [use(GuildWarMemberItem)] },
    top: 272,
    bottom: 32,
    empty: emptyView('暂无数据', { icon: 'icon/busts-in-silhouette' }),
  }),
]);
