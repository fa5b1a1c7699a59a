import { attrRow, panel, wideList } from '../../component';

export default panel('heroAttrDetailView', { title: '全部属性', size: [560, 760] }, [
  wideList('attrs', { cell: attrRow('attr', 480), gap: 6, top: 76, bottom: 32, size: [480, 600] }),
]);
