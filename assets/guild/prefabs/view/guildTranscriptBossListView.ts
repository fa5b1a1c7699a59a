import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { GuildTranscriptBossInfoItem } from '#module/guild/items/GuildTranscriptBossInfoItem';
import { button, caption, fullPanel, look, picture, share, skin, text, wideList } from '../../../component';

const [WIDTH, HEIGHT] = [share(3), 276];

const stage: NodeSpec = {
  name: 'stage',
  size: [WIDTH, HEIGHT],
  parts: [use(GuildTranscriptBossInfoItem)],
  children: [
    skin('root_bg_img', 'card', { size: [WIDTH, HEIGHT] }),
    skin('now_img', 'card_gold', { size: [WIDTH, HEIGHT], active: false }),
    picture('floor', 'kit/shadow', { y: -26, size: [120, 32] }),
    { name: 'model', y: -24, parts: [use(RoleSpine, { scale: 0.28 })] },
    skin('levelPlate', 'pill', {
      x: 44 - WIDTH / 2,
      y: HEIGHT / 2 - 30,
      size: [60, 38],
      children: [text('level_lb', '', { size: [48, 32], fontSize: 22, color: look.paper })],
    }),
    skin('death_img', 'tag_6', {
      y: 34,
      size: [130, 40],
      angle: 8,
      children: [caption('deathWords', '已被击倒', { size: [116, 32], fontSize: 22 })],
    }),
    text('boss_name_lb', '', { y: -54, size: [WIDTH - 16, 34], fontSize: 22 }),
    button('rank_btn', '排行', { small: true, y: -98, size: [130, 56] }),
  ],
};

export default fullPanel('guildTranscriptBossListView', '关卡', [
  wideList('boss_list', { cell: stage, top: 76, bottom: 32 }),
]);
