import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { use } from '#engine/prefab/build';
import { teamHeroCell } from '../../canyon/heroCell';
import {
  button,
  emptyView,
  fullPanel,
  group,
  INNER,
  look,
  picture,
  skin,
  text,
  wideList,
} from '../../component';
import { mazePlace } from '../place';

/** Distance between neighbouring platforms. */
const PLATFORM_STEP = 118;

const places = [1, 2, 3, 4, 5];

export default fullPanel(
  'mineFormationView',
  '选择队伍',
  [
    text('hint', '拖动可以换位置，出发后不能换人', {
      top: 320,
      center: [0, undefined],
      size: [INNER, 32],
      fontSize: 22,
      color: look.quiet,
    }),
    wideList('heroList', {
      cell: teamHeroCell,
      top: 372,
      bottom: 160,
      empty: emptyView('还没有英雄'),
    }),
    skin('platforms', 'stage', {
      top: 72,
      center: [0, undefined],
      size: [INNER, 236],
      children: [
        group(
          'team',
          { size: [INNER, 236], parts: [use(HeroFormationChangePosItemComp, { useLocalData: false })] },
          [
            ...places.map((place) =>
              picture(`target${place}`, 'kit/glow', {
                size: [170, 170],
                x: (place - 3) * PLATFORM_STEP,
                y: -20,
                active: false,
              }),
            ),
            ...places.map((place) => mazePlace(`pos${place}`, (place - 3) * PLATFORM_STEP)),
            { ...mazePlace('carried'), zIndex: 1 },
          ],
        ),
      ],
    }),
    button('btn_go', '出 发', {
      kind: 'gold',
      bottom: 32,
      center: [0, undefined],
      size: [400, 100],
      fontSize: 34,
    }),
  ],
  { help: true },
);
