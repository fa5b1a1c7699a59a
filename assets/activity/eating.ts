import { type NodeSpec, use } from '#engine/prefab/build';
import { FoodRow } from '#module/snow/items/FoodRow';
import {
  button,
  card,
  fullPanel,
  GAP,
  goalCard,
  group,
  INNER,
  itemCell,
  look,
  picture,
  rows,
  skin,
  text,
} from '../component';

const [STAGE_HEIGHT, ROW_HEIGHT] = [250, 108];

const food = card('foodRow', { size: [INNER, ROW_HEIGHT], parts: [use(FoodRow)] }, [
  itemCell('foodCell', { side: 84, x: 58 - INNER / 2, tappable: true }),
  text('foodName', '', { align: 'left', size: [240, 34], x: 116 - INNER / 2, y: 18 }),
  text('lb_num', '', {
    align: 'left',
    size: [240, 30],
    x: 116 - INNER / 2,
    y: -20,
    fontSize: 22,
    color: look.quiet,
  }),
  button('ColorBtn', '', {
    size: [180, 80],
    x: INNER / 2 - 106,
    kind: 'green',
  }),
]);

/** A panel with the guest who eats, the next reward for points, and the dishes. */
export function eatingPanel(name: string, title: string, guest: string): NodeSpec {
  const goal = goalCard(
    {
      words: 'gp_tips',
      bar: 'bonus_points_pro_bar',
      numbers: 'allProgressNum',
      prize: 'goalPrize',
      claim: 'btnNode',
    },
    { top: 76 + STAGE_HEIGHT + GAP },
  );
  return fullPanel(
    name,
    title,
    [
      skin('eatingStage', 'stage', {
        size: [INNER, STAGE_HEIGHT],
        top: 76,
        center: [0, undefined],
        children: [
          picture('eaterShadow', 'kit/shadow', { size: [220, 50], y: -98 }),
          group('eater', { y: -100, anchor: [0.5, 0] }, [
            picture('eaterFigure', guest, { size: [190, 190], y: 96 }),
          ]),
          picture('eaterFood', '', { size: [84, 84], x: 96, y: -44 }),
          group('eaterWords', { x: 170, y: 72, active: false }, [
            skin('eaterBubble', 'bubble', { size: [170, 84] }),
            text('eaterSays', '好吃！', { size: [140, 40], y: 8 }),
          ]),
        ],
      }),
      { ...goal, scale: INNER / 688 },
      rows('rewardList', {
        size: [INNER, 5 * ROW_HEIGHT + 4 * GAP],
        top: 76 + STAGE_HEIGHT + GAP + 124 + 6,
        center: [0, undefined],
        gap: GAP,
        cell: food,
      }),
    ],
    { help: true },
  );
}
