import { type NodeSpec, use } from '#engine/prefab/build';
import { GuildAvatarSelectItem } from '#module/guild/items/GuildAvatarSelectItem';
import { LONGEST_GUILD_NAME } from '#rules/guild/words';
import {
  costButton,
  fill,
  fullPanel,
  group,
  INNER,
  iconButton,
  input,
  look,
  picture,
  share,
  skin,
  tabBar,
  text,
  wideList,
} from '../../../component';
import { BESIDE_FLAG, flagStage, STAGE_HEIGHT } from '../../flagStage';
import { approvalChoice } from '../../leaves';

const STAGE_TOP = 168;
const CONTENT_TOP = STAGE_TOP + STAGE_HEIGHT + 16;
const CELL_SIZE = [share(4), 152] as const;

const part: NodeSpec = {
  name: 'part',
  size: CELL_SIZE,
  parts: [use(GuildAvatarSelectItem)],
  children: [
    skin('partGround', 'card', { size: CELL_SIZE }),
    picture('cur_avatar_bg', '', { y: 16, size: [80, 96] }),
    picture('cur_avatar', '', { y: 16, size: [84, 84] }),
    picture('lock', 'kit/lock', { y: 16, size: [52, 52], active: false }),
    text('cur_guild_name', '', { y: -54, size: [CELL_SIZE[0] - 12, 32], fontSize: 22 }),
    skin('select_img', 'select', { size: [CELL_SIZE[0] + 10, CELL_SIZE[1] + 10], active: false }),
  ],
};

/** A text right of the flag. `top` counts from the stage's upper edge. */
const beside = (name: string, words: string, top: number, options: Parameters<typeof text>[2] = {}) =>
  text(name, words, {
    align: 'left',
    top: STAGE_TOP + top,
    left: 336 + BESIDE_FLAG,
    size: [290, 36],
    ...options,
  });
const captionStyle = { fontSize: 22, color: look.quiet } as const;
const valueStyle = { fontSize: 26, size: [290, 40] } as const;

/** The guild's name and its declaration, right of the flag. */
const nameAndDeclaration = (name: string, words: string): NodeSpec[] => [
  beside(name, '', 34, { size: [290, 48], fontSize: 30 }),
  skin(`${words}Plate`, 'card_light', {
    top: STAGE_TOP + 96,
    left: 336 + BESIDE_FLAG,
    size: [300, 150],
    children: [text(words, '', { align: 'left', x: -134, size: [268, 130], fontSize: 22, lineHeight: 31 })],
  }),
];

const field = (words: string, top: number) =>
  text('fieldCaption', words, { align: 'left', top, left: 36, size: [INNER - 8, 34], ...captionStyle });

export default fullPanel('guildUpdateRecruitmentView2', '', [
  tabBar('route_tab_bar', 3, { top: 72 }),
  flagStage({ top: STAGE_TOP }),
  group('avatar_gp', { ...fill(), active: false }, [
    beside('nameCaption', '名称：', 34, captionStyle),
    beside('cur_name_lb', '', 66, valueStyle),
    beside('dateCaption', '使用期限：', 114, captionStyle),
    beside('cur_date_lb', '', 146, valueStyle),
    beside('condCaption', '激活条件：', 194, captionStyle),
    beside('cur_cond_lb', '', 226, { ...valueStyle, size: [290, 60], fontSize: 24, lineHeight: 29 }),
    wideList('list', { cell: part, top: CONTENT_TOP, bottom: 142 }),
  ]),
  group('creation_cond_gp', fill(), [
    ...nameAndDeclaration('shownName', 'shownWords'),
    field('联盟名称:', CONTENT_TOP + 4),
    input('nameEdt', '请输入联盟名称', {
      top: CONTENT_TOP + 44,
      left: 32,
      size: [516, 76],
      maxLength: LONGEST_GUILD_NAME,
    }),
    iconButton('random_name_btn', 'icon/game-die', {
      top: CONTENT_TOP + 42,
      right: 32,
      pictureSize: [60, 60],
    }),
    field('联盟宣言:', CONTENT_TOP + 154),
    input('declarationEdt', '', { top: CONTENT_TOP + 196, left: 32, size: [INNER, 190] }),
  ]),
  group('cond_gp', fill(), [
    ...nameAndDeclaration('guild_name_lb', 'guild_desc_lb'),
    iconButton('changeNoticeBtn', 'kit/round', {
      top: STAGE_TOP + 206,
      right: 24,
      pictureSize: [60, 63],
      children: [picture('pen', 'icon/memo', { size: [32, 32], y: 2 })],
    }),
    approvalChoice('approval', CONTENT_TOP),
  ]),
  costButton('confirmBtn', '', {
    kind: 'gold',
    bottom: 36,
    center: [0, undefined],
    size: [400, 96],
    fontSize: look.type.heading,
  }),
]);
