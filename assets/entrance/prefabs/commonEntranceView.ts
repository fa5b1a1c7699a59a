import { INNER, page, rows, scroll } from '../../component';
import { entranceCard } from '../entranceCard';

/** Around the cards: their dots reach beyond them. */
const ROOM = 24;

export default page('commonEntranceView', '副 本', {}, [
  scroll(
    'window',
    { top: 72 - ROOM, bottom: 24, center: [0, undefined], size: [INNER + 2 * ROOM, 900] },
    rows('entrances', {
      size: [INNER + 2 * ROOM, 0],
      anchor: [0.5, 1],
      cell: entranceCard,
      grid: true,
      hugs: true,
      justify: 'center',
      gap: [12, 16],
      padding: [ROOM, ROOM, ROOM, ROOM],
    }),
  ),
]);
