import { button, hugPanel, INNER, picture, row, share } from '../../component';
import { playerHeader } from '../header';
import { lineUp } from '../lineUp';
import { masterCard } from '../masterCard';

const size = [share(4), 84] as const;
/** An icon on a button's corner, clear of the label in every language. */
const withPicture = (name: string) => [
  picture(name, '', { size: [42, 42], x: 16 - size[0] / 2, y: size[1] / 2 - 8 }),
];

export default hugPanel('otherPlayerInfoPanel', { width: 672, title: '玩家信息', top: 72, gap: 16 }, [
  playerHeader(),
  lineUp(),
  masterCard('抓捕'),
  row('gp_buttons', { size: [INNER, 84], gap: 12 }, [
    button('btn_chat', '发送邮件', { size, fontSize: 24 }),
    button('btn_friend', '加好友', { size, fontSize: 22, children: withPicture('img_btn_friend') }),
    button('btn_black', '拉黑', { size, fontSize: 22, children: withPicture('img_btn_black') }),
    button('btn_fight', '切磋', { kind: 'gold', size }),
  ]),
]);
