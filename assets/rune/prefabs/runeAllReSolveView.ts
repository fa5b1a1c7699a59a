import { button, card, group, itemCell, look, panel, rows, tabBar, text } from '../../component';
import { colorTabs } from '../colorTabs';

const [WIDTH, LABEL_WIDTH] = [608, 100];
const TABS_WIDTH = WIDTH - 64 - LABEL_WIDTH;
const right = 32;

const label = (name: string, words: string, top: number) =>
  text(name, words, { size: [LABEL_WIDTH - 8, 40], left: 32, top, align: 'left', color: look.quiet });

export default panel('runeAllReSolveView', { title: '符文批量分解', size: [WIDTH, 720] }, [
  label('typeLabel', '类型:', 108),
  colorTabs({ top: 80, right, size: [TABS_WIDTH, 96] }),
  label('levelLabel', '等级:', 212),
  tabBar('levelTabs', 4, { top: 192, right, size: [TABS_WIDTH, 80] }),
  card('rewards', { top: 296, center: [0, undefined], size: [544, 268] }, [
    group('rewardGroup', { size: [544, 268] }, [
      text('rewardWords', '分解后可获得', { size: [400, 36], top: 14, center: [0, undefined] }),
      rows('rewardList', {
        cell: itemCell('reward', { side: 96, tappable: true }),
        grid: true,
        gap: 12,
        justify: 'center',
        size: [528, 204],
        y: -28,
      }),
    ]),
    text('emptyText', '暂无匹配符文', { size: [400, 40], fontSize: 28, color: look.quiet, active: false }),
  ]),
  button('btn_decompose', '分解', { kind: 'gold', size: [300, 96], bottom: 32, center: [0, undefined] }),
]);
