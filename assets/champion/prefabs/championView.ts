import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import { ScrollView } from '#engine/ui/ScrollView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { BOTTOM_MARGIN, TOP_MARGIN } from '#module/champion/towerPlan';
import {
  at,
  backdrop,
  closeButton,
  column,
  costButton,
  entrance,
  fill,
  group,
  helpButton,
  itemCell,
  look,
  picture,
  row,
  rows,
  screen,
  skin,
  stepsAside,
  text,
  triesPill,
} from '../../component';
import { towerRow } from '../storey';
import { towerMap } from '../towerMap';

/** Scale of the player's figure on its floor. */
const FIGURE_SCALE = 0.29;
/** Dust that rises where the figure lands. */
const puff = (x: number, y: number, size: number) =>
  picture('puff', 'kit/fight_puff', { x, y, size: [size, size] });

const content: NodeSpec = {
  name: 'towerRows',
  anchor: [0.5, 1],
  children: [
    { name: 'playerModel', scale: FIGURE_SCALE, zIndex: 2, parts: [use(RoleSpine)] },
    group('puffs', { zIndex: 3 }, [puff(-66, 14, 52), puff(-30, 2, 40), puff(40, 4, 44), puff(74, 16, 56)]),
  ],
};

const tower = group('sl_root', { top: 0, bottom: 0, size: [720, 1280] }, [
  {
    name: 'towerContent',
    ...at({ top: 0, bottom: 0, size: [720, 1280] }),
    parts: [
      use(ScrollView, { content: link(content) }),
      use(ScrollerListComponent, {
        cells: new CellFactory(towerRow),
        paddingTop: TOP_MARGIN,
        paddingBottom: BOTTOM_MARGIN,
      }),
    ],
    children: [content],
  },
]);

/** The rewards of the next floor, or the reason why there is no fight now. */
const card = skin('floorCard', 'card_light', {
  center: [0, undefined],
  bottom: 0,
  size: [688, 128],
  children: [
    group('prize', { x: -122, size: [420, 116] }, [
      text('prizeWords', '本关奖励', { x: -158, size: [96, 60], fontSize: 22, color: look.quiet }),
      rows('prizeList', {
        x: 52,
        size: [316, 92],
        gap: 12,
        horizontal: true,
        justify: 'center',
        cell: itemCell('prizeItem', { side: 92, tappable: true }),
      }),
    ]),
    group('news', { x: -122, size: [420, 116], active: false }, [
      picture('newsChest', 'thing/chest', { x: -150, size: [88, 88] }),
      column('newsWords', { x: 52, size: [290, 88], gap: 4, justify: 'center' }, [
        text('newsTitle', '', { size: [290, 44], fontSize: 28 }),
        text('newsHint', '点塔顶的宝箱领奖', { size: [290, 38], fontSize: 24, color: look.quiet }),
      ]),
    ]),
    costButton('challengeBtn', '挑 战', { kind: 'gold', x: 212, size: [232, 108], fontSize: 34 }),
  ],
});

/** Height of the bottom menu, which the controls keep free. */
const MENU_HEIGHT = 152;
/** Place of a control at the screen's left edge. `y` counts from the screen's centre. */
const beside = (y: number) => [-296, y - MENU_HEIGHT / 2] as const;

const controls = group('controls', { ...fill(), bottom: MENU_HEIGHT }, [
  entrance('btn_rank', '排行', 'icon/trophy', { center: beside(448) }),
  group('orderPlace', { center: beside(336), size: [104, 100] }, [
    entrance('btn_order', '荣耀契约', 'icon/scroll'),
  ]),
  towerMap({ center: beside(-26) }),
  card,
]);

/** Clouds across any window. They hide the tower where it scrolls behind the number of tries. */
const clouds = group('clouds', { top: -40, center: [0, undefined], size: [1000, 190] }, [
  picture('sky', 'kit/veil', { y: 290, size: [4000, 400] }),
  ...[-990, 0, 990].map((x) => picture('cloudBank', 'thing/cloud_bank', { x })),
]);

export default screen('championView', [
  backdrop('heights'),
  tower,
  stepsAside(controls),
  group('blockNode', { ...fill(), active: false, parts: [use(BlockInputEvents)] }),
  clouds,
  stepsAside(
    triesPill({ icon: 'buyIcon', count: 'buyTimes', add: 'btn_add' }, { top: 30, center: [0, undefined] }),
  ),
  row('timeTipGroup', { top: 76, center: [0, undefined], size: [300, 34], gap: 8, active: false }, [
    withParts(text('lb_recover', '', { fontSize: 22 }), use(TimerComponent)),
    text('recoverWords', '恢复1次', { fontSize: 22 }),
  ]),
  stepsAside(helpButton('btn_help', { top: 18, left: 20 })),
  stepsAside(closeButton('btn_close', { top: 16, right: 16 })),
]);
