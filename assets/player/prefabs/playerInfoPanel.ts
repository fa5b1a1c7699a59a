import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { button, GAP, group, hugPanel, INNER, iconButton, share } from '../../component';
import { levelProgress, playerHeader } from '../header';
import { lineUp } from '../lineUp';
import { masterCard } from '../masterCard';

const buttons = [
  ['btn_setting', '设置'],
  ['btn_switchServer', '选服'],
  ['btn_announce', '公告'],
  ['btn_giftCode', '礼包码'],
  ['btn_kefu', '客服'],
  ['btn_bindPhone', '绑定手机'],
  ['btn_collect', '收藏'],
  ['btn_liveSteam', '直播福利'],
] as const;

export default hugPanel('playerInfoPanel', { width: 672, title: '个人信息', top: 72, gap: 16 }, [
  playerHeader(
    [
      iconButton('btn_changeAvatar', 'icon/camera', { left: 98, top: 116, pictureSize: [48, 48] }),
      iconButton('btn_changeName', 'icon/memo', { right: 8, top: 2, pictureSize: [42, 42] }),
    ],
    [levelProgress()],
  ),
  lineUp(),
  masterCard('反叛'),
  group(
    'gp_buttons',
    {
      size: [INNER, 84],
      layout: {
        type: LayoutType.Grid,
        justify: LayoutAlign.Center,
        spacingX: GAP,
        spacingY: GAP,
        fitContent: true,
      },
    },
    buttons.map(([name, words]) => button(name, words, { size: [share(4), 84], fontSize: 26 })),
  ),
]);
