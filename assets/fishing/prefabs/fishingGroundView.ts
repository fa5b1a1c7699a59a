import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { FishingGroundDataComponent } from '#module/fishing/component/FishingGroundDataComponent';
import { caption, clip, fullPanel, group, INNER, layer, look, picture, skin, text } from '../../component';

const HEIGHT = 1016;
const CARD_SIZE = [264, 196] as const;
const PLATE_SIZE = [256, 72] as const;
const PLATE_Y = -CARD_SIZE[1] / 2 - 10;
const PICTURE_SIZE = [248, 180] as const;

const line = { size: [PLATE_SIZE[0] - 24, 30], y: -15, fontSize: 20 } as const;

const ground: NodeSpec = {
  name: 'node_ground',
  size: [CARD_SIZE[0], 242],
  parts: [use(FishingGroundDataComponent)],
  children: [
    // Waves beside the island, as islands lie at the left and at the right in turn.
    group('waves', {}, [
      picture('wave', 'thing/ripple', { x: 235, y: 25 }),
      picture('wave', 'thing/ripple', { x: 340, y: -20, scale: 0.8 }),
    ]),
    {
      name: 'isle',
      size: [CARD_SIZE[0], 242],
      // Without `BlockInputEvents`, so that the list hears the tap, too.
      parts: [use(GameButton)],
      children: [
        {
          name: 'face',
          y: 23,
          children: [
            skin('frame', 'card_light', { size: CARD_SIZE }),
            clip('water', { size: PICTURE_SIZE, radius: 20 }, [
              picture('img_icon', '', { size: PICTURE_SIZE }),
            ]),
            picture('img_lock', 'icon/locked', { size: [76, 76], active: false }),
            skin('plate', 'pill', {
              size: PLATE_SIZE,
              y: PLATE_Y,
              children: [
                text('lb_title', '', {
                  size: [PLATE_SIZE[0] - 24, 36],
                  y: 15,
                  fontSize: 26,
                  color: look.paper,
                }),
                text('lb_progress', '', { ...line, color: '#ffe9a8' }),
                text('lb_unlock', '', { ...line, color: look.paper }),
              ],
            }),
            skin('node_select', 'tag_5', {
              size: [136, 38],
              y: CARD_SIZE[1] / 2 - 6,
              active: false,
              children: [caption('selectWords', '当前选中', { size: [120, 32], fontSize: 22 })],
            }),
            skin('img_new', 'tag_6', {
              size: [72, 40],
              x: CARD_SIZE[0] / 2 - 26,
              y: CARD_SIZE[1] / 2 - 8,
              active: false,
              children: [caption('newWords', '新', { size: [60, 32], fontSize: 22 })],
            }),
          ],
        },
      ],
    },
  ],
};

/** The sea with the islands. The view sets the places of the islands, and the sea's height. */
const sea = layer('content', ground, { size: [INNER, HEIGHT], anchor: [0.5, 1] });

export default fullPanel('fishingGroundView', '渔岛地图', [
  {
    name: 'scrollView',
    size: [INNER, HEIGHT],
    widget: { top: 72, horizontalCenter: 0 },
    parts: [use(Mask, { radius: 22 }), use(ScrollView, { content: link(sea) })],
    children: [skin('water', 'veil', { size: [INNER, HEIGHT], color: '#a4e1ea' }), sea],
  },
]);
