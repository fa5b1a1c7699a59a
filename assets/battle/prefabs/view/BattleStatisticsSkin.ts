import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { BattleStatisticsItem } from '#module/battle/view/BattleStatisticsItem';
import {
  type BarKind,
  caption,
  fullPanel,
  group,
  itemCell,
  look,
  picture,
  progressBar,
  row,
  share,
  skin,
  text,
  wideList,
} from '../../../component';
import { shows } from '../../../component/shows';

const WIDTH = share(2);
/** Distance from the panel's centre to the centres of the left and of the right column. */
const COLUMN_X = [-1, 1].map((side) => (side * (WIDTH + 12)) / 2);
const kinds: readonly (readonly [BarKind, string])[] = [
  ['red', '造成伤害'],
  ['green', '治疗'],
  ['blue', '承受伤害'],
];

const legend = row(
  'legend',
  { top: 68, center: [0, undefined], size: [608, 36], gap: 64 },
  kinds.map(([kind, words], i) =>
    row(`legend${i}`, { size: [0, 36], gap: 10, hugs: true }, [
      skin('colour', `bar_${kind}`, { size: [30, 20] }),
      text('meaning', words, { fontSize: look.type.normal }),
    ]),
  ),
);

/** The player or monster who leads a side, and whether that side has won. */
const head = (n: number): NodeSpec =>
  skin(`bg_result${n}`, n === 1 ? 'card_gold' : 'card_silver', {
    top: 116,
    center: [COLUMN_X[n - 1], undefined],
    size: [WIDTH, 112],
    children: [
      picture(`img_avatar_${n}`, '', { x: -98, size: [76, 76] }),
      group(`player_head_${n}`, { x: -98, size: [76, 76], parts: [use(PlayerHeadDataComponent)] }, [
        picture('headPicture', '', { size: [76, 76], parts: [shows('avatar')] }),
      ]),
      text(`name_lb_${n}`, '', { x: -44, y: 22, size: [180, 34], align: 'left' }),
      caption(`result_lb_${n}`, '', { x: -44, y: -18, size: [180, 44], align: 'left', fontSize: 32 }),
    ],
  });

function bar(n: number): NodeSpec {
  const place = { x: 48, y: (2 - n) * 36, size: [174, 30] } as const;
  return withParts(progressBar(`progress${n}`, { ...place, kind: kinds[n - 1][0] }), use(commonProgressBar));
}

const number = (n: number): NodeSpec =>
  caption(`text${n}`, '', { x: 48, y: (2 - n) * 36, size: [164, 30], fontSize: 22 });

const fighter: NodeSpec = {
  name: 'BattleStatisticsItem',
  size: [WIDTH, 126],
  parts: [use(BattleStatisticsItem), use(GameButton, { Scale: 1, PressSound: '', shakeEnable: false })],
  children: [
    skin('bg', 'card', { size: [WIDTH, 126] }),
    itemCell('baseItemNode', { side: 84, x: -95 }),
    ...[1, 2, 3].flatMap((n) => [bar(n), number(n)]),
  ],
};

const column = (n: number): NodeSpec =>
  wideList(`ScrollView${n}`, {
    cell: fighter,
    gap: 8,
    top: 239,
    bottom: 32,
    center: [COLUMN_X[n - 1], undefined],
    size: [WIDTH, 400],
    empty: ' ',
  });

/** Damage, healing and damage taken of each fighter in a battle. */
export default fullPanel('BattleStatisticsSkin', '战斗数据', [
  legend,
  head(1),
  head(2),
  column(1),
  column(2),
]);
