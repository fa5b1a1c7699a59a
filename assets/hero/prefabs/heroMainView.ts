import { button, group, page, row, share, wideList } from '../../component';
import { teamCard } from '../teamCard';

/** Of two rows of cards. */
const HEIGHT = 2 * 384 + 12;
const size = [share(3), 84] as const;

export default page('heroMainView', '宠 物', {}, [
  // All six cards fit into any window; in a high one they stand in the middle of the room.
  group('room', { top: 84, bottom: 136, center: [0, undefined], size: [608, HEIGHT] }, [
    wideList('content', { cell: teamCard, center: [0, 0], size: [608, HEIGHT] }),
  ]),
  row('entrances', { bottom: 32, center: [0, undefined], size: [608, 84], gap: 12 }, [
    button('handBookBtn', '图鉴', { size }),
    button('formationBtn', '布阵', { size }),
    button('heroBtn', '宠物', { size }),
  ]),
]);
