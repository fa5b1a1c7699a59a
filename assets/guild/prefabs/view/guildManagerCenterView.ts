import { use } from '#engine/prefab/build';
import { MemberItemComp } from '#module/guild/items/MemberItemComp';
import {
  button,
  choices,
  costButton,
  fullPanel,
  guildFlag,
  INNER,
  iconButton,
  look,
  model,
  picture,
  playerRow,
  row,
  skin,
  text,
  valueBar,
  wideList,
} from '../../../component';

const half = INNER / 2;
const edit = (name: string, y = 0) =>
  iconButton(name, 'kit/round', {
    x: half - 52,
    y,
    pictureSize: [60, 63],
    children: [picture('pen', 'icon/memo', { size: [32, 32], y: 2 })],
  });
const member = { ...playerRow('member'), parts: [use(MemberItemComp)] };

export default fullPanel(
  'guildManagerCenterView',
  '联盟中心',
  [
    skin('guildStage', 'stage', {
      top: 70,
      center: [0, undefined],
      size: [INNER, 186],
      children: [
        guildFlag('flag', 120, { x: 82 - half }),
        text('guildNameLb', '', { align: 'left', x: 164 - half, y: 52, size: [346, 44], fontSize: 32 }),
        skin('levelTag', 'btn_gold_small', {
          x: 204 - half,
          y: 4,
          size: [80, 38],
          children: [text('guildLevelLb', '', { size: [68, 30], y: 2, fontSize: 22, color: '#6b3a10' })],
        }),
        picture('memberIcon', 'icon/busts-in-silhouette', { x: 274 - half, y: 5, size: [30, 30] }),
        text('guild_player_count_lb', '', {
          align: 'left',
          x: 298 - half,
          y: 4,
          size: [120, 34],
          fontSize: 24,
        }),
        valueBar('contributionProgressBar', {
          kind: 'gold',
          short: true,
          x: 373 - half,
          y: -48,
          size: [418, 30],
        }),
        edit('changeGuildNameBtn', 50),
      ],
    }),
    skin('noticeCard', 'card', {
      top: 268,
      center: [0, undefined],
      size: [INNER, 88],
      children: [
        picture('megaphone', 'icon/megaphone', { x: 42 - half, size: [44, 44] }),
        text('guildDescLb', '', {
          align: 'left',
          x: 78 - half,
          size: [424, 72],
          fontSize: 22,
          lineHeight: 30,
        }),
        edit('changeNoticeBtn'),
      ],
    }),
    wideList('guildMemberListView', { cell: member, top: 372, bottom: 142 }),
    row('actions', { bottom: 36, center: [0, undefined], size: [INNER, 92], gap: 12 }, [
      button('quitBtn', '退出', { kind: 'coral', size: [112, 84], fontSize: 26 }),
      button('applicationBtn', '申请', { size: [120, 84], fontSize: 26 }),
      button('managementBtn', '管理', { size: [120, 84], fontSize: 26 }),
      costButton('signInBtn', '签到', { kind: 'gold', size: [220, 92], fontSize: look.type.heading }),
    ]),
    ...['signIn_btn_eff', 'fly_eff01', 'fly_eff02', 'signIn_pro_eff'].map((name) => {
      const [x, y] =
        name === 'signIn_pro_eff' ? [70, 340] : name === 'signIn_btn_eff' ? [194, -478] : [150, -60];
      return model(name, '', { x, y, active: false });
    }),
    ...choices('operateGp', 'maskPanel', { x: 110, y: 0 }),
  ],
  { help: true },
);
