import { chooser } from '../../../../../component/chooser';
import { hugPanel } from '../../../../../component/hugPanel';
import {
  contentsList,
  DETAIL_WIDTH,
  detailHead,
  INNER_WIDTH,
  quickAddButton,
  textCard,
  waysList,
} from '../../../../../component/itemDetail';
import { button, group, look, picture, row, text } from '../../../../../kit';

const right = INNER_WIDTH / 2;

export default hugPanel('itemDetailView', { width: DETAIL_WIDTH, top: 40, bottom: 30, gap: 14 }, [
  detailHead([
    picture('img_tier_icon', '', { x: right - 70, y: 34, size: [96, 44] }),
    button('btn_show_way', '查看来源', { small: true, x: right - 84, y: -30, size: [168, 60], fontSize: 22 }),
  ]),
  textCard('lb_desc'),
  text('lb_dt', '', { size: [INNER_WIDTH, 30], fontSize: 22, color: look.lack }),
  text('lb_tips', '请在活动期间进行兑换，活动结束后道具将无法使用', {
    size: [INNER_WIDTH, 30],
    overflow: 'wrap',
    fontSize: 20,
    color: look.lack,
  }),
  contentsList(),
  group('gp_sell_reward', { size: [INNER_WIDTH, 34] }, [text('lb_sell', '', { size: [INNER_WIDTH, 34] })]),
  group('gp_oper', { size: [INNER_WIDTH, 70] }, [chooser()]),
  group('gp_limit', { size: [INNER_WIDTH, 40] }, [
    text('lb_limit', '', { size: [INNER_WIDTH, 36], color: look.lack }),
  ]),
  row('gp_btn', { size: [INNER_WIDTH, 88], gap: 20 }, [
    button('btn_left', '出售', { kind: 'blue', size: [280, 84] }),
    button('btn_right', '', { kind: 'gold', size: [280, 84] }),
  ]),
  waysList(),
  quickAddButton,
]);
