import type { NodeSpec } from '#engine/prefab/build';
import { card, look, panel, picture, skin, text } from '../../../component';

const WIDTH = 536;
const [PHASE_HEIGHT, PHASE_STEP] = [92, 104];
const left = { align: 'left', x: 92 - WIDTH / 2 } as const;

/** A phase with its start. `doing`: words that show while it is the current one. */
const phase = (place: number, icon: string, words = '', doing = ''): NodeSpec =>
  card(
    `phase_${place}`,
    { top: 152 + PHASE_STEP * (place - 1), center: [0, undefined], size: [WIDTH, PHASE_HEIGHT] },
    [
      skin(`doing_lb_0${place}`, 'card_gold', {
        size: [WIDTH, PHASE_HEIGHT],
        opacity: 0,
        children: [
          text('doing', doing, { size: [170, 34], x: WIDTH / 2 - 100, fontSize: 22, color: look.gain }),
        ],
      }),
      picture('mark', icon, { size: [48, 48], x: 48 - WIDTH / 2 }),
      text(`phase_lb_0${place}`, words, { ...left, y: 17, size: [258, 36], fontSize: 26 }),
      text(`date_lb_0${place}`, '', { ...left, y: -20, size: [258, 30], fontSize: 22, color: look.quiet }),
    ],
  );

export default panel('guild_war_schedule_view', { title: '赛程', size: [600, 710] }, [
  text('cur_time_lb', '', { top: 62, center: [0, undefined], size: [300, 50], fontSize: 40 }),
  text('cur_date_lb', '', {
    top: 110,
    center: [0, undefined],
    size: [300, 30],
    fontSize: 22,
    color: look.quiet,
  }),
  phase(1, 'icon/handshake', '联盟匹配阶段', '正在匹配 · · ·'),
  phase(2, 'icon/busts-in-silhouette', '报名布阵阶段', '正在进行 · · ·'),
  phase(3, 'icon/locked', '锁阵阶段', '正在锁阵 · · ·'),
  phase(4, 'icon/crossed-swords', '战斗阶段', '正在战斗 · · ·'),
  phase(5, 'icon/hourglass-done'),
]);
