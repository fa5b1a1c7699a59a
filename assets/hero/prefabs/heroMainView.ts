import { HugContent } from '#component/ui/layout/HugContent';
import { link, use, withParts } from '#engine/prefab/build';
import { button, GAP, group, page, row, share, wideList } from '../../component';
import { teamCard } from '../teamCard';

/** Maximum height of a card, in the highest windows. */
const MAX_CARD_HEIGHT = 540;
/** Minimum and maximum height of the two rows of cards. */
const [MIN_HEIGHT, MAX_HEIGHT] = [384, MAX_CARD_HEIGHT].map((height) => 2 * height + GAP);
/** Sum of the margins above and below the cells, in which their dots and glows show. */
const CELL_MARGINS = 16;
const size = [share(3), 84] as const;

// All six cards fit into any window. In a high one they grow up to their maximum height, and stay centred.
const cards = withParts(
  wideList('content', {
    cell: teamCard,
    center: [0, 0],
    size: [608, MIN_HEIGHT],
    grows: { lines: 2, tallest: MAX_CARD_HEIGHT },
  }),
  use(HugContent, { content: link('room'), extra: CELL_MARGINS, most: MAX_HEIGHT + CELL_MARGINS }),
);

export default page('heroMainView', '宠 物', {}, [
  group('room', { top: 84, bottom: 136, center: [0, undefined], size: [608, MIN_HEIGHT] }, [cards]),
  row('entrances', { bottom: 32, center: [0, undefined], size: [608, 84], gap: 12 }, [
    button('handBookBtn', '图鉴', { size }),
    button('formationBtn', '布阵', { size }),
    button('heroBtn', '宠物@all', { size }),
  ]),
]);
