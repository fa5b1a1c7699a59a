import { HugContent } from '#component/ui/layout/HugContent';
import { link, use } from '#engine/prefab/build';
import { button, GAP, group, page, row, share, wideList } from '../../component';
import { teamCard } from '../teamCard';

/** Of a card in the highest windows, and of two rows of cards as high as these. */
const TALLEST = 540;
const [LEAST, MOST] = [384, TALLEST].map((height) => 2 * height + GAP);
/** What the list sees beyond its cells, above and below. */
const EDGES = 16;
const size = [share(3), 84] as const;

// All six cards fit into any window. In a high one they grow, and then they stand in the middle of the room.
const cards = wideList('content', {
  cell: teamCard,
  center: [0, 0],
  size: [608, LEAST],
  grows: { lines: 2, tallest: TALLEST },
});
const room = group('room', { top: 84, bottom: 136, center: [0, undefined], size: [608, LEAST] }, [cards]);
cards.parts = [
  ...(cards.parts ?? []),
  use(HugContent, { content: link(room), extra: EDGES, most: MOST + EDGES }),
];

export default page('heroMainView', '宠 物', {}, [
  room,
  row('entrances', { bottom: 32, center: [0, undefined], size: [608, 84], gap: 12 }, [
    button('handBookBtn', '图鉴', { size }),
    button('formationBtn', '布阵', { size }),
    button('heroBtn', '宠物@all', { size }),
  ]),
]);
