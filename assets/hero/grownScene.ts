import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { clip, closeHint, cover, group, model, picture, rows, skin, starRow, upgradeRow } from '../component';

const hero: NodeSpec = { name: 'heroDynamicModel', scale: 0.6, parts: [use(HeroDynamicModel)] };
/** Places, from the screen's centre, of the hero's feet and of the upper edge of the card below. */
const [FEET_Y, CARD_TOP] = [-18, -114];

/** Celebrates a hero's new star, section or awakening. `skill`: parts of the gold card below the attributes. */
export const grownScene = (name: string, skill: NodeSpec['children']): NodeSpec =>
  cover(name, [
    picture('starEffect', 'kit/rays', {
      center: [0, 110],
      size: [1900, 1900],
      color: '#ffe9a8',
      opacity: 115,
    }),
    group('tweenGroup', { center: [0, 0], size: [720, 1280] }, [
      group('titlePlace', { y: 476, size: [720, 120] }, [model('titleEffect')]),
      group('layoutGroup', {}, [
        group('modelGroup', {}, [
          picture('light', 'kit/glow_gold', { y: 110, size: [560, 560] }),
          picture('platform', 'kit/platform', { y: FEET_Y - 12, size: [360, 90] }),
          group('figure', { y: FEET_Y }, [hero]),
          group('starPlace', { y: 372, scale: 2 }, [starRow('heroStarBig')]),
        ]),
        clip('maskNode', { y: CARD_TOP, size: [560, 300], anchor: [0.5, 1] }, [
          skin('valueCard', 'card', {
            size: [560, 300],
            y: -150,
            children: [
              rows('attrs', { cell: upgradeRow('attr', 520), gap: 7, size: [520, 280], justify: 'center' }),
            ],
          }),
        ]),
        skin('skills', 'card_gold', {
          size: [560, 132],
          y: CARD_TOP - 316 - 66,
          active: false,
          children: skill,
        }),
      ]),
      picture('newStar', '', { size: [80, 80], active: false }),
    ]),
    closeHint('closeTips', 'foot', '点击空白处关闭'),
  ]);
