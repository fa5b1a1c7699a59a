import { dayCell, look, text, wideList } from '../../component';
import { goButton, heading, page, WIDTH } from '../pages';

export default page('CommunityWelfareGameSign', [
  heading('游戏圈签到活动', 0),
  text('note', '每天点击下方按钮进入游戏圈即为签到一次，累计签到可解锁奖励', {
    top: 42,
    center: [0, undefined],
    size: [WIDTH, 56],
    fontSize: 20,
    color: look.quiet,
  }),
  wideList('signList', { cell: dayCell('day'), top: 108, bottom: 180, size: [WIDTH, 700], gap: 4 }),
  text('lb_signCount', '当前签到0天', { bottom: 132, center: [0, undefined], size: [400, 38] }),
  goButton('进入游戏圈'),
]);
