import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { type NodeSpec, use } from '#engine/prefab/build';
import { MineHeroCell } from '#module/MineClearance/items/MineHeroCell';
import {
  button,
  caption,
  emptyView,
  fullPanel,
  group,
  INNER,
  itemCell,
  look,
  picture,
  share,
  skin,
  text,
  wideList,
} from '../../component';
import { mazePlace } from '../place';

const SIDE = share(5);
/** Distance between neighbouring platforms. */
const PLATFORM_STEP = 118;

const candidate: NodeSpec = {
  name: 'candidate',
  size: [SIDE, SIDE],
  parts: [use(MineHeroCell)],
  children: [
    itemCell('heroCell', { side: SIDE }),
    caption('levelText', '', { size: [SIDE - 12, 28], y: 18 - SIDE / 2, fontSize: 21 }),
    picture('chosen', 'kit/tick', { x: SIDE / 2 - 16, y: SIDE / 2 - 14 }),
  ],
};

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
      cell: candidate,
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
