import { use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActView303Component } from '#module/orders/items/ActView303Component';
import {
  activityRow,
  button,
  caption,
  card,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  fill,
  group,
  INNER,
  iconButton,
  passRow,
  picture,
  pressable,
  progressBar,
  row,
  share,
  tabBar,
  text,
  wideList,
} from '../../../component';
import { columnHeads } from '../../orders';

const half = share(2);
const CARD_HEIGHT = 132;
const left = -INNER / 2;

export default eventPage(
  'ActView303',
  [
    card('levelCard', { size: [INNER, CARD_HEIGHT], top: EVENT_BODY, center: [0, undefined] }, [
      picture('levelDisc', 'kit/round_gold', { size: [76, 80], x: left + 54 }),
      text('lb_level', '', { size: [64, 46], x: left + 54, y: 3, fontSize: 34 }),
      progressBar('pb_exp', { size: [250, 30], x: left + 235, y: 22 }),
      row('expRow', { size: [240, 28], x: left + 235, y: 22, gap: 0 }, [
        caption('lb_exp', '', { fontSize: 22 }),
        caption('lb_maxExp', '', { fontSize: 22 }),
      ]),
      {
        name: 'lb_getExp',
        size: [250, 80],
        x: left + 235,
        y: -28,
        parts: pressable(),
        children: [text('getExpWords', '获取经验>>', { size: [240, 30], fontSize: 22, color: '#3a9fe0' })],
      },
      picture('platform', 'kit/platform', { size: [150, 40], x: left + 436, y: -44 }),
      { name: 'heroDynamicModel', x: left + 436, y: -40, scale: 0.24, parts: [use(HeroDynamicModel)] },
      iconButton('gp_superBox', 'thing/chest', {
        x: INNER / 2 - 56,
        y: 0,
        size: [96, 96],
        pictureSize: [84, 84],
      }),
    ]),
    group('gp_rewards', fill([EVENT_BODY + CARD_HEIGHT + 12, 0, EVENT_FOOT + 108, 0]), [
      columnHeads(0, '等级', '普通奖励', '高级奖励'),
      wideList('list_rewards', { cell: passRow('honorRow', ActView303Component), top: 34, bottom: 108 }),
      button('btn_oneKey', '一键领取', {
        kind: 'green',
        size: [half, 92],
        bottom: 4,
        center: [-half / 2 - 6, undefined],
      }),
      button('btn_activate', '', {
        kind: 'gold',
        size: [half, 92],
        bottom: 4,
        center: [half / 2 + 6, undefined],
      }),
    ]),
    group('gp_tasks', { ...fill([EVENT_BODY + CARD_HEIGHT + 12, 0, EVENT_FOOT + 108, 0]), active: false }, [
      wideList('list_tasks', { cell: activityRow(), top: 4, bottom: 4 }),
    ]),
    tabBar('list_bottom', 2, { icon: true, bottom: EVENT_FOOT }),
  ],
  undefined,
  '活动倒计时:',
);
