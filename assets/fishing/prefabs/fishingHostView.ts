import { use } from '#engine/prefab/build';
import { ToggleGroup } from '#engine/ui/ToggleGroup';
import { button, card, checkBox, group, look, onOff, panel, text } from '../../component';

const HALF_WIDTH = 280;

const choice = (color: number, words: string, place: number) =>
  checkBox(`color_${color}`, words, {
    round: true,
    size: [250, 80],
    x: place % 2 ? 4 : 30 - HALF_WIDTH,
    y: place < 2 ? 4 : -74,
  });

export default panel('fishingHostView', { title: '托管设置', size: [620, 560] }, [
  card('filterCard', { top: 76, center: [0, undefined], size: [2 * HALF_WIDTH, 296] }, [
    text('filterWords', '留下好鱼，等我来看', {
      align: 'left',
      x: 34 - HALF_WIDTH,
      y: 96,
      size: [380, 44],
      fontSize: 27,
    }),
    onOff('toggle_color', { x: HALF_WIDTH - 78, y: 96 }),
    group('colors', { size: [2 * HALF_WIDTH, 200], parts: [use(ToggleGroup)] }, [
      choice(2, '绿色及以上', 0),
      choice(3, '蓝色及以上', 1),
      choice(4, '紫色及以上', 2),
      choice(5, '橙色及以上', 3),
    ]),
  ]),
  text('hostHint', '其余的渔获会自动出售或放入鱼缸', {
    y: -118,
    size: [540, 40],
    fontSize: 22,
    color: look.quiet,
  }),
  button('btn_start_host', '开始托管', {
    bottom: 32,
    center: [0, undefined],
    kind: 'gold',
    size: [340, 96],
    fontSize: 34,
  }),
]);
