import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { GuildTranscriptRankItem } from '#module/guild/items/GuildTranscriptRankItem';
import {
  backdrop,
  caption,
  closeButton,
  costButton,
  emptyView,
  entrance,
  group,
  helpButton,
  INNER,
  look,
  picture,
  playerHead,
  ribbon,
  screen,
  skin,
  text,
  valueBar,
  wideList,
} from '../../../component';
import { teamChooser } from '../../../component/teamChooser';

const half = INNER / 2;
const ROW_HEIGHT = 84;
const right = { align: 'right' } as const;

const member: NodeSpec = {
  name: 'member',
  size: [INNER, ROW_HEIGHT],
  parts: [use(GuildTranscriptRankItem)],
  children: [
    skin('itemBg', 'card', { size: [INNER, ROW_HEIGHT] }),
    picture('rank_img', '', { x: 42 - half, size: [52, 52] }),
    text('rank_lb', '', { x: 42 - half, size: [60, 40], fontSize: look.type.large }),
    playerHead('player_head', { x: 116 - half, size: [64, 64] }),
    text('name_lb', '', { align: 'left', x: 164 - half, size: [260, 40] }),
    text('damage_lb', '', { ...right, x: half - 22, size: [150, 40] }),
  ],
};

/** Distance from the screen's centre up to the boss's feet. */
const GROUND_Y = 44;

export default screen(
  'guildTranscriptMainView',
  [
    backdrop('autumn'),
    group('boss', { center: [0, 0], size: [0, 0] }, [
      picture('cave', 'thing/guild_cave', { y: GROUND_Y, anchor: [0.5, 0.04], size: [484, 363] }),
      picture('platform', 'kit/platform', { y: GROUND_Y - 4, size: [380, 95] }),
      picture('bossShadow', 'kit/shadow', { y: GROUND_Y, size: [260, 56] }),
      { name: 'model', y: GROUND_Y, scale: 0.727, parts: [use(RoleSpine, { scale: 0.727 })] },
      skin('boss_killed_img', 'tag_6', {
        y: GROUND_Y + 150,
        size: [260, 72],
        angle: 8,
        active: false,
        children: [caption('killedWords', '已被击倒', { size: [230, 50], fontSize: 36 })],
      }),
    ]),
  ],
  [
    skin('rankPanel', 'panel', {
      bottom: 160,
      center: [0, undefined],
      size: [672, 484],
      children: [
        skin('own', 'card_light', {
          top: 22,
          center: [0, undefined],
          size: [INNER, 56],
          children: [
            text('my_rank_lb', '', { align: 'left', x: 18 - half, size: [280, 38] }),
            text('my_damage_lb', '', { ...right, x: half - 18, size: [280, 38] }),
          ],
        }),
        wideList('rank_list', {
          cell: member,
          gap: 10,
          top: 90,
          bottom: 22,
          empty: emptyView('还没有人挑战', { icon: 'icon/crossed-swords', height: 370 }),
        }),
      ],
    }),
    ribbon('试炼BOSS', { top: 22, size: [340, 84] }),
    caption('boss_name_lb', '', {
      top: 122,
      center: [0, undefined],
      size: [480, 46],
      fontSize: 34,
      outline: 4,
    }),
    valueBar('blood_pro', { kind: 'red', short: true, top: 174, center: [0, undefined], size: [480, 40] }),
    entrance('reward_btn', '奖励', 'icon/wrapped-gift', { center: [-292, 342] }),
    entrance('boss_list_btn', '关卡', 'icon/world-map', { center: [292, 342] }),
    teamChooser('battleFormationComponent', { bottom: 36, center: [-222, undefined], size: [212, 104] }),
    costButton('challenge_btn', '', {
      kind: 'gold',
      bottom: 36,
      center: [114, undefined],
      size: [428, 104],
      fontSize: look.type.title,
    }),
    helpButton('help_btn', { top: 18, left: 20 }),
    closeButton('back_btn', { top: 16, right: 16 }),
  ],
);
