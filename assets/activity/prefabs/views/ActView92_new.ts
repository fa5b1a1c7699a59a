import {
  button,
  card,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  GAP,
  INNER,
  itemCell,
  look,
  rows,
  skin,
  text,
  wideList,
} from '../../../component';
import { privilegeCard } from '../../privilegeCard';

const FREE_HEIGHT = 132;
const LEFT = 24 - INNER / 2;

const body = [
  card('freeCard', { size: [INNER, FREE_HEIGHT], top: EVENT_BODY, center: [0, undefined] }, [
    skin('freeReady', 'card_gold', { size: [INNER, FREE_HEIGHT], active: false }),
    text('freeTitle', '尊享福利卡', {
      size: [170, 40],
      x: LEFT,
      y: 18,
      align: 'left',
      fontSize: 28,
    }),
    text('freeDaily', '每日可领', {
      size: [170, 30],
      x: LEFT,
      y: -22,
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
    rows('free_reward_list', {
      cell: itemCell('freeReward', { side: 84, tappable: true }),
      horizontal: true,
      gap: 8,
      size: [184, 84],
      x: -10,
    }),
    button('free_get_btn', '', {
      kind: 'green',
      size: [160, 84],
      x: INNER / 2 - 98,
      fontSize: 28,
    }),
  ]),
  wideList('card_list', {
    cell: privilegeCard('privilegeCard'),
    top: EVENT_BODY + FREE_HEIGHT + GAP,
    bottom: EVENT_FOOT,
  }),
];

// The screen puts the cards' tabs on the node in the head's corner.
export default eventPage('ActView92_new', body, [{ name: 'tabs' }]);
