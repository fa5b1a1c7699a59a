import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { BattleStrongWayItem } from '#module/battle/view/BattleStrongWayItem';
import {
  button,
  caption,
  closeHint,
  column,
  cover,
  fill,
  group,
  itemCell,
  picture,
  playerHead,
  row,
  rows,
  share,
  skin,
} from '../../../component';
import { heading, spoils } from '../../spoils';
import { verdict } from '../../verdict';

const WIDTH = 608;
/** Distance from the screen's centre down to that of the battlefield, where the result stands. */
const RESULT_OFFSET = 115;

/** A line with a value for each of two players. */
function pair(name: string, left: string, right: string): NodeSpec {
  const value = (name: string) => caption(name, '', { size: [260, 40], fontSize: 28 });
  return group(name, { size: [WIDTH, 40] }, [
    { ...value(left), x: -150 },
    { ...value(right), x: 150 },
  ]);
}

const player = (side: string, x: number): NodeSpec[] => [
  playerHead(`playerHead_${side}`, { x, y: 12, size: [104, 104] }),
  caption(`name_lb_${side}`, '', { x, y: -62, size: [260, 34] }),
];

const players = group('player_head_gp', { size: [WIDTH, 168] }, [
  ...player('l', -150),
  caption('versus', 'VS', { y: 12, size: [120, 60], fontSize: 44, color: '#ffe14d', outline: 4 }),
  ...player('r', 150),
]);

const way: NodeSpec = skin('way', 'card', {
  size: [share(2), 276],
  parts: [use(BattleStrongWayItem)],
  children: [
    picture('wayPicture', '', { y: 50, size: [132, 132] }),
    button('wayButton', '', { kind: 'gold', y: -80, size: [258, 88] }),
  ],
});

const star = (place: number) => picture(`star_${place}`, 'kit/star_on', { size: [72, 72] });

/** Rewards beyond the usual ones of such a fight. */
const extras = column('gp_extra', { size: [WIDTH, 0], gap: 14, hugs: true }, [
  heading('extraHeading', '额外奖励'),
  rows('extraRewards', {
    cell: itemCell('extraItem', { tappable: true }),
    horizontal: true,
    gap: 26,
    justify: 'center',
    size: [WIDTH, 120],
  }),
]);

const strong = group('gp_strong', { size: [WIDTH, 336], active: false }, [
  heading('strongHeading', '通过以下途径让自己变强', { y: 150 }),
  rows('ScrollView_up', {
    cell: way,
    horizontal: true,
    gap: 12,
    justify: 'center',
    y: -30,
    size: [WIDTH, 276],
  }),
]);

/** The result of a battle, its rewards, and after a defeat the ways to become stronger. */
export default cover('battle_result_view', [
  skin('black_bg_node', 'veil', {
    ...fill(),
    color: '#0e1422',
    parts: [use(GameButton, { Scale: 1, PressSound: '', shakeEnable: false })],
  }),
  group('stage', { left: 0, right: 0, center: [undefined, -RESULT_OFFSET], size: [720, 0] }, [
    group('result', { left: 0, right: 0, size: [720, 0] }, [
      verdict(),
      column('content', { size: [WIDTH, 0], gap: 14, hugs: true }, [
        players,
        pair('season_arena_grade_gp', 'grade_lb_l', 'grade_lb_r'),
        pair('qualifyingLevelGp', 'leftQualifyingLevel', 'rightQualifyingLevel'),
        group('all_damage_gp', { size: [WIDTH, 44] }, [heading('all_damage_lb', '')]),
        group('gp_near', { size: [WIDTH, 44] }, [heading('near_lb', '')]),
        row('gp_star', { size: [WIDTH, 72], gap: 8, justify: 'center' }, [star(1), star(2), star(3)]),
        spoils('获得奖励'),
        extras,
      ]),
      strong,
    ]),
  ]),
  closeHint('closeTips'),
  row('buttons', { bottom: 112, center: [0, undefined], size: [WIDTH, 80], gap: 12 }, [
    button('btn_statistics', '数据', { size: [190, 80] }),
    button('btn_replay', '重播', { size: [190, 80] }),
    button('btn_again', '再战', { kind: 'green', size: [190, 80], active: false }),
  ]),
  group('gp_test', { bottom: 4, left: 12, size: [400, 40], active: false }, [
    caption('lb_test', '', { left: 0, size: [400, 30], align: 'left', fontSize: 20 }),
  ]),
  caption('lb_print', '打印战报', { top: 8, right: 12, size: [200, 80], fontSize: 22, active: false }),
]);
