/*
 * Shows the challenge modes as a scrolling grid of `entranceCard`, which grows downwards from its
 * top.
 */
import { INNER, page, rows, scroll } from '../../component';
import { entranceCard } from '../entranceCard';

/** Space around the cards, whose red dots reach beyond them. */
const PADDING = 24;

/**
 * The window starts at 72 - 24 = 48, and the padding brings the first cards back to 72. Sideways,
 * the padding leaves exactly `INNER` for the cards.
 */
export default page('commonEntranceView', '副 本', {}, [
  scroll(
    'window',
    { top: 72 - PADDING, bottom: 24, center: [0, undefined], size: [INNER + 2 * PADDING, 900] },
    rows('entrances', {
      size: [INNER + 2 * PADDING, 0],
      anchor: [0.5, 1],
      cell: entranceCard,
      grid: true,
      hugs: true,
      justify: 'center',
      gap: [12, 16],
      padding: [PADDING, PADDING, PADDING, PADDING],
    }),
  ),
]);
