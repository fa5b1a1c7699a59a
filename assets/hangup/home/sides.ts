import { LayoutType } from '#engine/layout/Layout';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
import { fill, group, picture, pressable, skin } from '../../component';

/** Scale of the entrances beside the fight, which stay large enough to tap. */
const SCALE = 0.8;
const BUTTON_WIDTH = 112;
/** Height of a fold panel's arrow, below its buttons. */
const ARROW_HEIGHT = 48;

const pile = { type: LayoutType.Vertical, fitContent: true };

/** A group that scrolls when it grows too long. */
function scrolled(name: string, groupName: string, place: NodeSpec): NodeSpec {
  const content = group(groupName, { size: [BUTTON_WIDTH, 0], anchor: [0.5, 1], layout: pile });
  return {
    ...place,
    name,
    parts: [use(ScrollView, { content: link(content), elastic: false }), use(Mask, { enabled: false })],
    children: [content],
  };
}

/**
 * Buttons on a translucent dark ground. Folded, the panel shows the first one and an arrow. The names of its parts end
 * in `right` or `left`.
 */
function foldPanel(side: 'right' | 'left', groupName: string, top: number): NodeSpec {
  const arrow = group(`arrow_${side}`, { y: 26 }, [
    picture('arrow', 'kit/arrow_right', { size: [24, 34], angle: -90 }),
  ]);
  return group(
    `gp_${side}`,
    {
      top,
      [side]: 8,
      size: [BUTTON_WIDTH, 100 + ARROW_HEIGHT],
      anchor: [0.5, 1],
      scale: SCALE,
      active: false,
    },
    [
      skin(`bg_${side}`, 'card_dark', fill([-12, 0, 0, 0])),
      group(`gp_${side}_first_one`, { y: -50 }),
      scrolled(`sl_${side}`, groupName, {
        widget: { top: 100, bottom: ARROW_HEIGHT, left: 0, right: 0 },
        size: [BUTTON_WIDTH, 0],
      }),
      group(
        `btn_${side}`,
        { bottom: -52, center: [0, undefined], size: [BUTTON_WIDTH, 100], parts: pressable() },
        [arrow, picture(`gp_${side}Notice`, 'kit/dot', { x: 30, y: 32, active: false })],
      ),
    ],
  );
}

/** The entrances on both sides of the battle: festivals and games at the left, all others at the right. */
export const offers = (): NodeSpec =>
  group('btn_layer', { top: 0, center: [0, undefined], size: [720, 900] }, [
    scrolled('sl_festivals', 'RIGHT2', {
      size: [BUTTON_WIDTH, 426],
      anchor: [0, 1],
      scale: SCALE,
      widget: { top: 134, left: 8 },
    }),
    group('LEFT_FIX', { top: 134, left: 112, size: [BUTTON_WIDTH, 100], scale: SCALE, layout: pile }),
    group('TOP', { top: 400, center: [0, undefined], size: [400, 100], layout: { fitContent: true } }),
    foldPanel('left', 'LEFT_TOP', 480),
    foldPanel('right', 'RIGHT', 134),
  ]);
