import { type NodeSpec, use } from '#engine/prefab/build';
import { GuildLogItem } from '#module/guild/items/GuildLogItem';
import { emptyView, fullPanel, INNER, skin, text, wideList } from '../../../component';

const line: NodeSpec = {
  name: 'entry',
  size: [INNER, 52],
  parts: [use(GuildLogItem)],
  children: [
    skin('bg_img', 'card', { size: [INNER, 48] }),
    text('content_lb', '', { left: 24, size: [INNER - 48, 40], align: 'left' }),
  ],
};

export default fullPanel('guildLogView', '备忘录', [
  wideList('logList', {
    cell: line,
    gap: 4,
    top: 76,
    bottom: 32,
    empty: emptyView('还没有记录', { icon: 'icon/scroll', hint: '成员加入、签到时会记在这里' }),
  }),
]);
