import { SimpleLabelItemRenderComponent } from '#component/attr/SimpleLabelItemRenderComponent';
import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { button, card, column, group, hugPanel, look, picture, rows, skin, text } from '../../component';

const INNER = 556;
const LINE_WIDTH = INNER - 40;
const [LEFT_X, RIGHT_X] = [-138, 146];

const side = (name: string, words: string, x: number, color = look.ink) => [
  text(`${name}Words`, words, { size: [220, 30], x, y: 10, fontSize: 22, color: look.quiet }),
  text(name, '', { size: [232, 40], x, y: -38, fontSize: 28, color }),
];

/** A task for the next level, with the player's progress at the end of the line. */
const task: NodeSpec = {
  name: 'task',
  size: [LINE_WIDTH, 42],
  parts: [use(SimpleLabelItemRenderComponent)],
  children: [
    text('lineName', '', {
      size: [LINE_WIDTH - 120, 38],
      x: -LINE_WIDTH / 2,
      align: 'left',
    }),
    text('current', '', { active: false }),
    text('next', '', { size: [112, 38], x: LINE_WIDTH / 2, align: 'right' }),
  ],
};

const taskLines = column('taskLines', { size: [LINE_WIDTH, 0], top: 14, hugs: true, gap: 4 }, [
  text('taskWords', '突破任务', { size: [LINE_WIDTH, 38], fontSize: 26 }),
  rows('list_task', { cell: task, size: [LINE_WIDTH, 0], gap: 0, hugs: true }),
]);

export default hugPanel(
  'fishingLevelView',
  { width: 620, title: '渔夫等级', titleName: 'title_lb', top: 60, gap: 16 },
  [
    group('medal', { size: [INNER, 168] }, [
      picture('glow', 'kit/glow_gold', { size: [230, 230], opacity: 150 }),
      picture('medalIcon', 'icon/sports-medal', { size: [136, 136], y: 4 }),
    ]),
    card('bonus', { size: [INNER, 166] }, [
      text('bonusWords', '等级加成', { size: [INNER - 40, 38], y: 52, fontSize: 26 }),
      ...side('lb_cur_level_attr', '当前等级', LEFT_X),
      picture('arrow', 'kit/arrow_next', { size: [40, 32], x: 4, y: -38 }),
      ...side('lb_next_level_attr', '下一等级', RIGHT_X, look.gain),
    ]),
    skin('tasks', 'card', {
      size: [INNER, 160],
      parts: [use(HugContent, { content: link(taskLines), extra: 30 })],
      children: [taskLines],
    }),
    text('lb_toast', '', { size: [INNER, 96], lineHeight: 32, color: look.quiet }),
    button('btn_upgrade', '突 破@fishing', {
      kind: 'gold',
      size: [360, 96],
      children: [picture('red_dot', 'kit/dot', { x: 168, y: 38, active: false })],
    }),
  ],
);
