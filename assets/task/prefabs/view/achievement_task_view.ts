import {
  card,
  emptyView,
  group,
  look,
  picture,
  pressable,
  text,
  valueBar,
  wideList,
} from '../../../component';
import { PAGE_SIZE, taskItem, WIDTH } from '../../taskItem';

const line = { size: [330, 32], x: -10 } as const;

export default group('achievement_task_view', { size: PAGE_SIZE }, [
  card('levelCard', { size: [WIDTH, 164], top: 0, center: [0, undefined] }, [
    picture('levelDisc', 'kit/round_gold', { size: [88, 92], x: -226 }),
    text('cur_level_lb', '1', { size: [72, 46], x: -226, y: 3, fontSize: 36, color: '#6b3a10' }),
    text('grade_lb1', '', { ...line, y: 42, fontSize: 22 }),
    valueBar('taskProgressBar', { label: false, size: [330, 28], x: -10 }),
    text('grade_lb2', '', { ...line, y: -42, fontSize: look.type.small, color: look.quiet }),
    picture('icon', 'thing/chest', { size: [96, 96], x: 222, parts: pressable() }),
    picture('level_reward_rp_img', 'kit/dot', { x: 264, y: 42, active: false }),
  ]),
  wideList('sl_root', {
    cell: taskItem(),
    top: 184,
    bottom: 0,
    empty: emptyView('暂无任务', { icon: 'icon/trophy' }),
  }),
]);
