import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import {
  button,
  caption,
  group,
  INNER,
  itemCell,
  look,
  panel,
  picture,
  pressable,
  row,
  share,
  skin,
  text,
} from '../../../component';

const [BANNER_HEIGHT, TAB_HEIGHT, ROW_HEIGHT, GAP] = [156, 72, 136, 12];
/** Sums in yuan, each with the mood and the icon of its banner. */
const tiers = [
  [6, 'day', 'icon/ticket'],
  [30, 'sweet', 'icon/glowing-star'],
  [100, 'dusk', 'icon/trophy'],
  [200, 'night', 'icon/crown'],
] as const;

const banner = (mood: 'day' | 'sweet' | 'dusk' | 'night', icon: string, i: number): NodeSpec =>
  group(`Bg${i + 1}`, { size: [INNER, BANNER_HEIGHT], active: i === 0 }, [
    picture(`BgPicture${i + 1}`, `kit/title_${mood}`, { size: [INNER, BANNER_HEIGHT] }),
    picture(`BgIcon${i + 1}`, icon, { size: [112, 112], x: 206, y: -8 }),
  ]);

/** A tab with two faces: the chosen one lies over the other. */
const tab = (sum: number, i: number): NodeSpec => {
  const size = [share(4), TAB_HEIGHT] as const;
  const face = (name: string, ground: 'tab_off' | 'tab_on', active: boolean): NodeSpec => ({
    name,
    size,
    active,
    parts: pressable(),
    children: [
      skin(`${name}Ground`, ground, { size }),
      text(`${name}Words`, `${sum}元`, { size: [size[0] - 20, 40], y: 2, fontSize: 28 }),
    ],
  });
  return group(`tier${i + 1}`, { size, x: (i - 1.5) * (size[0] + GAP) }, [
    face(`btn_${sum}`, 'tab_off', i > 0),
    face(`btn_${sum}_1`, 'tab_on', i === 0),
    picture(`redPoint_${i + 1}`, 'kit/dot', { x: size[0] / 2 - 8, y: TAB_HEIGHT / 2 - 8, active: false }),
  ]);
};

const thing = (day: number, number: number): NodeSpec =>
  group(`thing${day}_${number}`, { size: [96, 96], x: number * 116 - 200 }, [
    picture(`itemsp${day}_${number}`, 'kit/glow_gold', { size: [150, 150], active: false }),
    itemCell(`item${day}_${number}`, { side: 96, tappable: true, parts: [use(GameButton)] }),
  ]);

const day = (number: number): NodeSpec =>
  skin(`paidDay${number}`, 'card', {
    size: [INNER, ROW_HEIGHT],
    children: [
      skin(`sp_${number}`, 'card_gold', { size: [INNER, ROW_HEIGHT], active: false }),
      text(`dayWords${number}`, `第${number}天`, { size: [110, 36], x: -230, fontSize: 26 }),
      thing(number, 1),
      thing(number, 2),
      button(`dayLayer_${number}`, '领取', { kind: 'green', size: [140, 80], x: 216, active: false }),
    ],
  });

const top = 56;
const days = top + BANNER_HEIGHT + GAP + TAB_HEIGHT + GAP;

export default panel('ActView3', { title: '首充豪礼', size: [672, 928] }, [
  group('tierBanner', { size: [INNER, BANNER_HEIGHT], top, center: [0, undefined] }, [
    ...tiers.map(([, mood, icon], i) => banner(mood, icon, i)),
    row('rechargeRow', { size: [360, 60], x: -110, y: -6, gap: 10 }, [
      caption('rechargeWords', '当前累充', { fontSize: 28, outline: 3 }),
      caption('recharge', '', { fontSize: 44, outline: 3, color: look.gold }),
    ]),
  ]),
  group('tierTabs', { size: [INNER, TAB_HEIGHT], top: top + BANNER_HEIGHT + GAP, center: [0, undefined] }, [
    ...tiers.map(([sum], i) => tab(sum, i)),
  ]),
  ...[1, 2, 3].map((number) => ({
    ...day(number),
    widget: { top: days + (number - 1) * (ROW_HEIGHT + GAP), horizontalCenter: 0 },
  })),
  button('btn_get', '充值', {
    kind: 'blue',
    size: [400, 104],
    bottom: 34,
    center: [0, undefined],
  }),
]);
