import {
  backdrop,
  button,
  closeButton,
  entrance,
  helpButton,
  look,
  row,
  screen,
  skin,
  text,
} from '../../../component';
import { warField } from '../../field';
import { warScore } from '../../score';

const WIDTH = 704;
const PADDING = 18;
const shelf = { form: 'shelf' } as const;

/** The current phase of the guild war, and what the player can do in it. */
const currentPhase = skin('phasePanel', 'panel', {
  size: [WIDTH, 292],
  bottom: 8,
  center: [0, undefined],
  children: [
    text('cur_phase_lb', '', { left: 26, top: 20, size: [330, 40], fontSize: 26, align: 'left' }),
    text('next_phase_count_down_lb', '', {
      right: 26,
      top: 20,
      size: [316, 40],
      fontSize: 22,
      align: 'right' as const,
      color: look.lack,
    }),
    button('format_btn', '布阵', { left: PADDING, top: 72, size: [248, 92], icon: 'icon/shield' }),
    button('apply_btn', '报名', { right: PADDING, top: 72, size: [404, 92], kind: 'gold' }),
    text('match_lb', '正在匹配 · · ·', {
      right: PADDING,
      top: 72,
      size: [404, 92],
      color: look.quiet,
      active: false,
    }),
    row('ways', { bottom: 14, center: [0, undefined], size: [WIDTH - 2 * PADDING, 104], gap: 0 }, [
      entrance('schedule_btn', '赛程', 'icon/spiral-calendar', shelf),
      entrance('war_log_btn', '日志', 'icon/notebook', shelf),
      entrance('battle_team_btn', '战况', 'icon/bar-chart', shelf),
      entrance('rank_btn', '排行', 'icon/trophy', shelf),
      entrance('peakedness_btn', '巅峰', 'icon/crown', shelf),
      entrance('shop_btn', '商店', 'icon/shopping-cart', shelf),
    ]),
  ],
});

export default screen(
  'guild_war_main_view_2',
  [backdrop('war'), warField()],
  [
    warScore(),
    currentPhase,
    helpButton('help_btn', { top: 18, left: 20 }),
    closeButton('back_btn', { top: 16, right: 16 }),
  ],
);
