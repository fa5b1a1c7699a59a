import { button, page, row, share, wideList } from '../../component';
import { teamCard } from '../teamCard';

const size = [share(3), 84] as const;

export default page('heroMainView', '宠 物', {}, [
  wideList('content', { cell: teamCard, top: 84, bottom: 136 }),
  row('entrances', { bottom: 32, center: [0, undefined], size: [608, 84], gap: 12 }, [
    button('handBookBtn', '图鉴', { size }),
    button('formationBtn', '布阵', { size }),
    button('heroBtn', '宠物', { size }),
  ]),
]);
