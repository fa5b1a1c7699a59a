import { type NodeSpec, use } from '#engine/prefab/build';
import { QualifyingLevelUpdateViewItem } from '#module/qualifying/items/QualifyingLevelUpdateViewItem';
import {
  at,
  caption,
  closeHint,
  cover,
  fill,
  group,
  leagueBadge,
  look,
  picture,
  pressable,
  rays,
  rows,
  skin,
  text,
} from '../../component';

const WIDTH = 600;

/** The earnings an hour before and after the change. */
const line: NodeSpec = {
  name: 'rateLine',
  size: [WIDTH - 60, 60],
  parts: [use(QualifyingLevelUpdateViewItem)],
  children: [
    picture('leftRewardImg', '', { x: -236, size: [52, 52] }),
    text('leftRewardTips', '', { x: -114, size: [176, 38], fontSize: 26, color: look.quiet }),
    picture('arrow', 'kit/arrow_next', { x: 8, size: [34, 28] }),
    picture('rightRewardImg', '', { x: 62, size: [44, 44] }),
    text('rightRewardTips', '', { x: 180, size: [176, 42], fontSize: 30 }),
  ],
};

/** Shows the player's new place on the ladder after a rise or a fall, and what that changes. */
export default cover('qualifyingLevelUpdateView', [
  { name: 'btn_any', ...at(fill()), parts: pressable() },
  rays('rays', { y: 180, size: [1900, 1900], color: '#ffe9a8', opacity: 115 }, -9),
  picture('warmth', 'kit/glow', { y: 180, size: [900, 900], color: '#ffd98a', opacity: 110 }),
  group('sign', { y: 180 }, [
    caption('word', '', { y: 292, size: [660, 150], fontSize: 96, color: look.gold, outline: 6 }),
    leagueBadge('stage', { size: [340, 340] }),
  ]),
  skin('rates', 'card_light', {
    y: -260,
    size: [WIDTH, 214],
    children: [
      text('ratesWords', '段位收益', { y: 72, size: [400, 36], fontSize: 28 }),
      rows('rateList', { cell: line, y: -20, size: [WIDTH - 60, 130], gap: 4, justify: 'center' }),
    ],
  }),
  caption('hint', '换个阵容，或先让英雄们再强一点', {
    y: -410,
    size: [620, 40],
    fontSize: 26,
    color: '#f2f5fa',
  }),
  closeHint('closeTips', 'foot', '点击任意处关闭'),
]);
